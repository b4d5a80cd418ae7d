#include "transactions/TrRequest.h"

#include "transactions/TrReply.h"

TrRequest::TrRequest(int code, int length, HWND replyTo) : TrRecord(code, length) {
    Text(trheader::followUp, "0");
    ReplyTo(replyTo);
}

TrRequest& TrRequest::ReplyTo(HWND window) {
    Number(trheader::replyTo, static_cast<double>(reinterpret_cast<std::uintptr_t>(window)));
    return *this;
}

TrRequest& TrRequest::From(const _ESUserInfo& user) {
    constexpr Field userKey{130, 11}, companyId{141, 11}, userId{152, 40};
    Text(userKey, user.userKey.Text()).Text(companyId, user.companyId.Text()).Text(userId, user.userId.Text());
    return *this;
}

TrRequest& TrRequest::Begin(const NextBlock& next) {
    Text(next.Marked(), "0");
    return *this;
}

TrRequest& TrRequest::Continue(const NextBlock& next, const TrReply& reply) {
    if (next.mark == NextBlock::Mark::Both) Text(trheader::followUp, "1");
    Text(next.Marked(), "1").Bytes(next.key, reply.Bytes(next.key));
    return *this;
}
