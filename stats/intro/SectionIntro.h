#pragma once

#include "stats/intro/ShrinkingPage.h"

// What a section of the statistics answers. Each question may have a video that shows how.
struct SectionQuestions {
    DialogForm form;
    int firstVideo, videos;  // of the site's addresses
};
const std::vector<SectionQuestions>& IntroducedSections();

class SectionIntro : public ShrinkingPage {
public:
    enum Item { Ground = 1115, Example = 1117, FirstQuestion = 1122, FirstVideo = 1133 };

    explicit SectionIntro(const SectionQuestions& section) : ShrinkingPage(section.form), m_section(section) {}

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void ShowVideo(WPARAM button, LPARAM);
    CString AddressOf(int button) const;  // empty: it has none

    const SectionQuestions& m_section;
};
