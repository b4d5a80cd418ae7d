#include "common/Errands.h"

void Errands::Add(std::function<void()> errand) {
    m_waiting.push_back(std::move(errand));
    if (!m_isBusy) StartNext();
}

void Errands::StartNext() {
    m_isBusy = !m_waiting.empty();
    if (!m_isBusy) return;
    std::function<void()> errand = std::move(m_waiting.front());
    m_waiting.pop_front();
    m_work.Start(std::move(errand));
}
