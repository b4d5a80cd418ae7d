/*
 * Takes users' recordings from the site, one visit at a time. VisitSite queues a visit and begins
 * it if no other is there; from then on the loaded pages drive it through OnLoaded, step by step,
 * until the list script's answer reaches OnList. Fetch then downloads in the background, and the
 * site's list is deleted only if nothing failed. However a begun visit ends by itself, End reports
 * the list, takes the visit off the queue and begins the next.
 */
#include "recordings/site/SiteVisit.h"

#include "common/paths.h"
#include "common/settings.h"
#include "recordings/dealer/DealerUpload.h"
#include "recordings/files/Recording.h"
#include "recordings/log.h"
#include "store/users.h"
#include "uibase/dialog/shown.h"
#include "uibase/messagebox/messages.h"
#include "web/requests.h"

#include <algorithm>

namespace {

constexpr TimerId patienceTimer = 1, cookieTimer = 2, readTimer = 3;
constexpr UINT longestStep = 30'000, longestDeletion = 15'000, longestLogin = 10'000, cookiePause = 100, longestCookie = 10'000;
constexpr UINT readPause = 3'000;

// The front visit is the one under way, the others wait behind it.
std::deque<std::unique_ptr<SiteVisit>>& Visits() {
    static auto* const visits =
        new std::deque<std::unique_ptr<SiteVisit>>;  // the library's end still needs it when others are gone
    return *visits;
}

// The user is told once of each recording, however often it is tried again.
void TellOfRefused(std::vector<CString> names) {
    // Names that were told before drop out here, and the rest are marked. Three new ones show the
    // moment and number of the first and "외 2건" for the others.
    constexpr const char* told = "RECORDINGS_MISSING";
    std::erase_if(names, [](const CString& name) { return GetUserInfoDat(told, name) == "1"; });
    if (names.empty()) return;
    for (const CString& name : names) SetUserInfoDat(told, name, "1");
    const Recording first = NamedRecording(names.front(), RecordedBy::Site);
    CString which = ShownMoment(first.moment) + " " + ShownNumber(first.number);
    if (names.size() > 1) which.AppendFormat(" 외 %d건", static_cast<int>(names.size()) - 1);
    ShowMessageFreeBox(
        "통화 녹취를 통신사 사이트에서 가져오지 못했습니다.\r\n" + which +
            "\r\n\r\n녹취는 사이트에 남아 있고, 자동으로 다시 시도합니다.\r\n계속 목록에 없으면 통신사에 문의하세요.",
        MB_OK);
}

// The user is told once, and again only after the folder could be written meanwhile.
void TellOfFolder(const CString& unwritten) {
    static bool isTold = false;
    if (!unwritten.IsEmpty() && !isTold)
        ShowMessageFreeBox("통화 녹취를 이 컴퓨터에 저장하지 못했습니다.\r\n디스크에 빈 공간이 있는지 확인하세요.\r\n" + unwritten +
                               "\r\n\r\n녹취는 통신사 사이트에 남아 있고, 자동으로 다시 시도합니다.",
                           MB_OK);
    isTold = !unwritten.IsEmpty();
}

}  // namespace

SiteVisit::SiteVisit(CString userId, Purpose purpose, Ended ended)
    : m_userId(std::move(userId)), m_purpose(purpose), m_ended(std::move(ended)) {
    GetSubUserInfo(m_userId, m_user);
}

void SiteVisit::Begin() {
    // Without a base address there is no page, and the visit ends. That end goes through the desk
    // too, so m_ended isn't called from inside Begin.
    if (!m_pages.Login().IsEmpty())
        m_page.emplace([this](const CString& address) { m_desk.Tell([this, address] { OnLoaded(address); }); });
    if (!m_page || !m_page->IsPossible()) return m_desk.Tell([this] { End(); });
    Enter(Step::ComesToLogin);
    m_page->Open(m_pages.Login());
}

