#pragma once

#include "outside/operator/Answer.h"

#include <map>

// One file for each subject: a function for each transaction, and their table at its end.
Answers LoginAnswers();
Answers UpdateAnswers();
Answers OptionAnswers();
Answers SettingsAnswers();
Answers CustomerAnswers();
Answers CompanyListAnswers();
Answers CallbackAnswers();
Answers ReservedCallAnswers();
Answers MessageAnswers();
Answers AutomaticMessageAnswers();
Answers ConversationAnswers();
Answers TemplateAnswers();
Answers ListedMessageAnswers();
Answers RefusalAnswers();
Answers LineAnswers();
Answers NumberAnswers();
Answers CallAnswers();
Answers CounsellingAnswers();
Answers TalkAnswers();
Answers RecordingAnswers();
Answers StatisticsAnswers();
Answers CountedGroupAnswers();
Answers IndustryAnswers();
Answers OrganisationAnswers();
Answers MemberAnswers();
Answers CompanyAnswers();
Answers CompanyLineAnswers();
Answers SalesAnswers();
Answers ServiceAnswers();
Answers BusinessRecordAnswers();
Answers CreditAnswers();
Answers SenderNumberAnswers();
Answers NoticeAnswers();
Answers HtmlNoticeAnswers();
Answers BannerPictureAnswers();
Answers SpeedDialAnswers();
Answers SharedLineAnswers();

using AnswersByCode = std::map<int, Answer>;
AnswersByCode AllAnswers();

TrRecord RefuseByWord(const Exchange& exchange, const char* why);  // where a reply has no result

CString Now(const char* format);             // as strftime writes it
double MinutesUntil(const CString& moment);  // YYYYMMDDhhmmss

int SecondsTalked(const Entry& call);
bool RefusesMessages(Company& company, const CString& number, const CString& companyId);
bool MayBeEdited(const Entry& message);  // a reserved one, until shortly before it goes out
