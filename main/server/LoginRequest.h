#pragma once

#include "store/Ledgerbase.h"
#include "transactions/TrReply.h"
#include "transactions/TrRequest.h"

// What the store is filled with after each login: asked one after the other, in this order.
struct LoginRequest {
    int code, length;
    void (*fill)(TrRequest& request, const _ESUserInfo& user);
    void (*keep)(const CString& userId, const std::vector<TrReply>& blocks);  // once the last block has come
    NextBlock next{};
    bool forEachLine = false;  // else for the main user alone
    bool (*isNeeded)(const CString& userId) = nullptr;
    void (*refused)(const CString& userId) = nullptr;
};
const std::vector<LoginRequest>& LoginRequests();
