#pragma once

#include "store/FailedMessage.h"
#include "store/ForwardSchedule.h"
#include "store/records.h"

#include <vector>

template <class Record>
Record Unset(auto off) {
    Record record;
    record.state = off;
    return record;
}

// The options and lists of one user.
struct CUserEnvInfo {
    void Load(const char* id, const char* settingsFolder);  // those that UserInfo.dat keeps
    void Write(const char* id);

    // Of all users of the installation, kept in UserInfo.dat.
    struct Shared {
        int autoStart = 1;
        int autoLogin = 1;
    } shared;

#define OPTION(member, setter, getter, type, start, unknown) type member = start;
#define TEXT_OPTION(member, setter, getter) CString member;
#define LIST_OPTION(member, setter, getter, record) std::vector<record> member;
#include "store/options/all.inc"
#undef OPTION
#undef TEXT_OPTION
#undef LIST_OPTION

    CString baseMessages[2];
    std::vector<_tagESTemplate> designatedNumbers;
    std::vector<_tagESTemplate> secondNumbers;
    std::vector<_tagESTemplate> permittedNumbers;
    std::vector<_ESBLFList> permittedLines;
    std::vector<_tagESTemplate> failedRecipients;
    FailedMessage failedMessage;
    ForwardSchedule forwarding;

    _ESAutoLetterInfo autoLetter = Unset<_ESAutoLetterInfo>(AutoMessages::Off);
    _ESBLFAutoLetterInfo blfAutoLetter = Unset<_ESBLFAutoLetterInfo>(AutoMessages::Off);
    _ESAutoPavletInfo autoPavlet = Unset<_ESAutoPavletInfo>(Usage::Off);
    _ESWebLinkInfo webLink = Unset<_ESWebLinkInfo>(Usage::Off);

private:
    CString SettingsFile() const;

    CString m_settingsFolder;
    Shared m_kept;  // as the file has it; what nobody has changed here may have been changed by another program
};
