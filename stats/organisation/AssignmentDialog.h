#pragma once

#include "common/keys.h"
#include "uibase/lists/KeyedRows.h"
#include "uibase/requests/PendingReply.h"
#include "uibase/requests/Saving.h"

#include <set>

// A window with groups at the left. Beside them stand those that belong to no group, and the members of the chosen one: arrows move
// them, and what is saved is who has moved.
class AssignmentDialog : public CESBaseDlgEx {
public:
    enum AssignmentItem {
        Groups = 4074,
        FreeCaption = 4066,
        Free = 4088,
        MembersCaption = 4076,
        Members = 4089,
        JoinButton = 4190,
        LeaveButton = 4191,
        SaveButton = 4192,
        EndButton = 4073
    };

    struct Captions {
        const char *title, *groups, *lists, *free, *members;
    };
    static DialogForm Form(const Captions& captions, int height, const FinishedControl& groups, const GridForm& free,
                           const GridForm& members, const std::vector<FormControl>& others = {});
    static GridForm MemberList(std::vector<GridColumn> shown);  // with boxes to tick before them

protected:
    struct MemberRecords {
        RowBlock listed;  // of the reply
        NextBlock next;
        Field key;
        Field group;                                      // of a member; blank: it belongs to none
        RowBlock saved;                                   // of the request
        KeyedRows::Place moved = KeyedRows::Place::Last;  // where they stand in the other list
    };

    AssignmentDialog(const DialogForm& form, const MemberRecords& records, const char* notEmpty = "");
    BOOL OnInitDialog() override;
    static const MessageTable& Table();

    virtual void LoadGroups() = 0;
    virtual void OnGroups(const TrReply& reply) = 0;
    virtual TrRequest MembersRequest(bool ofChosen) const = 0;  // false: of all that could be members
    virtual TrRequest SaveRequest() const = 0;
    virtual void WriteMember(TrWriter row, const KeptRow& member, bool isOfChosen) const = 0;
    virtual void Save() { SendMoves({}); }
    virtual void KeepAsSaved(const TrRow&) {}  // a request with what else was saved

    void ShowMembers(const CString& caption, bool mayChange);  // of the group that has been chosen
    void ShowNoMembers(const CString& caption);
    bool MayChange() const { return m_mayChange && !m_loading.IsWaiting(); }
    bool HasUnsaved() const override;
    bool MayLoseMoves() const;  // when another group is chosen
    bool MayReload() const { return !HasUnsaved() || MayGoOn(); }

    void SendMoves(std::deque<TrRequest> before);  // with what else is to be saved
    void Send(std::deque<TrRequest> requests, const char* whenDone);
    void DeleteIfEmpty(std::deque<TrRequest> membersRequests, std::deque<TrRequest> deletions, const char* whenDone);

    KeyedRows m_free, m_members;

private:
    void OnReply(const TrReply& reply);
    void OnMembers(const TrReply& reply);
    void LoadAnew(const char* news);
    Saving::WhenOver LoadsAnew(const char* whenDone);
    void Join();
    void Leave();
    void AllowChanges(bool allow);
    bool MayGoOn() const;
    std::vector<std::pair<const KeptRow*, bool>> Moves() const;  // with true: into the chosen group

    const MemberRecords m_records;
    const char* const m_notEmpty;  // why a group isn't deleted
    bool m_loadsChosen = false, m_mayChange = false;
    std::set<CString, KeyOrder> m_saved;  // members of the chosen group
    PendingReply m_loading{*this};
    Saving m_saving{*this, Saving::Doubles};
};
