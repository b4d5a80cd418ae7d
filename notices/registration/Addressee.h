#pragma once

#include "platform/text/CString.h"

enum class Scope { Everyone, OneCompany, OneUser };

// Whom a notice is for; empty: everyone.
struct Addressee {
    CString companyId{}, companyName{}, userId{}, userName{};

    Scope Reach() const { return companyId.IsEmpty() ? Scope::Everyone : userId.IsEmpty() ? Scope::OneCompany : Scope::OneUser; }
};
