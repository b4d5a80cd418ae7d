#pragma once

#include "phonedlg/blf/HandBack.h"
#include "phonedlg/blf/LampPage.h"
#include "phonedlg/blf/lamppictures.h"
#include "store/records.h"
#include "uibase/requests/WholeList.h"

// The lines that the user watches, his own first: what each does, and who isn't there.
class CESBLFSubScrMain : public LampPage {
public:
    CESBLFSubScrMain(PanelShape shape, int lamps);

    void Refresh() override { Load(true); }
    void Fill(std::vector<_ESBLFList> lines);  // one for each lamp
    void Take(const TrReply& event);           // a call of any line
    HandBack::Due onHandBackMessage;           // when a caller is due one
    const std::vector<_ESBLFList>& Lines() const { return m_lines; }

    static const MessageTable& Table();

protected:
    const MessageTable& Messages() const override { return Table(); }

private:
    void Load(bool tellsErrors);
    void OnTimer();
    void Light(int index);
    void Describe(int index);
    const CMyImgSet& PictureOf(int index);
    _ESBLFList OwnLine(const CString& userId) const;
    void Click(int index) override;

    LampPictures m_pictures;
    WholeList m_list;
    HandBack m_handBack{[this](const auto&... due) {
        if (onHandBackMessage) onHandBackMessage(due...);
    }};
    std::vector<_ESBLFList> m_lines;
    std::vector<LampFace> m_faces;
};

// Puts each line at the place that the server names. Where it names none, lines follow each other behind the user's own. Lines
// beyond the last place are left out.
std::vector<_ESBLFList> PlaceLines(const std::vector<TrReply>& blocks, const CString& ownId, int places);
