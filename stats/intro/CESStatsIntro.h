#pragma once

#include "stats/intro/ShrinkingPage.h"

// What the statistics window shows until a section is chosen: a picture, and behind its arrows what the sections answer.
class CESStatsIntro : public ShrinkingPage {
public:
    enum Item { Forward = 1085, Back = 1086, Splash = 1087, Sections = 1088 };

    CESStatsIntro();

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void Turn();
};
