#pragma once

#include "platform/export.h"
#include "store/FailedMessage.h"
#include "store/records.h"

#include <vector>

// What callers are sent by themselves, and the messages that come to a user's hand. "id" is a user id.
PELTA_EXPORT void SetBaseMsgTemplate(const char* id, int index, const char* text);  // 1 or 2
PELTA_EXPORT const CString& GetBaseMsgTemplate(const char* id, int index);

PELTA_EXPORT void SetAutoLetterInfo(const char* id, const _ESAutoLetterInfo& info);
PELTA_EXPORT int GetAutoLetterInfo(const char* id, _ESAutoLetterInfo& info);
PELTA_EXPORT void SetAutoLetterCallStatus(const char* id, int direction, int state);
PELTA_EXPORT void SetAutoLetterSendPhoneNO(const char* id, const char* number);
PELTA_EXPORT void SetBLFAutoLetterInfo(const char* id, const _ESBLFAutoLetterInfo& info);
PELTA_EXPORT int GetBLFAutoLetterInfo(const char* id, _ESBLFAutoLetterInfo& info);
PELTA_EXPORT void SetAutoPavletInfo(const char* id, const _ESAutoPavletInfo& info);
PELTA_EXPORT int GetAutoPavletInfo(const char* id, _ESAutoPavletInfo& info);
PELTA_EXPORT void SetWebLinkInfo(const char* id, const _ESWebLinkInfo& info);
PELTA_EXPORT int GetWebLinkInfo(const char* id, _ESWebLinkInfo& info);

PELTA_EXPORT void SetFailMsgList(const char* id, const std::vector<_tagESTemplate>& list, const FailedMessage& message);
PELTA_EXPORT const FailedMessage& GetFailMsgList(const char* id, std::vector<_tagESTemplate>& list);
PELTA_EXPORT int IsValidFailMsg(const char* id);
