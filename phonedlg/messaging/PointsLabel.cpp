/*
 * Asks the server for the company's points and writes them, with thousands separated, into a label
 * when the answer comes.
 */
#include "phonedlg/messaging/PointsLabel.h"

#include "common/formatting.h"
#include "transactions/messages.h"
#include "uibase/dialog/CESBaseDlgEx.h"

void PointsLabel::Refresh() {
    TrRequest request(3018, tr3018::length, m_question.m_hWnd);
    request.Text(tr3018::userKey, m_user.userKey.Text()).Text(tr3018::companyId, m_user.companyId.Text());
    m_question.Ask(request, m_user.userId.Text(), [this](const TrReply* reply) {
        // Without a usable answer the label keeps what it showed before.
        if (!reply || reply->Failed()) return;
        const CString points = std::to_string(reply->LongNumber(tr3018::reply::points)).c_str();
        m_window.PutText(m_item, FormatThousands(points, tr3018::reply::points.width) + " Point");
    });
}
