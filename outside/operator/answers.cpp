/*
 * Gathers the answers of all subjects into one table by transaction code, and holds what they
 * share: a refusal in words, and moments as local time in text.
 */
#include "outside/operator/answers.h"

#include <ctime>
#include <stdexcept>

// A code may belong to one subject only. On a second one emplace keeps the first and returns
// false, and the exception stops the Server from being built, as the table is one of its members.
AnswersByCode AllAnswers() {
    AnswersByCode all;
    for (const auto& subject : {LoginAnswers,        UpdateAnswers,        OptionAnswers,
                                SettingsAnswers,     CustomerAnswers,      CallbackAnswers,
                                ReservedCallAnswers, MessageAnswers,       AutomaticMessageAnswers,
                                ConversationAnswers, TemplateAnswers,      ListedMessageAnswers,
                                RefusalAnswers,      LineAnswers,          NumberAnswers,
                                CallAnswers,         CounsellingAnswers,   TalkAnswers,
                                RecordingAnswers,    StatisticsAnswers,    OrganisationAnswers,
                                MemberAnswers,       CompanyAnswers,       CompanyLineAnswers,
                                SalesAnswers,        ServiceAnswers,       BusinessRecordAnswers,
                                CreditAnswers,       SenderNumberAnswers,  NoticeAnswers,
                                HtmlNoticeAnswers,   BannerPictureAnswers, SpeedDialAnswers,
                                SharedLineAnswers,   CountedGroupAnswers,  IndustryAnswers,
                                CompanyListAnswers}) {
        for (const Answer& answer : subject())
            if (!all.emplace(answer.code, answer).second)
                throw std::logic_error("two answers to transaction " + std::to_string(answer.code));
    }
    return all;
}

// The record is just long enough for the header and the error text, without any fields of the
// transaction.
TrRecord RefuseByWord(const Exchange& exchange, const char* why) {
    TrRecord reply = exchange.Reply(trheader::size + trheader::errorText.width);
    return reply.Text(trheader::errorText, CString("에러: ") + why), reply;
}

// A result that doesn't fit into the 64 characters comes back empty, as strftime then returns 0.
CString Now(const char* format) {
    const std::time_t now = std::time(nullptr);
    std::tm local{};
    localtime_r(&now, &local);
    char text[64];
    return CString(text, static_cast<int>(std::strftime(text, sizeof text, format, &local)));
}

// Negative for the past: 12 seconds ago gives -0.2.
double MinutesUntil(const CString& moment) {
    std::tm time{};
    strptime(moment, "%Y%m%d%H%M%S", &time);
    // Lets mktime find out whether summer time applies; a fixed 0 could shift the result by an
    // hour.
    time.tm_isdst = -1;
    return std::difftime(std::mktime(&time), std::time(nullptr)) / 60;
}
