#pragma once

#include "phonedlg/blf/LampPage.h"
#include "phonedlg/blf/lamppictures.h"
#include "store/records.h"
#include "uibase/requests/WholeList.h"

// The user's speed-dial keys. One is lit while he talks to its number.
class CESDialSubScrMain : public LampPage {
public:
    CESDialSubScrMain(PanelShape shape, int keys);

    void Refresh() override;
    void Take(const TrReply& event);  // a call of any line

private:
    void Light(int index);
    void Click(int index) override;

    LampPictures m_pictures;
    WholeList m_list;
    std::vector<_ESDialList> m_keys;
};

// Puts each key at the place that the server names; keys beyond the last place are left out.
std::vector<_ESDialList> PlaceKeys(const std::vector<TrReply>& blocks, int places);
