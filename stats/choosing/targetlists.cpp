/*
 * Supplies the lists from which targets are chosen, each as a form with columns and a factory for
 * the source that fills it. A source sends its request in Load and collects rows in Take, which
 * asks for the next part as long as the server has more and returns true only when the list is
 * complete. The texts of a row follow the order of the form's columns, so the two have to be
 * changed together.
 */
#include "stats/choosing/CESStatsFind.h"
#include "store/process.h"
#include "store/users.h"
#include "transactions/callbacks.h"
#include "transactions/callgroups.h"
#include "transactions/lines.h"
#include "uibase/requests/CounsellingTypes.h"

#include <map>
#include <set>

namespace {

class CompanyLines : public TargetSource {
public:
    explicit CompanyLines(CESBaseDlgEx& window) : m_window(window), m_question(window) {}

    void Load() override {
        const _ESUserInfo user = CurrentUser();
        m_question.Ask(CompanyLinesRequest(user.userKey.Text(), user.companyId.Text(), m_window.m_hWnd));
    }

    bool Take(const TrReply& reply) override {
        using namespace tr9004::line;
        if (!m_question.Accepts(reply)) return false;
        for (const TrRow& line : reply.Rows(tr9004::reply::lines)) {
            // Rows are filtered as they arrive, so whatever IsOffered depends on must be complete
            // before the lines are asked for.
            if (!IsOffered(line.Text(userId))) continue;
            const CString shownNumber = FormattedField(line.Text(number), FieldPhoneNumber);
            // The user's key identifies the target, while the user ID is only shown. The extension
            // is given twice: as a column, and to tell namesakes apart after the choice.
            m_targets.push_back({{{line.Text(userKey), line.Text(name)}, line.Text(extension)},
                                 {line.Text(name), line.Text(userId), line.Text(extension), shownNumber}});
        }
        // False here means that the list isn't complete yet, not that the reply was refused; the
        // rows so far stay in m_targets.
        if (reply.HasMore(tr9004::next)) return m_question.AskForMore(tr9004::next, reply), false;
        return true;
    }

protected:
    virtual bool IsOffered(const CString&) const { return true; }

    CESBaseDlgEx& m_window;
    PendingReply m_question;
};

// Those that callers can ask to be called back on.
class CallbackLines : public CompanyLines {
public:
    using CompanyLines::CompanyLines;

    // Loading takes two rounds: 3013 tells which user IDs can be called back on, then the
    // company's lines are loaded and reduced to those.
    void Load() override {
        const _ESUserInfo user = CurrentUser();
        TrRequest request(3013, tr3013::length, m_window.m_hWnd);
        request.Text(tr3013::companyId, user.companyId.Text()).Text(tr3013::userId, user.userId.Text()).Text(tr3013::mode, "0");
        m_question.Ask(request);
    }

    bool Take(const TrReply& reply) override {
        // Both rounds share m_question, so the reply's code decides which of them it belongs to.
        if (reply.Code() != 3013) return CompanyLines::Take(reply);
        if (!m_question.Accepts(reply)) return false;
        for (const TrRow& line : reply.Rows(tr3013::reply::lines)) m_userIds.insert(line.Text(tr3013::line::number));
        if (reply.HasMore(tr3013::next)) return m_question.AskForMore(tr3013::next, reply), false;
        // Only after the last part of the IDs may the lines be asked for; a line checked against a
        // partial set would be lost for good. The result is still false, since no target has been
        // collected yet.
        CompanyLines::Load();
        return false;
    }

private:
    bool IsOffered(const CString& userId) const override { return m_userIds.contains(userId); }

    std::set<CString> m_userIds;
};

// The plain number serves as the target's id and the formatted one only as text in the list. No
// extension is given, so numbers with equal names stay as they are when chosen.
class RepresentativeNumbers : public TargetSource {
public:
    explicit RepresentativeNumbers(CESBaseDlgEx& window) : m_window(window), m_question(window) {}

    void Load() override {
        TrRequest request = CallGroupsRequest(6913, tr6913::listLength, GetCompanyID(), "1", m_window.m_hWnd);
        request.Text(tr6913::isOne, "0");
        m_question.Ask(request);
    }

    bool Take(const TrReply& reply) override {
        using namespace tr6913::number;
        if (!m_question.Accepts(reply)) return false;
        for (const TrRow& row : reply.Rows(tr6913::numbers))
            m_targets.push_back(
                {{{row.Text(number), row.Text(name)}}, {FormattedField(row.Text(number), FieldPhoneNumber), row.Text(name)}});
        if (reply.HasMore(tr6913::next)) return m_question.AskForMore(tr6913::next, reply), false;
        return true;
    }

private:
    CESBaseDlgEx& m_window;
    PendingReply m_question;
};

class TypesInUse : public TargetSource {
public:
    explicit TypesInUse(CESBaseDlgEx& window) : m_types(window) {}

    void Load() override { m_types.Load(); }

    bool Take(const TrReply& reply) override {
        // Types are copied only once m_types has them all; copying after each part would list the
        // earlier ones again.
        if (!m_types.Take(reply)) return false;
        for (const CounsellingType& type : m_types.All())
            if (type.isUsed) m_targets.push_back({{{type.code, type.name}}, {type.code, type.name}});
        return true;
    }

private:
    CounsellingTypes m_types;
};

// Each instance is a plain function, which is what the makeSource pointer in TargetList can hold.
template <class Source>
std::unique_ptr<TargetSource> Make(CESBaseDlgEx& window) {
    return std::make_unique<Source>(window);
}

// The columns are name, user ID, extension and line number, in the order in which
// CompanyLines::Take fills the texts.
DialogForm LinesForm(const char* title) {
    constexpr int width = 448;
    return CESStatsFind::Form(
        title, width,
        {Sorted("사용자명", 25, ColumnAlign::Right), Sorted("아이디", 25), Sorted("내선번호", 20), Sorted("회선번호", 25)});
}

}  // namespace

const TargetList* TargetListOf(CountedBy by) {
    constexpr int width = 260;
    // Built on the first call and kept until the program ends, so the returned pointer stays
    // valid. A kind without an entry gives null, which makes ChooseTargets turn to another dialog.
    static const std::map<CountedBy, TargetList> lists = {
        {CountedBy::CallbackLine, {LinesForm("콜백 조회 설정"), Make<CallbackLines>}},
        {CountedBy::Number,
         {CESStatsFind::Form("대표번호 조회 설정", width, {Sorted("대표번호", 45), Sorted("대표번호명", 45)}),
          Make<RepresentativeNumbers>}},
        {CountedBy::CounsellingType,
         {CESStatsFind::Form("상담유형 조회 설정", width,
                             {Sorted("상담유형코드", 35), Sorted("상담유형명", 55, ColumnAlign::Left)}),
          Make<TypesInUse>}},
    };
    const auto found = lists.find(by);
    return found == lists.end() ? nullptr : &found->second;
}

const TargetList& ListOfLines() {
    static const TargetList lines{LinesForm("사용자 조회 설정"), Make<CompanyLines>};
    return lines;
}
