#pragma once

#include "store/records.h"
#include "transactions/reservedcalls.h"
#include "uibase/requests/Saving.h"

// What has become of a reserved call, for who is about to write over it: colleagues may have called or cancelled it meanwhile.
struct ReservedCallState {
    CallOutcome outcome;
    CString moment;  // as tr3008 tells it

    bool IsOpen() const { return outcome != CallOutcome::Called && outcome != CallOutcome::Cancelled; }
    const char* Name() const {
        return outcome == CallOutcome::Called ? "통화성공" : outcome == CallOutcome::Cancelled ? "취소" : "재예약";
    }
};

class ReservedCallLook {
public:
    using Listener = std::function<void(const std::optional<ReservedCallState>& found)>;  // none: the server doesn't list it

    explicit ReservedCallLook(Saving& saving) : m_saving(saving) {}

    void Find(const _ESUserInfo& user, const CString& key, Listener listener);

private:
    void Ask(const TrRequest& request, const CString& key, const Listener& listener);

    Saving& m_saving;
};
