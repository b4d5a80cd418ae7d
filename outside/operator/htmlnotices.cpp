/*
 * Keeps notices with an uploaded page, lists them and sends their pages, and keeps the address of
 * the banner. What describes a notice is a row of "html-notices"; its page is a file of its own,
 * found by the row's key. An upload comes in pieces that gather in a second file, which takes the
 * place of the page with the last piece. Page sends it out in pieces again.
 */
#include "outside/operator/answers.h"
#include "outside/operator/companyusers.h"
#include "outside/operator/registered.h"
#include "transactions/notices.h"

#include <algorithm>
#include <fstream>
#include <sstream>

namespace {

const FieldColumns uploaded{
    {tr9014::from, "from"}, {tr9014::to, "to"}, {tr9014::title, "title"}, {tr9014::link, "link"}, {tr9014::extension, "extension"},
};

// Added to the name of the page while pieces still arrive, so that PageOf goes on reading the
// former page, or finds none, until the upload is complete.
constexpr const char* unfinished = ".part";

// The pages that are uploaded stand beside the company's file.
std::filesystem::path PageFile(const Company& company, const CString& key) {
    return company.File().string() + "." + key.Text() + ".page";
}

std::string PageOf(const Company& company, const Entry& notice) {
    std::ifstream file(PageFile(company, RegisteredKey(notice)), std::ios::binary);
    // Without an uploaded file the column "page" of the row is the page.
    if (!file) return notice.Text("page").Text();
    std::ostringstream page;
    page << file.rdbuf();
    return page.str();
}

TrRecord HtmlNotices(Exchange& exchange) {
    const CString day = exchange.request.Text(tr9012::date), today = Now("%Y%m%d");
    if (!day.IsEmpty() && !IsOperatorsStaff(exchange.company, exchange.userId))
        return exchange.Refuse(403, "운영자만 날짜로 조회할 수 있습니다.");
    std::vector<const Entry*> notices = All(exchange.company["html-notices"]);
    std::erase_if(notices, [&](const Entry* notice) {
        // A search by day goes by the day of registration alone, so it also finds notices that
        // have expired or have no page yet.
        if (!day.IsEmpty()) return notice->Text("registered").Left(8) != day;
        // Both ends count: a notice from 20240301 to 20240301 is listed on that day. An empty "to"
        // sorts before today, so a notice without an end is not listed.
        const bool isPosted = !(today < notice->Text("from").Left(8)) && !(notice->Text("to").Left(8) < today);
        return !isPosted || PageOf(exchange.company, *notice).empty();
    });
    RowBlock rows = tr9012::reply::notices;
    rows.most = exchange.request.Number(tr9012::most);
    return exchange.List(rows.first, tr9012::next, rows, notices, [](TrWriter& row, const Entry& notice) {
        using namespace tr9012::notice;
        row.Text(key, RegisteredKey(notice));
        Fill(row, {{from, "from"}, {to, "to"}, {title, "title"}, {link, "link"}, {extension, "extension"}}, notice);
    });
}

TrRecord Page(Exchange& exchange) {
    const Entry* notice = FindRegistered(exchange.company["html-notices"], exchange.request.Text(tr9013::key));
    if (!notice) return exchange.RefuseMissing("공지를");
    const std::string page = PageOf(exchange.company, *notice);
    std::size_t position = 0;
    // The pieces before the last go to exchange.blocks, marked that more follows, and the last is
    // returned without the mark. The end is tested after a piece is made, so an empty page still
    // gets one reply, of length 0, and a page of exactly longestPiece bytes gets one, not two.
    while (true) {
        // Cuts by bytes, so a character of several bytes may be split between two pieces; they
        // must be joined before the text is decoded.
        const std::string_view piece = std::string_view(page).substr(position, tr9013::reply::longestPiece);
        const auto length = static_cast<int>(piece.size());
        TrRecord reply = exchange.Reply(tr9013::reply::piece + length);
        reply.Number(tr9013::reply::position, static_cast<double>(position)).Number(tr9013::reply::pieceLength, length);
        reply.Bytes({tr9013::reply::piece, length}, piece);
        position += piece.size();
        if (position == page.size()) return reply;
        exchange.blocks.push_back((reply.Text(trheader::more, "1"), reply));
    }
}

TrRecord DeletePage(Exchange& exchange, const CString& key) {
    RemoveRegistered(exchange.company["html-notices"], key);
    // An upload may have been broken off, so the unfinished file goes, too. Removing a file that
    // does not exist is no error.
    for (const char* part : {"", unfinished}) std::filesystem::remove(PageFile(exchange.company, key).string() + part);
    exchange.company.Save();
    TrRecord reply = exchange.Reply(tr9014::reply::length);
    return reply.Text(tr9014::key, key).Text(tr9014::reply::deleted, "3"), reply;
}

TrRecord KeepPage(Exchange& exchange) {
    const TrRow& request = exchange.request;
    Table& notices = exchange.company["html-notices"];
    CString key = request.Text(tr9014::key);
    if (!key.IsEmpty() && !FindRegistered(notices, key)) return exchange.RefuseMissing("공지를");
    if (request.Text(tr9014::operation) == "3") return DeletePage(exchange, key);

    // An empty key registers a new notice. The pieces that follow must therefore bring the key
    // from the first reply, or they would start further notices.
    Entry& notice = key.IsEmpty() ? Register(notices) : *FindRegistered(notices, key);
    key = RegisteredKey(notice);
    Store(notice, uploaded, request);
    const bool follows = request.Text(tr9014::isFollowUp) == "1";
    const std::filesystem::path page = PageFile(exchange.company, key), growing = page.string() + unfinished;
    // The first piece empties the file, which drops what a broken upload left; follow-ups are
    // added at the end, so they must arrive in order. A stated length beyond the field is cut to
    // its width. The stream is a temporary and closes with this statement, before the file is
    // renamed.
    std::ofstream(growing, std::ios::binary | (follows ? std::ios::app : std::ios::trunc))
        << request.Bytes({tr9014::piece.offset, std::min(request.Number(tr9014::pieceLength), tr9014::piece.width)});
    if (request.Text(tr9014::moreFollows) != "1") std::filesystem::rename(growing, page);
    exchange.company.Save();
    TrRecord reply = exchange.Reply(tr9014::reply::length);
    reply.Text(tr9014::key, key).Text(trheader::more, request.Text(tr9014::moreFollows));
    return reply.Text(tr9014::reply::position, request.Text(tr9014::sentBytes)), reply;
}

TrRecord BannerAddress(Exchange& exchange) {
    const TrRow& request = exchange.request;
    Table& banners = exchange.company["banner"];
    // Mode "2" saves before the address is read back below, so the reply shows what is now kept.
    if (request.Text(tr0003::mode) == "2") {
        banners.FindOrAdd("number", "1").Set("address", request.Text(tr0003::address));
        exchange.company.Save();
    }
    TrRecord reply = exchange.Reply(tr0003::length);
    if (const Entry* banner = banners.Find("number", "1")) reply.Text(tr0003::address, banner->Text("address"));
    return reply.Text(tr0003::mode, request.Text(tr0003::mode)), reply;
}

}  // namespace

Answers HtmlNoticeAnswers() {
    return {
        {3, BannerAddress, {tr0003::mode, "1", "2", ForUsers, ForStaff}, {}},
        {9012, HtmlNotices, ForUsers, {}},
        {9013, Page, ForUsers, {}},
        {9014, KeepPage, {tr9014::operation, "", "123", ForStaff}, {}},
    };
}
