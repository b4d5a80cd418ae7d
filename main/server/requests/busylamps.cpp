#include "main/presence/Presence.h"
#include "main/server/requests/requests.h"
#include "store/numbers.h"
#include "store/options/lamps.h"
#include "store/process.h"
#include "store/users.h"
#include "transactions/busylamps.h"
#include "transactions/lines.h"
#include "uibase/requests/LampOptions.h"

#include <algorithm>
#include <cstdlib>

namespace {

bool HasLamps(const CString& userId) {
    return GetBLFCompUseFlag(userId) != 0;
}

LoginRequest CompanyOption(const char* subject, void (*keep)(const std::vector<TrReply>& blocks)) {
    return {.code = 3040,
            .length = tr3040::length,
            .fill =
                [subject](TrRequest& request, const _ESUserInfo& user) {
                    request.Text(tr3040::mode, "1").Text(tr3040::companyId, user.companyId.Text());
                    request.Text(tr3040::subject, subject).Number(tr3040::records.count, 0);
                },
            .keep = [keep](const CString&, const std::vector<TrReply>& blocks) { keep(blocks); },
            .next = tr3040::next,
            .isNeeded = HasLamps};
}

LoginRequest UserOption(const char* subject, void (*keep)(const CString& userId, const TrReply& reply)) {
    return {.code = 3039,
            .length = tr3039::length,
            .fill =
                [subject](TrRequest& request, const _ESUserInfo& user) {
                    request.Text(tr3039::mode, "1").Text(tr3039::companyId, user.companyId.Text());
                    request.Text(tr3039::userKey, user.userKey.Text()).Text(tr3039::userId, user.userId.Text());
                    request.Text(tr3039::subject, subject).Text(tr3039::zero, "0");
                },
            .keep = [keep](const CString& userId, const std::vector<TrReply>& blocks) { keep(userId, blocks.front()); },
            .isNeeded = HasLamps};
}

int Value(const CString& text) {
    return std::atoi(text);
}

}  // namespace

LoginRequest PresenceMinutes() {
    return CompanyOption("3", [](const std::vector<TrReply>& blocks) {
        constexpr int usual = 5;
        const std::vector<TrRow> records = blocks.front().Rows(tr3040::records);
        const CString minutes = records.empty() ? CString() : records.front().Text(tr3040::record::minutes);
        SetBLFEmptyTime(GetMainID(), minutes.IsEmpty() ? usual : Value(minutes));
    });
}

LoginRequest PresenceReasons() {
    return CompanyOption("2", [](const std::vector<TrReply>& blocks) {
        std::vector<AbsenceReason> reasons;
        for (const TrReply& block : blocks) {
            for (const TrRow& row : block.Rows(tr3040::records)) {
                if (row.Text(tr3040::record::isUnused) != "1")
                    reasons.push_back({.name = row.Text(tr3040::record::name), .number = Value(row.Text(tr3040::record::icon))});
            }
        }
        SetAbsenceReasons(std::move(reasons));
    });
}

LoginRequest LampLines() {
    return {.code = 9207,
            .length = tr9207::length,
            .fill =
                [](TrRequest& request, const _ESUserInfo& user) {
                    request.Text(tr9207::companyId, user.companyId.Text()).Text(tr9207::userKey, user.userKey.Text());
                    request.Text(tr9207::kind, "1");
                },
            .keep =
                [](const CString& userId, const std::vector<TrReply>& blocks) {
                    std::vector<_ESBLFList> lines;
                    for (const TrReply& block : blocks)
                        for (const TrRow& row : block.Rows(tr9207::lines)) {
                            lines.push_back(ReadLampLine(row));
                            if (lines.back().userId == userId) TakePresence(lines.back().status.Text());
                        }
                    SetBLFPermit(userId, lines, 0);
                },
            .next = tr9207::next,
            .isNeeded = HasLamps};
}

LoginRequest LampOptions() {
    return UserOption("2", [](const CString&, const TrReply& reply) {
        LampOptions::Read(reply).Keep();
        SetBLFPosition(reply.Text(tr3039::position));
    });
}

LoginRequest LampBar() {
    return UserOption("5", [](const CString& userId, const TrReply& reply) {
        SetBLFBarFlag(userId, static_cast<short>(Value(reply.Text(tr3039::barFormat))));
        SetBarWantCnt(userId, std::clamp(Value(reply.Text(tr3039::lampsInRow)), 0, mostLamps));
    });
}

LoginRequest SpeedDialMenu() {
    return UserOption("6", [](const CString& userId, const TrReply& reply) {
        SetDialPopupFlag(userId, static_cast<short>(Value(reply.Text(tr3039::keyMenu))));
    });
}
