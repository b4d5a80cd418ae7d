#pragma once

#include "transactions/KeptRow.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/requests/RequestSeries.h"

// A window with a list that its user edits: "+" in its head adds a row, ticked rows are saved or deleted, and then all is loaded
// anew. The rows are the server's records; the columns of the list's form show them.
class EditedListDialog : public CESBaseDlgEx {
public:
    enum Item { DeleteButton = 4042, SaveButton = 4048 };

    bool MayClose() override;
    bool HasUnsaved() const;  // what the user has typed

protected:
    struct EditedList {
        int item;       // the list among the window's controls
        RowBlock rows;  // of the reply that lists them
        NextBlock next;
        Field key;                                 // tells saved rows apart
        std::vector<std::pair<int, Field>> texts;  // the columns that are typed, the first one first
        int addColumn = -1;
        bool hasTicks = true;   // else all rows are saved
        bool ticksAll = false;  // by a tick in the head
        bool keepsNew = true;   // new rows that aren't ticked wait for their own save; else they go with the next one
        const char* saved = "저장 완료";
        const char* deleted = "삭제 완료";
    };
    using Records = std::vector<const KeptRow*>;

    EditedListDialog(const DialogForm& form, const EditedList& list, CWnd* parent = nullptr);
    BOOL OnInitDialog() override;
    static const MessageTable& Table();
    const MessageTable& Messages() const override { return Table(); }

    virtual TrRequest ListRequest() const = 0;
    virtual std::deque<TrRequest> SaveRequests(const Records& records) const = 0;
    virtual std::deque<TrRequest> DeleteRequests(const Records&) const { return {}; }
    virtual CString Typed(int, const CString& text) const { return text; }  // as the record has it
    virtual const char* WhyNotTyped(int, const CString&) const { return nullptr; }
    virtual void BeginNew(KeptRow&) const {}
    virtual const char* WhyNotSaved(const Records&) const { return nullptr; }
    virtual bool MayDelete(Records& records) { return !records.empty(); }  // asks first; may leave some out
    virtual bool IsListed(const KeptRow&) const { return true; }
    virtual void OnShown(int, const KeptRow&) {}                       // a row
    virtual void OnLoaded(const Records& saved, bool hasChanged) = 0;  // all that the server has

    static std::deque<TrRequest> InBlocks(const TrRequest& head, const RowBlock& rows, const Records& records,
                                          const std::function<void(TrWriter row, const KeptRow& record)>& fill);

    CGridworkMng& List() const { return Control<CGridworkMng>(m_look.item); }
    Records AllRecords() const;
    const KeptRow* RecordAt(int row) const;

private:
    enum class Change { None, Save, Delete };
    struct Row {
        KeptRow record;
        bool isNew = false, isTyped = false;  // since it was loaded
    };

    void Load();
    void OnRows(const TrReply& reply);
    void OnAllLoaded();
    void OnSent(SeriesEnd end);
    bool IsWaiting(int row, Change made) const;
    void KeepTyped(std::vector<Row>& loaded, Change made) const;
    void DropSaved(std::vector<Row>& added, const std::vector<Row>& loaded) const;
    std::vector<Row> NewRows(Change made) const;
    void ShowAll();
    CString KeyAt(int row) const;
    int RowOf(const CString& key) const;
    int ShowRow(const KeptRow& record);
    void OnHead(GridCell head);
    void OnTyped(GridCell cell);
    void Add();
    void Save();
    void Delete();
    void Send(Change change, std::deque<TrRequest> requests);
    void RemoveNew();
    Records Ticked() const;

    const EditedList m_look;
    std::vector<Row> m_rows, m_incoming;  // as the list shows them
    bool m_isLoaded = false;
    Change m_sent = Change::None, m_made = Change::None;  // by the server
    PendingReply m_loading{*this};
    RequestSeries m_saving{*this, &EditedListDialog::OnSent};
};
