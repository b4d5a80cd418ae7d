#pragma once

#include "platform/export.h"
#include "store/records.h"

#include <vector>

// Lists with something to say. With append 0 the list is replaced.
PELTA_EXPORT void SetPopupNumber(const char* id, int kind, const std::vector<_tagESTemplate>& list);  // kind 0: designated numbers
PELTA_EXPORT int GetPopupNumber(const char* id, int kind, std::vector<_tagESTemplate>& list);
PELTA_EXPORT int IsAppointerNumber(const char* id, const char* number);  // designated
PELTA_EXPORT int IsAppointerNumberA(const char* id, const char* number, int length);
PELTA_EXPORT int IsCallbackNumber(const char* id, const char* number, int length);
PELTA_EXPORT void SetAdminPermitList(const char* id, const std::vector<_tagESTemplate>& list, int append);
PELTA_EXPORT int IsAllowNumber(const char* id, const char* number);  // whether the user may see its calls and messages
PELTA_EXPORT void SetBLFPermit(const char* id, const std::vector<_ESBLFList>& list, int append);
PELTA_EXPORT int IsBLFAllowNumber(const char* id, const char* number);

// When calls are forwarded to a number.
PELTA_EXPORT void SetFWDExceptInfo(const char* id, const char* number, const std::vector<_ESFWDExceptInfo>& windows);
PELTA_EXPORT int GetFWDExceptInfo(const char* id, CString& number, std::vector<_ESFWDExceptInfo>& windows);
PELTA_EXPORT int GetFWDExceptIsChange(const char* id, CString& number);  // since the last call: 2 begun, 1 ended, 0 neither

PELTA_EXPORT int IsValidDenyPhoneNo(const char* number);  // whether the number refused text messages
PELTA_EXPORT void InsertDenyPhoneNo(const char* number);
