#pragma once

#include <optional>

// Tells when nobody has touched the computer for so many minutes, and when somebody is back: each once.
class AwayWatch {
public:
    enum class News { Away, Back };

    std::optional<News> Look(int minutes, int idleSeconds) {
        if (minutes < 1) return {};
        if (m_isAway && idleSeconds == 0) {
            m_isAway = false;
            return News::Back;
        }
        if (m_isAway || idleSeconds <= minutes * 60) return {};
        m_isAway = true;
        return News::Away;
    }

private:
    bool m_isAway = false;
};
