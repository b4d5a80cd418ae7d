#include "transactions/TrRequest.h"

#include "transactions/TrReply.h"

TrRequest::TrRequest(int code, int length, HWND replyTo) : TrRecord(code, length) {
    Text(trheader::followUp, "0").Number(trheader::replyTo, static_cast<double>(reinterpret_cast<std::uintptr_t>(replyTo)));
}

TrRequest& TrRequest::From(const _ESUserInfo& user) {
    constexpr Field userKey{130, 11}, companyId{141, 11}, userId{152, 40};
    Text(userKey, user.userKey.Text()).Text(companyId, user.companyId.Text()).Text(userId, user.userId.Text());
    return *this;
}

TrRequest& TrRequest::Continue(const NextBlock& next, const TrReply& reply) {
    // Who has said in a mark of its own that this is the beginning says only there that it goes on.
    const bool isOwnMark = next.mark.offset != trheader::followUp.offset && !Row().Text(next.mark).IsEmpty();
    if (!isOwnMark) Text(trheader::followUp, "1");
    Text(next.mark, "1").Bytes(next.key, reply.Bytes(next.key));
    return *this;
}
