#pragma once

#include "platform/text/CString.h"

// What differs from one installation to the next. System/AppCfg.ini can say it otherwise. Some of it is secret: never log a value.
enum class SiteSetting {
    HomePage,
    RemoteSupportPage,
    HelpPage,
    ServicePage,           // how to register sender numbers
    ExchangePasswordPage,  // help
    PicturePage,           // shows a picture of a message; takes its path
    PictureFolder,         // where the pictures' addresses begin
    PushSender,            // default of the caller web page
    BackOffice,            // recordings; ends with "/"
    StatisticsVideos,      // seven addresses with blanks between them

    // The user's options may name other servers.
    PictureServer,
    PicturePort,
    PictureUser,
    PicturePassword,
    MobileRecordingServer,  // plays recordings of mobile phones
    RecordingServer,        // of a dealer, whose customers' recordings it keeps
    RecordingPort,
    RecordingUser,
    RecordingPassword,

    ChatAddress,  // webhook of the customers' chat, exactly as companies enter it
    ChatKey,
    ChatTestAddress,
    ChatTestKey,
    DealerCode,  // of the dealer whose customers' recordings go to a server of its own; empty: none

    OperatorCompanies,       // ids of the operator's own companies, with commas between them
    OperatorHeadOffice,      // the one that registers lines for statistics
    OperatorStaff,           // numbers of its users who set companies' statistics sites, with commas
    OperatorAdministrators,  // ids of its users who may delete business registrations, with commas
    PartnerBranch,           // the sales branch of the partner dealer
    LinePassword,            // that new lines have; recordings can't be fetched with it

    Certificates,  // a file of further certificates that are good for web and FTP servers
};

CString GetSiteSetting(SiteSetting which);
