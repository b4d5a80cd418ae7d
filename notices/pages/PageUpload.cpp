/*
 * Sends a notice and its page as a chain of requests, each sent from the answer to the one before.
 * The callbacks share one Upload, which lives as long as one of them holds it. Progress goes back
 * to 0, 0 on success and failure alike, but whenDone runs only on success.
 */
#include "notices/pages/PageUpload.h"

#include "transactions/notices.h"

#include <algorithm>

void PageUpload::Begin(const TrRequest& notice, const NoticePage& page, std::function<void()> whenDone) {
    SendPiece(std::make_shared<const Upload>(Upload{notice, page, std::move(whenDone)}), notice, 0);
}

void PageUpload::Delete(const TrRequest& notice, std::function<void()> whenDone) {
    m_saving.Send({notice}, [whenDone = std::move(whenDone)](SaveEnd end, const SavedRequests&) {
        if (end == SaveEnd::Done) whenDone();
    });
}

void PageUpload::SendPiece(const std::shared_ptr<const Upload>& upload, TrRequest notice, int position) {
    const int size = static_cast<int>(upload->page.content.size());
    // The position must lie within 0 and size, since substr throws beyond the end. An empty page
    // still sends one piece, of length 0.
    const std::string_view piece =
        std::string_view(upload->page.content).substr(static_cast<std::size_t>(position), tr9014::piece.width);
    const int sent = position + static_cast<int>(piece.size());
    notice.Text(tr9014::moreFollows, sent < size ? "1" : "0").Text(tr9014::extension, upload->page.extension);
    notice.Number(tr9014::sentBytes, sent).Number(tr9014::pieceLength, static_cast<double>(piece.size()));
    notice.Bytes(tr9014::piece, piece);
    m_saving.Send({notice}, [=, this](SaveEnd end, const SavedRequests& saved) {
        if (end != SaveEnd::Done) return m_progress(0, 0);
        const TrReply& reply = saved.front().answer;
        if (reply.Text(trheader::more) != "1") {
            m_progress(0, 0);
            return upload->whenDone();
        }
        m_progress(sent, size);
        // Each follow-up starts from the notice as first given and carries the key from the reply.
        // The server names the next position, and the clamp keeps it usable for substr.
        TrRequest next = upload->notice;
        next.Text(tr9014::isFollowUp, "1").Text(tr9014::operation, "1").Text(tr9014::key, reply.Text(tr9014::key));
        SendPiece(upload, next, std::clamp(reply.Number(tr9014::reply::position), 0, size));
    });
}