// A site that falls silent ends the visit.
void SiteVisit::Enter(Step step) {
    // Entering a step starts its time anew: 15 seconds for the deletion, 30 for the others that
    // have a limit here.
    m_step = step;
    if (step == Step::Fetches || step == Step::IsOver)  // downloads have limits of their own
        m_desk.KillTimer(patienceTimer);
    else
        m_desk.SetTimer(patienceTimer, step == Step::Deletes ? longestDeletion : longestStep,
                        [this](HWND, TimerId) { EndFor("it fell silent"); });
}

// A busy browser loses the answer now and then. Only what changes nothing may be asked twice.
void SiteVisit::ReadList() {
    // Asks at once and then every three seconds until OnList stops the timer. An answer that comes
    // after that finds another step or is dropped with the visit.
    const auto read = [this] {
        m_page->Run(SitePages::readList, [this](const CString& told) { m_desk.Tell([this, told] { OnList(told); }); });
    };
    read();
    m_desk.SetTimer(readTimer, readPause, [read](HWND, TimerId) { read(); });
}

void SiteVisit::OnLoaded(const CString& address) {
    const CString extension = m_user.lineNumber.Text();
    // Whatever page loads after the deletion script ends the visit, so this stands before the
    // check of the address.
    if (m_step == Step::Deletes) return End();
    if (!m_pages.IsOwn(address)) return;
    // Asked before the login step: a user whom the site still knows may land here at once, and no
    // password is typed.
    if (m_step < Step::ComesToList && m_pages.IsAfterLogin(address)) {
        Enter(Step::ComesToList);
        m_page->Open(m_pages.List(extension));
    } else if (m_step == Step::ComesToLogin) {
        Enter(Step::LogsIn);
        m_page->Run(SitePages::TypeLogin(m_user.userId.Text(), m_user.webPassword.Text()));
    } else if (m_step < Step::Reads && m_pages.IsLogin(address)) {  // perhaps still the one that the login was typed into
        // The step stays as it is and only the time gets shorter. If the login works after all,
        // the page after it enters the next step, which sets the full time again.
        m_desk.SetTimer(patienceTimer, longestLogin, [this](HWND, TimerId) { EndFor("it refused the login"); });
    } else if (m_step == Step::ComesToList && m_pages.IsList(address)) {
        Enter(Step::Reads);
        ReadList();
    }
}

void SiteVisit::OnList(const CString& told) {
    // An empty answer is no list; the timer asks again. The step keeps a second answer from
    // starting the download twice.
    if (m_step != Step::Reads || told.IsEmpty()) return;
    m_desk.KillTimer(readTimer);
    m_listed = m_pages.TakeList(told);
    if (IsDealersCustomer()) KeepForDealer(m_userId, m_listed);
    // Nothing is deleted on this way out, neither after mere listing nor when the list is empty.
    if (m_purpose == Purpose::List || m_listed.empty()) return End();
    AwaitCookies();
}

// The browser tells of a cookie only a while after it has come.
void SiteVisit::AwaitCookies() {
    const CString address = m_pages.Download(m_listed.front(), m_user.lineNumber.Text());
    const DWORD start = GetTickCount();
    // Looks every 100 milliseconds and goes on without a cookie after ten seconds. The difference
    // of two unsigned ticks stays right when the counter wraps. Until Fetch enters its step, the
    // time limit of the reading still runs.
    m_desk.SetTimer(cookieTimer, cookiePause, [this, address, start](HWND, TimerId) {
        if (m_page->CookiesFor(address).IsEmpty() && GetTickCount() - start < longestCookie) return;
        m_desk.KillTimer(cookieTimer);
        Fetch();
    });
}

