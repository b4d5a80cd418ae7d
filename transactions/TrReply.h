#pragma once

#include "platform/window/MessageTable.h"
#include "transactions/TrRow.h"

#include <memory>
#include <string>

// A record from the server: a reply, or something it tells unasked. A window's table lists
//     .On(WM_SERVER_REPLY, 9100, &C::OnDepartments)    with    void OnDepartments(const TrReply& reply);
// The record is gone when the handler returns; a copy of the reply keeps it.
// A failed reply has no data: its fields read as blank and it has no rows.
class TrReply : public TrRow {
public:
    // The record's length stands in its head. One more result than 0 may count as success.
    explicit TrReply(const char* record, int alsoGood = 0);
    TrReply(const TrReply& other);
    TrReply& operator=(const TrReply& other);

    int Code() const { return Number(trheader::code); }
    int Result() const { return Number(trheader::result); }
    bool Failed() const { return m_failed; }
    const char* Record() const { return m_record.data(); }  // for another window's message
    std::string Copy() const { return std::string(m_record); }
    CString ErrorText() const;  // why it failed
    CString UserId() const { return Text(trheader::userId); }
    bool HasMore(const NextBlock& next) const;

private:
    void HideErrorText();

    std::string_view m_record;
    std::shared_ptr<const std::string> m_kept;
    bool m_failed = false;
};

PELTA_HANDLER((const TrReply&), void, (window.*method)(TrReply(reinterpret_cast<const char*>(lParam))); return 0)
