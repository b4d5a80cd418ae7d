#pragma once

#include "common/Errands.h"
#include "platform/system/WebVisit.h"
#include "recordings/site/SitePages.h"
#include "store/records.h"

#include <optional>

// A visit to the telecom's site for one user: logs in, reads which recordings there are, and may bring them all here. The site's
// are deleted only once each of them is whole on this machine.
class SiteVisit {
public:
    enum class Purpose { Fetch, List };
    using Ended = std::function<void(const std::vector<CString>& listed)>;
    SiteVisit(CString userId, Purpose purpose, Ended ended);

    void Begin();
    void GiveUp() {
        if (m_step != Step::IsOver) m_ended({});
    }
    bool Fetches() const { return m_purpose == Purpose::Fetch; }

private:
    enum class Step { ComesToLogin, LogsIn, ComesToList, Reads, Fetches, Deletes, IsOver };

    void Enter(Step step);
    void OnLoaded(const CString& address);
    void OnList(const CString& told);
    void ReadList();
    void AwaitCookies();
    void Fetch();
    void End();
    void EndFor(const char* reason);

    const CString m_userId;
    const Purpose m_purpose;
    const Ended m_ended;
    _ESUserInfo m_user;
    SitePages m_pages;
    std::vector<CString> m_listed;
    Step m_step = Step::ComesToLogin;
    Errands m_errands;
    BackgroundWork m_desk;  // what the page tells waits here, so that it may end us
    std::optional<WebVisit> m_page;
};

// One after the other. Those that only list come first: somebody waits for what they tell.
void VisitSite(const CString& userId, SiteVisit::Purpose purpose, SiteVisit::Ended ended);
void EndSiteVisits();  // each of them hears of an empty list
