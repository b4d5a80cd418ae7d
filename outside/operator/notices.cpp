#include "transactions/notices.h"

#include "outside/operator/answers.h"

#include <fstream>

namespace {

const FieldColumns htmlNotice{
    {tr9014::from, "from"}, {tr9014::to, "to"}, {tr9014::title, "title"}, {tr9014::link, "link"}, {tr9014::extension, "extension"},
};

// The pages stand beside the company's file.
std::filesystem::path PageFile(const Company& company, const CString& key) {
    return company.File().string() + "." + key.Text() + ".page";
}

TrRecord HtmlNotice(Exchange& exchange) {
    const TrRow& request = exchange.request;
    Table& notices = exchange.company["html-notices"];
    CString date = request.Text(tr9014::date), sequence = request.Text(tr9014::sequence);
    const bool registers = date.IsEmpty();
    if (registers) {
        date = Now("%Y%m%d");
        sequence = CString::Formatted("%05d", notices.NextNumber("sequence"));
    }
    const CString key = date + sequence;
    if (!registers && !notices.Find("key", key)) return exchange.Refuse(404, "없는 공지입니다.");

    TrRecord reply = exchange.Reply(tr9014::reply::length);
    reply.Text(tr9014::date, date).Text(tr9014::sequence, sequence);
    if (request.Text(tr9014::operation) == "3") {
        notices.Remove("key", key);
        std::filesystem::remove(PageFile(exchange.company, key));
        exchange.company.Save();
        reply.Text(tr9014::reply::deleted, "3");
        return reply;
    }

    Entry& notice = notices.FindOrAdd("key", key);
    notice.Set("sequence", sequence);
    Store(notice, htmlNotice, request);
    const bool follows = request.Text(tr9014::isFollowUp) == "1";
    std::ofstream page(PageFile(exchange.company, key), std::ios::binary | (follows ? std::ios::app : std::ios::trunc));
    page << request.Bytes({tr9014::piece.offset, std::min(request.Number(tr9014::pieceLength), tr9014::piece.width)});
    exchange.company.Save();
    reply.Text(trheader::more, request.Text(tr9014::moreFollows)).Text(tr9014::reply::position, request.Text(tr9014::sentBytes));
    return reply;
}

TrRecord BannerAddress(Exchange& exchange) {
    const TrRow& request = exchange.request;
    Table& banners = exchange.company["banner"];
    if (request.Text(tr0003::mode) == "2") {
        banners.FindOrAdd("number", "1").Set("address", request.Text(tr0003::address));
        exchange.company.Save();
    }
    TrRecord reply = exchange.Reply(tr0003::length);
    if (const Entry* banner = banners.Find("number", "1")) reply.Text(tr0003::address, banner->Text("address"));
    return reply.Text(tr0003::mode, request.Text(tr0003::mode)), reply;
}

}  // namespace

Answers NoticeAnswers() {
    return {{3, BannerAddress}, {9014, HtmlNotice}};
}
