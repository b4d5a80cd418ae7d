#pragma once

#include "transactions/TrRecord.h"

// Where the operator's own server may write something in two ways, this one takes the second with PELTA_OTHER_FORMS=1, or only some
// of them: PELTA_OTHER_FORMS=keys,ends. The tests hold for both.
//     calls    events say only what they must, and tell of held calls, too
//     dates    zeros where there is none
//     ends     a list ends with a blank in place of "0", counts with a block that has no rows
//     keys     "12" is the key "00000000012"
//     nothing  who has saved nothing yet is refused it, or gets it blank
//     periods  2024/03/01 in the rows of counts
//     returns  what a reply brings back of the head of its request
//     saves    the answer to a save says only what it must, that to a deletion has the whole record
bool WritesOtherForm(const char* form);

CString InForm(const std::string& column, const CString& text);  // what the company keeps
CString DateInForm(const std::string& column, const CString& text, Field field);
void ReturnInOtherForm(TrRecord& reply, const TrRow& request);