// Addresses, cookies and file names are gathered first, so that the background work uses its own
// copy and touches no member of the visit. Its result comes to the second function, which may use
// the page again.
void SiteVisit::Fetch() {
    Enter(Step::Fetches);
    struct Wanted {
        WebRequest request;
        CString name, file;
    };
    struct Fetched {
        bool all = true;
        std::vector<CString> refused{};
        CString unwritten{};  // the folder
    };
    constexpr int longestDownload = 600;
    std::vector<Wanted> wanted;
    for (const CString& name : m_listed) {
        const CString address = m_pages.Download(name, m_user.lineNumber.Text());
        const CString cookies = "Cookie: " + m_page->CookiesFor(address);
        wanted.push_back({{address, {cookies}, false, {}, longestDownload}, name, FileOfRecording(m_userId, name)});
    }
    m_errands.Run(
        [wanted = std::move(wanted)](const StopSignal& stop) {
            Fetched fetched;
            for (const Wanted& each : wanted) {
                // It still counts as fetched: if each file is here already, the site's list can be
                // deleted without a single download.
                if (IsWholeRecording(each.file)) continue;  // it came with a former visit
                const WebReply reply = ::Fetch(each.request, stop);
                // Without a file name the recording counts as refused, even if its sound came
                // whole.
                const bool isWhole = reply.IsGood() && !each.file.IsEmpty() && IsWholeSound(reply.body);
                const bool isSaved = isWhole && SaveRecording(each.file, reply.body);
                WRITE_LOG(RecordingLog(), 1, "%s: %s (%d, %zu bytes)", each.file.GetString(), isSaved ? "fetched" : "not fetched",
                          reply.status, reply.body.size());
                fetched.all = fetched.all && isSaved;
                // The remaining names aren't tried and none is called refused, since the site
                // didn't answer; "all" is false by now, so nothing gets deleted.
                if (!reply.hasBegun) break;  // the site is away
                if (!isWhole) fetched.refused.push_back(each.name);
                // The sound was good but the disk didn't take it. The others are left for a later
                // visit, and the user hears of the folder instead of the recording.
                if (isWhole && !isSaved) {
                    fetched.unwritten = GetPathDir(each.file);
                    break;
                }
            }
            return fetched;
        },
        [this](const Fetched& fetched) {
            TellOfRefused(fetched.refused);
            TellOfFolder(fetched.unwritten);
            // The script deletes the whole list, not single recordings. If one of three wasn't
            // saved, all three stay.
            if (!fetched.all) return End();
            Enter(Step::Deletes);
            m_page->Run(SitePages::deleteAll);
        },
        Fetched{.all = false});
}

void SiteVisit::EndFor(const char* reason) {
    WRITE_LOG(RecordingLog(), 0, "The recordings of %s stay at the site: %s", m_userId.GetString(), reason);
    End();
}

void SiteVisit::End() {
    // A timer and a loaded page may both want to end the visit; m_ended must be called once.
    if (m_step == Step::IsOver) return;
    Enter(Step::IsOver);
    m_ended(m_listed);
    // Removing the visit destroys it, so that waits until the present call is through. Meanwhile
    // it still holds the front, and a visit asked for inside m_ended queues behind it instead of
    // beginning at once.
    m_desk.Tell([] {
        Visits().pop_front();  // this one
        if (!Visits().empty()) Visits().front()->Begin();
    });
}

void VisitSite(const CString& userId, SiteVisit::Purpose purpose, SiteVisit::Ended ended) {
    std::deque<std::unique_ptr<SiteVisit>>& visits = Visits();
    auto place = visits.end();
    // The search starts behind the visit under way. With a running fetch, a waiting list and a
    // waiting fetch, a new list visit goes between the two that wait: after the older list, before
    // the fetch.
    if (purpose == SiteVisit::Purpose::List && !visits.empty())
        place = std::find_if(visits.begin() + 1, visits.end(), [](const auto& visit) { return visit->Fetches(); });
    const bool isFirst = visits.empty();
    visits.insert(place, std::make_unique<SiteVisit>(userId, purpose, std::move(ended)));
    if (isFirst) visits.front()->Begin();
}

void EndSiteVisits() {
    // Taken from the back and without End, so that no waiting visit begins while the queue is
    // emptied.
    while (!Visits().empty()) {
        Visits().back()->GiveUp();
        Visits().pop_back();
    }
}
