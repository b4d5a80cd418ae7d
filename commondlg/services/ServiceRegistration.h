#pragma once

#include "transactions/services.h"
#include "transactions/TrRequest.h"

// An add-on service that a company has bought, as its record of tr9205.
class ServiceRegistration {
public:
    explicit ServiceRegistration(const TrRow& row);

    TrRow Row() const { return TrRow(m_record); }
    CString Text(Field field) const { return Row().Text(field); }
    void Set(Field field, const CString& text);

    bool IsPrepaid() const;            // bought once, without a period
    bool MayBeChanged() const;         // when and how it was paid, and when it stops: until its invoice
    ServiceRegistration Next() const;  // its next period

    enum class Change { Renew = 1, Edit = 2 };
    TrRequest Request(Change change, HWND replyTo) const;

private:
    std::string m_record;
};
