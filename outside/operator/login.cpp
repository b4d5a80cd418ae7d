/*
 * Tells a client where its server is, logs users in and ties several users to a main user.
 * FindServer needs no more than the company's number; Login checks company, user and password,
 * sets exchange.userId and fills one reply from several tables. "options" has a row for a user,
 * while of "rights" the first row holds for the whole company. A change of password goes through
 * Login, too, and ends in an ordinary login.
 */
#include "transactions/login.h"

#include "outside/operator/answers.h"
#include "outside/operator/companyusers.h"

namespace {

// The password sent back here is "phone-password", not the column "password" that Login compares.
const FieldColumns userRecord{
    {tr0001::reply::userKey, "key"},
    {tr0001::reply::name, "name"},
    {tr0001::reply::userId, "id"},
    {tr0001::reply::webPassword, "phone-password"},
    {tr0001::reply::lineNumber, "extension"},
    {tr0001::reply::senderNumber, "line"},
    {tr0001::reply::phoneType, "product"},
};

// The table "options": what the user has set.
const FieldColumns userOptions{
    {tr0001::reply::firstScreen, "first-screen"},
    {tr0001::reply::receptionPopupPosition, "popup-position"},
    {tr0001::reply::cidPopup, "popup-lines"},
    {tr0001::reply::cidOrderView, "show-to-others"},
    {tr0001::reply::receptionDelayTime, "popup-seconds"},
    {tr0001::reply::animationBanner, "banner"},
    {tr0001::reply::receptionSize, "popup-size"},
    {tr0001::reply::clientAutoPopup, "card-opens"},
    {tr0001::reply::letterPopupPosition, "message-position"},
    {tr0001::reply::letterDelayTime, "message-seconds"},
};

const FieldColumns companyRights{
    {tr0001::reply::ownCallsOnly, "own-calls-only"},
    {tr0001::reply::handBack, "hand-back"},
    {tr0001::reply::reservedMessages, "reserved-messages"},
    {tr0001::reply::refusals, "refusals"},
    {tr0001::reply::templates, "templates"},
    {tr0001::reply::severalNumbers, "several-numbers"},
    {tr0001::reply::callbacks, "callbacks"},
    {tr0001::reply::reservedCalls, "reserved-calls"},
    {tr0001::reply::ownCustomerFields, "own-fields"},
    {tr0001::reply::counselling, "counselling"},
    {tr0001::reply::automaticMessages, "automatic-messages"},
    {tr0001::reply::webPagePush, "web-page-push"},
    {tr0001::reply::webLink, "web-link"},
};

const FieldColumns multiLoginUser{
    {tr9017::user::userId, "id"},
    {tr9017::user::lineNumber, "extension"},
    {tr9017::user::name, "name"},
    {tr9017::user::mainUserId, "main-user"},
};

TrRecord FindServer(Exchange& exchange) {
    // Any company in the table will do; they all get the address of this one server.
    if (!exchange.company["company"].Find("number", exchange.request.Text(tr0000::representative))) {
        return exchange.Refuse(1, "등록되지 않은 대표번호입니다.");
    }
    TrRecord reply = exchange.Reply(tr0000::reply::length);
    reply.Text(tr0000::reply::address, exchange.serverAddress);
    return reply;
}

TrRecord Login(Exchange& exchange) {
    const TrRow& request = exchange.request;
    const Entry* company = exchange.company["company"].Find("number", request.Text(tr0001::representative));
    Entry* user = exchange.company["users"].Find("id", request.Text(tr0001::userId));
    // Knowing a user's id is not enough, the user must belong to the company whose number was
    // given. Where this is true, neither company nor user is null, and the lines below rely on
    // that.
    const bool isKnown = company && user && SameText(CompanyOf(exchange.company, *user), company->Text("id"));
    // With "I" the request brings the new password in the field of the old one. It cannot prove
    // who is asking, so the user must already be logged in on this connection or at the starter.
    if (isKnown && request.Text(tr0001::afterPasswordChange) == "I") {
        const CString id = user->Text("id");
        if (exchange.userId != id && !exchange.isAtStarter(id))
            return exchange.Refuse(401, "로그인한 사용자만 비밀번호를 변경할 수 있습니다.");
        if (request.Text(tr0001::password).IsEmpty()) return exchange.Refuse(422, "새 비밀번호를 입력하세요.");
        // Stored before the comparison below, which then finds the two equal, so the change goes
        // on as a login.
        user->Set("password", request.Text(tr0001::password));
        exchange.company.Save();
    }
    // An unknown company, an unknown user and a wrong password get the same answer. isKnown comes
    // first because user may be null.
    if (!isKnown || user->Text("password") != request.Text(tr0001::password)) {
        return exchange.Refuse(2, "아이디 또는 비밀번호가 맞지 않습니다.");
    }
    // Set once the checks are passed, and from the table rather than the request, so that a
    // refused login leaves the former user in place.
    exchange.userId = user->Text("id");
    TrRecord reply = exchange.Reply(tr0001::reply::length);
    Fill(reply, userRecord, *user);
    // Whoever has no row in "options" gets these fields as Reply left them; the same goes for the
    // rights of a company without any.
    if (const Entry* options = exchange.company["options"].Find("user", user->Text("key"))) Fill(reply, userOptions, *options);
    if (const Table& rights = exchange.company["rights"]; !rights.entries.empty())
        Fill(reply, companyRights, rights.entries.front());
    reply.Text(tr0001::reply::companyId, company->Text("id")).Text(tr0001::reply::masking, company->Text("privacy"));
    reply.Text(tr0001::reply::isManager, exchange.company["administrators"].Find("user", user->Text("key")) ? "1" : "0");
    reply.Text(trheader::flag, request.Text(trheader::flag));

    // The starter has no user id in its header; it makes way for the main program, which has.
    if (!request.Text(trheader::userId).IsEmpty())
        exchange.pushes.push_back({exchange.userId, TrRecord(trevent::loginElsewhere, trheader::size)});
    return reply;
}

TrRecord TellProduct(Exchange& exchange) {
    return exchange.Reply(trheader::size);
}

TrRecord MultiLogin(Exchange& exchange) {
    const TrRow& request = exchange.request;
    Table& users = exchange.company["users"];
    const CString mode = request.Text(tr9017::mode);
    // Mode "2" saves a new set of assignments, "1" lists the users of a company, "3" those who
    // have the given user as their main user.
    if (mode == "2") {
        // The company's assignments are all cleared first, so a user whom the request does not
        // name ends up without a main user. UsersOf gives rows that cannot be changed, hence the
        // second lookup by key.
        for (const Entry* user : UsersOf(exchange.company, request.Text(tr9017::companyId)))
            users.Find("key", user->Text("key"))->Set("main-user", "");
        for (const TrRow& row : request.Rows(tr9017::assignments)) {
            Entry* user = users.Find("id", row.Text(tr9017::assignment::userId));
            // An id that is not known is passed over, and the other rows are still saved.
            if (user) user->Set("main-user", row.Text(tr9017::assignment::mainUserId));
        }
        exchange.company.Save();
    }
    // Stays empty in mode "2", so the answer to a save lists nobody.
    std::vector<const Entry*> listed;
    if (mode == "1") listed = UsersOf(exchange.company, request.Text(tr9017::companyId));
    // The main user is in this list only if the own row names itself as "main-user".
    if (mode == "3") listed = Matching(users, "main-user", request.Text(tr9017::userId));
    TrRecord reply = exchange.List(tr9017::reply::length, tr9017::next, tr9017::reply::users, listed, multiLoginUser);
    reply.Text(tr9017::mode, mode).Text(tr9017::reply::companyId, request.Text(tr9017::companyId));
    return reply;
}

}  // namespace

Answers LoginAnswers() {
    return {
        {0, FindServer, ForAnybody, {}},
        {1, Login, ForAnybody, {}},
        {2, TellProduct, ForUsers, {}},
        {9017, MultiLogin, {tr9017::mode, "3", "12", ForOwner, ForStaff}, {{"users", tr9017::userId}}},
    };
}
