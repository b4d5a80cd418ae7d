#include "outside/operator/answers.h"

#include <ctime>

Answers AllAnswers() {
    Answers all;
    for (const auto& subject :
         {LoginAnswers, UpdateAnswers, OptionAnswers, SettingsAnswers, CustomerAnswers, CallbackAnswers, MessageAnswers,
          LineAnswers, CallAnswers, CounsellingAnswers, StatisticsAnswers, OrganisationAnswers, CompanyAnswers, NoticeAnswers}) {
        all.merge(subject());
    }
    return all;
}

CString Now(const char* format) {
    const std::time_t now = std::time(nullptr);
    std::tm local{};
    localtime_r(&now, &local);
    char text[64];
    return CString(text, static_cast<int>(std::strftime(text, sizeof text, format, &local)));
}
