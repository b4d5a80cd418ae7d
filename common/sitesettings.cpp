/*
 * Looks up what an installation may set for itself. A table gives each setting its section and key
 * in AppCfg.ini and a value to use when the file has none. GetSiteSetting finds the row, puts the
 * server's address into the built-in value and lets the file overrule the result.
 */
#include "common/sitesettings.h"

#include "common/settings.h"
#include "platform/system/profile.h"

#include <algorithm>

namespace {

struct Row {
    SiteSetting which;
    const char* section;
    const char* key;
    const char* builtIn;  // {server}: what the starter logs in to
};

// Each SiteSetting needs a row here, since GetSiteSetting uses what it finds without checking. The
// order is free, as rows are found by their first field. Section and key are what installed files
// already contain, so renaming one here makes their entries go unread.
constexpr Row rows[] = {
    {SiteSetting::HomePage, "PAGES", "HOME", "http://{server}"},
    {SiteSetting::RemoteSupportPage, "PAGES", "REMOTE", "http://{server}"},
    {SiteSetting::HelpPage, "PAGES", "HELP", "http://{server}"},
    {SiteSetting::ServicePage, "PAGES", "SERVICE", "http://{server}"},
    {SiteSetting::ExchangePasswordPage, "PAGES", "EXCHANGE_PASSWORD",
     "http://{server}/faq.php?ptype=view&idx=1021&page=1&code=pelta_faq"},
    {SiteSetting::PicturePage, "PAGES", "PICTURE", "http://{server}/ADMIN/imageview.jsp"},
    {SiteSetting::PictureFolder, "PAGES", "PICTURE_FOLDER", "http://{server}/mms/"},
    {SiteSetting::PushSender, "PAGES", "PUSH_SENDER", "http://{server}/API/fcm_sender.jsp"},
    {SiteSetting::BackOffice, "PAGES", "BACK_OFFICE", "https://{server}/premium/"},
    {SiteSetting::StatisticsVideos, "PAGES", "STATISTICS_VIDEOS", ""},

    {SiteSetting::PictureServer, "PICTURES", "SERVER", "{server}"},
    {SiteSetting::PicturePort, "PICTURES", "PORT", "21"},
    {SiteSetting::PictureUser, "PICTURES", "USER", "peltamms"},
    {SiteSetting::PicturePassword, "PICTURES", "PASSWORD", "582ktz!"},
    {SiteSetting::MobileRecordingServer, "RECORDINGS", "MOBILE_SERVER", "{server}"},
    {SiteSetting::RecordingServer, "RECORDINGS", "SERVER", "{server}"},
    {SiteSetting::RecordingPort, "RECORDINGS", "PORT", "21"},
    {SiteSetting::RecordingUser, "RECORDINGS", "USER", "peltarecord"},
    {SiteSetting::RecordingPassword, "RECORDINGS", "PASSWORD", "391kbwxtq!"},

    {SiteSetting::ChatAddress, "CHAT", "ADDRESS", ""},
    {SiteSetting::ChatKey, "CHAT", "KEY", ""},
    {SiteSetting::ChatTestAddress, "CHAT", "TEST_ADDRESS", ""},
    {SiteSetting::ChatTestKey, "CHAT", "TEST_KEY", ""},
    {SiteSetting::DealerCode, "RECORDINGS", "DEALER", ""},

    {SiteSetting::OperatorCompanies, "OPERATOR", "COMPANIES", "2"},
    {SiteSetting::OperatorHeadOffice, "OPERATOR", "HEAD_OFFICE", "2"},
    {SiteSetting::OperatorStaff, "OPERATOR", "STAFF", ""},
    {SiteSetting::OperatorAdministrators, "OPERATOR", "ADMINISTRATORS", ""},
    {SiteSetting::PartnerBranch, "OPERATOR", "PARTNER_BRANCH", ""},
    {SiteSetting::LinePassword, "OPERATOR", "LINE_PASSWORD", "7350"},

    {SiteSetting::Certificates, "HOST", "CERTIFICATES", ""},
};

}  // namespace

CString GetSiteSetting(SiteSetting which) {
    // Asked for on each call, so a newer AppCfg.ini of the installation is copied before it is
    // read.
    const CString file = SettingsFile("AppCfg.ini");
    const Row& row = *std::ranges::find(rows, which, &Row::which);
    CString builtIn = row.builtIn;
    // Only the built-in value has its {server} replaced; a value from the file comes back as it
    // was written there. With SERVER_ADDRESS=main and no SERVER under PICTURES, PictureServer
    // gives "main".
    builtIn.Replace("{server}", GetPrivateProfileString("HOST", "SERVER_ADDRESS", "", file));
    return GetPrivateProfileString(row.section, row.key, builtIn, file);
}
