#pragma once

#include "store/records.h"
#include "transactions/TrReply.h"
#include "transactions/TrRequest.h"

// Where a click on the operator's banner leads, as tr0003 reads it.
TrRequest BannerAddressRequest(const _ESUserInfo& user, HWND replyTo);
// A reply without the field says nothing, and a blank one that there is no address.
CString ReadBannerAddress(const TrReply& reply, const CString& known);
