#pragma once

#include "transactions/KeptRow.h"
#include "transactions/longlists.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/requests/Saving.h"

// A window with a list that its user edits: "+" in its head adds a row, ticked rows are saved or deleted, and then all is loaded
// anew. The rows are the server's records; the columns of the list's form show them. Before it saves it reads what others have
// changed meanwhile.
class EditedListDialog : public CESBaseDlgEx {
public:
    enum Item { DeleteButton = 4042, SaveButton = 4048 };

    bool HasUnsaved() const override;  // what the user has typed

protected:
    using Records = std::vector<const KeptRow*>;
    struct EditedList {
        int item;       // the list among the window's controls
        RowBlock rows;  // of the reply that lists them
        NextBlock next;
        Field key;                                 // tells saved rows apart
        std::vector<std::pair<int, Field>> texts;  // the columns that are typed, the first one first
        void (*keep)(const Records& saved, bool hasChanged, const CString& userId);  // in the store
        int addColumn = -1;
        bool hasTicks = true;  // false: all rows are saved
        bool keepsNew = true;  // true: new rows that aren't ticked wait for their own save; false: they go with the next one
        const char* saved = "저장 완료";
        const char* deleted = "삭제 완료";
    };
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
    virtual void OnShown(int, const KeptRow&) {}  // a row
    virtual void OnLoaded(const Records&) {}      // all that the server has

    static std::deque<TrRequest> InBlocks(const TrRequest& head, const RowBlock& rows, const Records& records,
                                          const std::function<void(TrWriter row, const KeptRow& record)>& fill);

    CGridworkMng& List() const { return Control<CGridworkMng>(m_look.item); }
    Records AllRecords() const;
    const KeptRow* RecordAt(int row) const;

private:
    enum class Change { None, Save, Delete };  // that the server has just made
    struct Row {
        KeptRow record, loaded;
        bool isNew = false;
        bool isChosen = false;  // for the change that is on its way
    };

    // What the server has
    void Load(Change made, HoldReason reason);
    void TakeLoaded(const std::vector<TrReply>& blocks, Change made);
    bool IsOpen(const Row& row, Change made) const;
    Row* RowLike(const Row& row, std::vector<Row>& rows) const;
    std::vector<Row> KeepTyped(std::vector<Row>& loaded, Change made);
    bool DropSaved(std::vector<Row>& added, const std::vector<Row>& loaded) const;

    bool IsTyped(const Row& row) const;  // since it was loaded
    void ShowAll();
    int ShowRow(const Row& row);
    void OnHead(GridCell head);
    void OnTyped(GridCell cell);
    void Add();
    void Save();
    void SendChosen();
    void Delete();
    void Send(Change change, std::deque<TrRequest> requests);
    std::function<void()> WhenSent() const;
    void RemoveNew();
    std::vector<int> ChosenRows() const;
    void Choose(const std::vector<int>& rows);

    const EditedList m_look;
    std::vector<Row> m_rows;  // as the list shows them
    bool m_isLoaded = false;
    bool m_mayBeSaved = false;  // of the new rows some, though the list hasn't shown them yet
    Saving m_saving{*this, Saving::Doubles};
};
