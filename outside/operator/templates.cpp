#include "outside/operator/answers.h"
#include "transactions/messages.h"

namespace {

const FieldColumns listedTemplate{
    {tr3003::row::key, "key"},
    {tr3003::row::kind, "kind"},
    {tr3003::row::title, "title"},
    {tr3003::row::text, "text"},
    {tr3003::row::imageCount, "images"},
    {tr3003::row::firstImage, "image-1"},
    {tr3003::row::firstImage.InGroup(1, tr3003::row::firstImage.width), "image-2"},
    {tr3003::row::firstImage.InGroup(2, tr3003::row::firstImage.width), "image-3"},
};
const FieldColumns savedTemplate{
    {tr3004::userId, "user"},
    {tr3004::kind, "kind"},
    {tr3004::title, "title"},
    {tr3004::text, "text"},
    {tr3004::imageCount, "images"},
    {tr3004::firstImage, "image-1"},
    {tr3004::firstImage.InGroup(1, tr3004::firstImage.width), "image-2"},
    {tr3004::firstImage.InGroup(2, tr3004::firstImage.width), "image-3"},
};

TrRecord Templates(Exchange& exchange) {
    const TrRow& request = exchange.request;
    std::vector<const Entry*> templates = Matching(exchange.company["templates"], "user", request.Text(tr3003::userId));
    std::erase_if(templates, [&](const Entry* each) { return each->Text("title").Find(request.Text(tr3003::title)) < 0; });

    TrRecord reply = exchange.Reply(tr3003::templates.first);
    reply.Number(tr3003::templates.count, 0);
    auto position = static_cast<std::size_t>(std::max(0, request.Number({tr3003::nextKey.offset, 9})));
    for (; position < templates.size() && reply.HasRoom(tr3003::templates); ++position) {
        TrWriter row = reply.AddRow(tr3003::templates);
        Fill(row, listedTemplate, *templates[position]);
    }
    if (position < templates.size())
        reply.Text(trheader::more, "1").Text(tr3003::replysNextKey, CString::Formatted("%09d", static_cast<int>(position)));
    return reply;
}

TrRecord ChangeTemplate(Exchange& exchange) {
    const TrRow& request = exchange.request;
    const CString action = request.Text(tr3004::action);
    Table& templates = exchange.company["templates"];
    CString key = request.Text(tr3004::key);
    if (action == "1") key = CString::Formatted("%011d", templates.NextNumber("key"));
    const Entry* const kept = templates.Find("key", key);
    if (action != "1" && !(kept && SameText(kept->Text("user"), request.Text(tr3004::userId))))
        return exchange.RefuseMissing("템플릿을");
    if (action == "3")
        templates.Remove("key", key);
    else
        Store(templates.FindOrAdd("key", key), savedTemplate, request);
    exchange.company.Save();
    TrRecord reply = exchange.Reply(tr3004::reply::length);
    return reply.Text(tr3004::reply::key, key), reply;
}

}  // namespace

Answers TemplateAnswers() {
    return {
        {3003, Templates, ForOwner, {{"users", tr3003::userId}}},
        {3004, ChangeTemplate, {tr3004::action, "", "123", ForOwner}, {{"users", tr3004::userId}, {"templates", tr3004::key}}},
    };
}
