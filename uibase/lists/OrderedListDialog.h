#pragma once

#include "uibase/lists/OrderedList.h"
#include "uibase/requests/Saving.h"

// A window that fills an ordered list and saves it as a whole. The server takes it in two steps, the first of which empties the
// saved one.
class OrderedListDialog : public CESBaseDlgEx {
public:
    // However it was closed: who opened it shows the list anew.
    int DoModal() override { return CESBaseDlgEx::DoModal(), IDOK; }

protected:
    enum ListItem {
        Ordered = 4089,
        Counter = 4077,
        RemoveButton = 4030,
        SaveButton = 4192,
        EndButton = 4010,
        AddPlaceButton = 4193,
        RenumberButton = 4194
    };

    OrderedListDialog(const DialogForm& form, CWnd* parent, int most);
    BOOL OnInitDialog() override;
    bool HasUnsaved() const override;
    static const MessageTable& Table();

    virtual std::vector<CString> TextsOf(int item) const = 0;
    virtual void OnRemoved(const std::vector<int>& items) = 0;
    virtual TrRequest SaveRequest(bool withList) const = 0;
    virtual std::function<void()> WhenSaved() const = 0;  // what the store then learns of the list

    void ShowSaved(const std::vector<OrderedList::Place>& places);  // from then on the list can be changed and saved
    bool HasRoomFor(int more);                                      // false: the user has read that there is none
    void AddItems(const std::vector<int>& items);

    OrderedList m_list;

private:
    void OnCell(GridCell cell);
    void OnHead(GridCell head);
    void OnNumberTyped(GridCell cell);
    void RemoveTicked();
    void AddPlace();
    void Renumber();
    void Save();
    void ShowCount();

    const int m_most;
    bool m_isLoaded = false;
    std::vector<OrderedList::Place> m_saved;  // as the server has them
    Saving m_saving{*this, Saving::Harmless};
};
