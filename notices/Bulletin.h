#pragma once

#include "platform/export.h"

// What the operator tells its users, and where its staff writes that. Each call opens a window of its own.

extern "C" {

PELTA_EXPORT int ShowNoticePop(const char* packet);   // a notice that the server has just told: tr0906
PELTA_EXPORT int ShowNoticeNormal(int askedFor);      // the list; 0: opens by itself, and only when there is something to read
PELTA_EXPORT int ShowNoticeHtml(const char* notice);  // a web page: a row of tr9012

// For the operator's staff alone; 0 for others.
PELTA_EXPORT int ShowNoticePush();
PELTA_EXPORT int ShowNoticeHtmlPush();

}  // extern "C"
