#pragma once

#include "uibase/dialog/DialogForm.h"

#include <initializer_list>
#include <span>

// Codes that the server keeps, with the names that users read, in the order of their lists.
struct CodeName {
    const char* name;
    const char* code;
};
using CodeNames = std::span<const CodeName>;

CString NameOf(CodeNames names, const CString& code);  // empty: there is none; zeros before a code don't count
void Offer(FinishedControl& combo, CodeNames names);
FinishedControl ChoiceOf(CodeNames names);  // a drop-down list with the first one chosen
inline FinishedControl ChoiceOf(std::initializer_list<CodeName> names) {
    return ChoiceOf(CodeNames(names.begin(), names.size()));
}

// What is set for a company's lines.
extern const CodeNames lineProducts, recordKinds, recordLinks, lineQuotas, lineUses;
extern const CodeNames privacyModes;  // how a company's windows mask its customers

// What companies buy beside their lines.
extern const CodeNames soldServices;  // the first is bought once, without a period
extern const CodeNames payments, periodUnits;
