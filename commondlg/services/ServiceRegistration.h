#pragma once

#include "transactions/KeptRow.h"
#include "transactions/services.h"
#include "transactions/TrRequest.h"

// An add-on service that a company has bought, as its record of tr9205.
class ServiceRegistration : public KeptRow {
public:
    explicit ServiceRegistration(const TrRow& row) : KeptRow(tr9205::reply::registrations.rowLength, row), m_saved(*this) {}

    bool IsChanged() const { return !(m_saved == *this); }  // by the user
    void KeepAsSaved(const KeptRow& sent);                  // what the user has changed since stays
    void Merge(const TrRow& now);                           // a row of tr9204: what others have changed

    bool IsPrepaid() const;            // bought once, without a period
    bool MayBeChanged() const;         // when and how it was paid, and when it stops: until its invoice
    ServiceRegistration Next() const;  // its next period

    enum class Change { Renew = 1, Edit = 2 };
    TrRequest Request(Change change) const;

private:
    KeptRow m_saved;
};
