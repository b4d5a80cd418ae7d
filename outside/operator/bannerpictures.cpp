/*
 * Stores an uploaded banner picture, which comes in pieces, one request after another. The first
 * piece starts the file afresh and the following ones are appended, so they must arrive in order.
 */
#include "outside/operator/bannerpictures.h"

#include "outside/operator/answers.h"
#include "transactions/notices.h"

#include <algorithm>
#include <fstream>

namespace {

TrRecord PictureInPieces(Exchange& exchange) {
    using namespace tr0132;
    const TrRow& request = exchange.request;
    const bool follows = request.Text(trheader::followUp) == "1";
    std::ofstream picture(BannerPicture(exchange.company, request.Text(folder).Text()),
                          std::ios::binary | (follows ? std::ios::app : std::ios::trunc));
    // The last piece may fill just part of the field; the smaller of count and width keeps the
    // padding out of the picture.
    picture << request.Bytes({bytes.offset, std::min(request.Number(count), bytes.width)});
    if (!picture) return exchange.Refuse(500, "그림을 저장하지 못했습니다.");
    TrRecord reply = exchange.Reply(reply::length);
    reply.Text(trheader::more, request.Text(trheader::more)).Text(position, request.Text(position));
    return reply;
}

}  // namespace

std::filesystem::path BannerPicture(const Company& company, std::string folder) {
    // A folder such as "a/b" becomes "a-b", so that the picture is a file beside the company's and
    // not in a directory below.
    std::ranges::replace(folder, '/', '-');
    return company.File().string() + "." + folder + ".gif";
}

Answers BannerPictureAnswers() {
    return {
        {132, PictureInPieces, ForStaff, {}},
    };
}
