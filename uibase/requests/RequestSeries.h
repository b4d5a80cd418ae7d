#pragma once

#include "uibase/requests/PendingReply.h"

#include <deque>

// Changes that a window sends one after the other, each when the one before has a good answer. A refusal ends them.
//     void OnSaved(const TrReply& reply) {
//         if (m_saving.Finishes(reply)) m_window.Tell("저장되었습니다.");
//     }
class RequestSeries {
public:
    explicit RequestSeries(CESBaseDlgEx& window) : m_question(window) {}

    bool Ask(std::deque<TrRequest> requests, const CString& userId = "");  // false: the first one couldn't be sent
    bool IsWaiting() const { return m_question.IsWaiting(); }
    TrRow Asked() const { return m_question.Asked(); }  // the last one
    bool Awaits(const TrReply& reply) const { return m_question.Awaits(reply); }

    bool Finishes(const TrReply& reply);                                      // a good answer to the last one
    bool Accepts(const TrReply& reply) { return m_question.Accepts(reply); }  // for who reads each answer, and then calls GoesOn
    void End() { m_question.End(); }
    void Add(const TrRequest& request) { m_requests.push_back(request); }
    bool GoesOn();

private:
    bool SendNext();

    std::deque<TrRequest> m_requests;
    CString m_userId;
    PendingReply m_question;
};

// As many requests as a long list takes. A head that says "0" to more has all but the last say "1".
std::deque<TrRequest> InBlocks(const TrRequest& head, const RowBlock& rows, int count,
                               const std::function<void(TrWriter row, int index)>& fill);
// The same; all but the last say with which row the next one begins, where the record has a field for it.
std::deque<TrRequest> InSeveralRequests(const TrRequest& head, const RowBlock& rows, Field nextRow, int count,
                                        const std::function<void(TrWriter row, int index)>& fill);
