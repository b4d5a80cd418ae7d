#pragma once

#include "common/keys.h"
#include "stats/organisation/AssignmentDialog.h"

// The company's representative numbers, by which its calls are counted, and the users whose calls count for each.
class CESstatsDirect : public AssignmentDialog {
public:
    enum Item { DeleteButton = 4194 };

    CESstatsDirect();

protected:
    const MessageTable& Messages() const override;

    void LoadGroups() override;
    void OnGroups(const TrReply& reply) override;
    TrRequest MembersRequest(bool ofChosen) const override;
    TrRequest SaveRequest() const override;
    void WriteMember(TrWriter row, const KeptRow& member, bool isOfChosen) const override;
    void Save() override;
    void KeepAsSaved(const TrRow& request) override;
    bool HasUnsaved() const override;

private:
    void OnNumber(GridCell cell);
    void OnNumbersHead(GridCell head);
    void OnNameTyped(GridCell cell);
    void Add();
    void Delete();

    CGridworkMng& List() const { return Control<CGridworkMng>(Groups); }
    std::vector<const KeptRow*> Ticked() const;
    CString FaultOf(const CString& number, const CString& name) const;  // empty: it can be added
    void Choose(const KeptRow& number);
    TrRequest NumbersRequest(const char* mode) const;
    TrRequest MembersOf(const CString& number) const;

    bool IsRenamed(const KeptRow& number) const;

    KeyedRows m_numbers;
    std::map<CString, CString, KeyOrder> m_names;  // by the numbers' ids, as the server has them
    CString m_chosen;                              // its digits
    PendingReply m_question{*this};
};
