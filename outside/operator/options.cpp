#include "transactions/options.h"

#include "outside/operator/answers.h"

namespace {

const FieldColumns basicOptions{
    {tr2007::firstScreen, "first-screen"},
    {tr2007::receptionPopupPosition, "popup-position"},
    {tr2007::cidPopup, "popup-lines"},
    {tr2007::cidOrderView, "show-to-others"},
    {tr2007::receptionDelayTime, "popup-seconds"},
    {tr2007::animationBanner, "banner"},
    {tr2007::receptionSize, "popup-size"},
    {tr2007::clientAutoPopup, "card-opens"},
    {tr2007::letterPopupPosition, "message-position"},
    {tr2007::letterDelayTime, "message-seconds"},
    {tr2007::openNewScreen, "card-window"},
    {tr2007::customerTab, "card-tab"},
    {tr2007::messageWindow, "message-window"},
};

TrRecord BasicOptions(Exchange& exchange) {
    const TrRow& request = exchange.request;
    const Entry* user = exchange.company["users"].Find("id", request.Text(tr2007::userId));
    if (!user) return exchange.RefuseMissing("사용자를");
    Table& options = exchange.company["options"];
    if (request.Text(tr2007::mode) == "2") {
        Store(options.FindOrAdd("user", user->Text("key")), basicOptions, request);
        exchange.company.Save();
    }
    TrRecord reply = exchange.Reply(tr2007::length);
    reply.Text(tr2007::mode, request.Text(tr2007::mode));
    if (const Entry* kept = options.Find("user", user->Text("key"))) Fill(reply, basicOptions, *kept);
    return reply;
}

}  // namespace

Answers OptionAnswers() {
    return {
        {2007, BasicOptions, {tr2007::mode, "1", "2", ForOwner}, {{"users", tr2007::userId}}},
    };
}
