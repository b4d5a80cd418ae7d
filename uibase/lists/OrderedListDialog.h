#pragma once

#include "uibase/lists/OrderedList.h"
#include "uibase/requests/PendingReply.h"

// A window that fills an ordered list and saves it as a whole. The server takes it in two steps, the first of which empties the
// saved one; the window stays until both are answered, so that nothing is lost when one fails.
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
    void CloseDialog() override;
    static const MessageTable& Table();

    virtual std::vector<CString> TextsOf(int item) const = 0;
    virtual void OnRemoved(const std::vector<int>& items) = 0;
    virtual TrRequest SaveRequest(bool withList) const = 0;
    virtual void OnSaved() = 0;

    void ShowSaved(const std::vector<OrderedList::Place>& places);  // from then on the list can be changed and saved
    bool HasRoomFor(int more);                                      // else the user is told
    void AddItems(const std::vector<int>& items);
    void OnSaveReply(const TrReply& reply);
    bool IsSaving() const { return m_saving.IsWaiting(); }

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
    bool m_sendsList = false;  // the second step
    PendingReply m_saving{*this};
};
