#pragma once

#include "store/records.h"
#include "transactions/TrReply.h"
#include "transactions/TrRequest.h"

#include <functional>
#include <vector>

// What the store is filled with after each login: one question to the server, and the reader of its answer.
struct LoginRequest {
    int code, length;
    std::function<void(TrRequest& request, const _ESUserInfo& user)> fill;
    std::function<void(const CString& userId, const std::vector<TrReply>& blocks)> keep;  // once the last block has come
    NextBlock next{};
    void (*goOn)(TrRequest& request, const TrReply& reply) = nullptr;  // none: the key of next goes back as it came
    bool forEachLine = false;                                          // false: for the main user alone
    bool (*isNeeded)(const CString& userId) = nullptr;                 // none: always
    void (*refused)(const CString& userId) = nullptr;
};

const std::vector<LoginRequest>& LoginRequests();  // in the order in which they are asked
