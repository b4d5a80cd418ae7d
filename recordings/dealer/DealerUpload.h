#pragma once

#include "platform/text/CString.h"

#include <vector>

// Some companies are customers of a dealer, who keeps their recordings on a server of his own. What is still to be brought there is
// kept on the disk, so that it is tried again after the next login.

bool IsDealersCustomer();
void KeepForDealer(const CString& userId, const std::vector<CString>& recordings);
void UploadToDealer(const CString& userId);  // all that is kept of the user's
void EndUploads();
