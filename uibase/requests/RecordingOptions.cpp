#include "uibase/requests/RecordingOptions.h"

#include "store/users.h"
#include "uibase/requests/UserOptions.h"

namespace {

// What the user has never chosen is as the program has it.
KeptRow Filled(const TrReply& reply) {
    constexpr const char* wholeCalls = "1";
    constexpr Field choices[] = {tr3036::recordManual, tr3036::recordIo,    tr3036::popupTitle,
                                 tr3036::popupMovable, tr3036::alwaysOnTop, tr3036::listenType};
    KeptRow options(tr3036::length, reply);
    if (options.Text(tr3036::recordPart).IsEmpty()) options.Set(tr3036::recordPart, wholeCalls);
    for (const Field field : choices)
        if (options.Text(field).IsEmpty()) options.Set(field, "0");
    return options;
}

}  // namespace

TrRequest RecordingOptions::Request(const char* mode) const {
    const _ESUserInfo user = UserWithId(m_userId);
    TrRequest request(3036, tr3036::length, nullptr);
    request.Text(tr3036::mode, mode).Text(tr3036::companyId, user.companyId.Text());
    return request.Text(tr3036::userKey, user.userKey.Text()).Text(tr3036::userId, user.userId.Text()), request;
}

void RecordingOptions::Load(Listener whenLoaded) {
    const auto take = [this, whenLoaded = std::move(whenLoaded)](const TrReply& reply) {
        KeepRecordingOptions(m_userId, reply);
        whenLoaded(Filled(reply));
    };
    m_saving.Look(Request("1"), take, HoldReason::Loads);
}

void RecordingOptions::Save(Change change, Listener whenSaved) {
    m_saving.Look(Request("1"), [this, change = std::move(change), whenSaved = std::move(whenSaved)](const TrReply& now) {
        KeptRow options = Filled(now);
        change(options);
        TrRequest request = Request("2");
        request.Bytes(tr3036::options, options.Row().Bytes(tr3036::options)).Number(tr3036::zeros, 0);
        const auto hear = [options, whenSaved](SaveEnd end, const SavedRequests&) {
            if (end == SaveEnd::Done) whenSaved(options);
        };
        m_saving.Send({request}, hear, [options, userId = m_userId] { KeepRecordingOptions(userId, options.Row()); });
    });
}
