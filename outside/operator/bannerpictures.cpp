#include "outside/operator/answers.h"
#include "transactions/notices.h"

#include <algorithm>
#include <fstream>

namespace {

// The pictures of the banner stand beside the company's file, one for each folder of the installation.
TrRecord PictureInPieces(Exchange& exchange) {
    using namespace tr0132;
    const TrRow& request = exchange.request;
    std::string name = request.Text(folder).Text();
    std::ranges::replace(name, '/', '-');
    const bool follows = request.Text(trheader::followUp) == "1";
    std::ofstream picture(exchange.company.File().string() + "." + name + ".gif",
                          std::ios::binary | (follows ? std::ios::app : std::ios::trunc));
    picture << request.Bytes({bytes.offset, std::min(request.Number(count), bytes.width)});
    if (!picture) return exchange.Refuse(500, "그림을 저장하지 못했습니다.");
    TrRecord reply = exchange.Reply(reply::length);
    reply.Text(trheader::more, request.Text(trheader::more)).Text(position, request.Text(position));
    return reply;
}

}  // namespace

Answers BannerPictureAnswers() {
    return {{132, PictureInPieces}};
}
