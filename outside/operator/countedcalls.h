#pragma once

#include "outside/operator/Company.h"
#include "transactions/callcounts.h"
#include "transactions/TrRow.h"

// The calls that the statistics count.

struct CountedCall {
    const Entry* entry;  // of the calls, or of the call-back requests
    const Entry* user;   // whose line it is; none: nobody's
    CString moment;      // yyyymmddhhmmss
    bool isSent = false;
    int state = 0;  // 11 connected, 21 missed, 22 missed while the user spoke with somebody else, 31 failed
};
std::vector<CountedCall> CallsOf(Company& company, const CString& companyId);
std::vector<CountedCall> Callbacks(Company& company, const CString& companyId);

// The years, months or days that are searched, and which quarters, weekdays or hours of them.
class SearchedTime {
public:
    SearchedTime(const CString& unit, const CString& from, const CString& to);
    SearchedTime(const TrRow& request, CountedOver over);

    CString UnitOf(const CString& moment) const { return moment.Left(m_unitLength); }  // 2024, 202403 or 20240305
    bool Has(const CString& moment) const;
    int FirstHour() const { return m_firstHour; }
    int LastHour() const { return m_lastHour; }

private:
    bool HasDetail(const CString& moment) const;

    int m_unitLength;
    CString m_from, m_to;
    bool m_onlyEnds = false;  // a comparison
    CString m_option = "1", m_marks;
    int m_firstHour = 0, m_lastHour = callcounts::hours - 1;
};
