/*
 * Reads, stores and removes the automatic messages that a user has settled, for after a call and
 * for handing back. Both transactions run through Settings, which is given the table, its columns
 * and the length of the reply; they differ in nothing else. The table entry is changed first, then
 * looked up anew, so that the reply shows what is now stored.
 */
#include "transactions/automessages.h"

#include "outside/operator/answers.h"
#include "outside/operator/forms.h"

namespace {

// The table "after-call-messages": what each user has settled for them.
const FieldColumns afterCallMessage{
    {tr3029::ownerNumber, "owner"},
    {tr3029::userKey, "user"},
    {tr3029::direction, "direction"},
    {tr3029::moment, "moment"},
    {tr3029::confirm, "confirm"},
    {tr3029::missedCalls, "missed-calls"},
    {tr3029::weekdays, "weekdays"},
    {tr3029::from, "from"},
    {tr3029::to, "to"},
    {tr3029::repeatDays, "repeat-days"},
    {tr3029::dailyLimit, "daily-limit"},
    {tr3029::advertisement, "advertisement"},
    {tr3029::imageCount, "images"},
    {tr3029::firstImage, "image-1"},
    {tr3029::firstImage.InGroup(1, tr3029::firstImage.width), "image-2"},
    {tr3029::firstImage.InGroup(2, tr3029::firstImage.width), "image-3"},
    {tr3029::sender, "sender"},
    {tr3029::text, "text"},
};

// The table "hand-back-messages", likewise.
const FieldColumns handBackMessage{
    {tr3045::ownerNumber, "owner"},        {tr3045::userKey, "user"},  {tr3045::confirm, "confirm"},
    {tr3045::weekdays, "weekdays"},        {tr3045::from, "from"},     {tr3045::to, "to"},
    {tr3045::dailyLimit, "daily-limit"},   {tr3045::sender, "sender"}, {tr3045::handBackText, "hand-back-text"},
    {tr3045::receiveText, "receive-text"},
};

// Both transactions have their first fields in common.
TrRecord Settings(Exchange& exchange, const char* table, const FieldColumns& columns, int length) {
    // The mode and both names are read at the places of tr3029 even for a tr3045 request, so these
    // fields must stay at the same places in both layouts.
    const TrRow& request = exchange.request;
    const CString mode = request.Text(tr3029::mode), owner = request.Text(tr3029::ownerNumber);
    // An owner number that is filled in wins, and the user key is then not looked at.
    const bool isNamedByKey = owner.IsEmpty();  // somebody else's
    const char* const column = isNamedByKey ? "user" : "owner";
    const CString named = isNamedByKey ? request.Text(tr3029::userKey) : owner;
    Table& messages = exchange.company[table];
    if (mode == "2") Store(messages.FindOrAdd(column, named), columns, request);
    if (mode == "3") messages.Remove(column, named);
    // Every mode but "1" writes the company's file, even where "3" found nothing to remove.
    if (mode != "1") exchange.company.Save();
    const Entry* message = messages.Find(column, named);
    // Only reading can be refused for want of an entry. After mode "3" none is left, and the reply
    // goes out with just its mode.
    if (!message && mode == "1" && !WritesOtherForm("nothing")) return exchange.Refuse(404, "자동문자 설정이 없습니다.");
    TrRecord reply = exchange.Reply(length);
    if (message) Fill(reply, columns, *message);
    reply.Text(tr3029::mode, mode);
    return reply;
}

TrRecord AfterCallMessage(Exchange& exchange) {
    return Settings(exchange, "after-call-messages", afterCallMessage, tr3029::length);
}

TrRecord HandBackMessage(Exchange& exchange) {
    return Settings(exchange, "hand-back-messages", handBackMessage, tr3045::length);
}

}  // namespace

Answers AutomaticMessageAnswers() {
    // Either field can name the user, so both are listed as references to the users.
    const Names owner{{"users", tr3029::ownerNumber}, {"users", tr3029::userKey}};
    return {
        {3029, AfterCallMessage, {tr3029::mode, "1", "23", ForOwner}, owner},
        {3045, HandBackMessage, {tr3045::mode, "1", "23", ForUsers, ForOwner}, owner},
    };
}
