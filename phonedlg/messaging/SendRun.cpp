/*
 * Sends one message to many recipients in batches, one request after another, and collects a
 * result for each recipient. Start sorts out missing and repeated numbers, CompleteNext looks up
 * customers whose data is lacking, and GoOn then alternates with OnReply until Finish tells the
 * listener. m_places holds the indexes of those to be sent to, the same for recipients and
 * results; m_done and m_asked bound the batch under way within it. A reply that comes after the
 * end goes to OnLateReply, so the state of the last batch must outlive Finish.
 */
#include "phonedlg/messaging/SendRun.h"

#include "common/formatting.h"
#include "phonedlg/messaging/placeholders.h"
#include "store/options/keeping.h"
#include "store/options/messages.h"
#include "transactions/customers.h"
#include "transactions/messages.h"

#include <algorithm>
#include <cstdlib>
#include <utility>

namespace {

constexpr int senderNotRegistered = 8999;

bool NamesDetails(const CString& text) {
    const auto isNamed = [&](const Placeholder& placeholder) { return text.Find(placeholder.word) >= 0; };
    return std::ranges::any_of(Placeholders().subspan(1), isNamed);  // the first one is the name
}

// The position sent is the recipient's index in the whole message, not in the batch; TakeResults
// finds his result by it.
void WriteRecipient(TrWriter row, const MessageRecipient& recipient, std::size_t place) {
    row.Text(tr3023::recipient::name, recipient.GivenName()).Text(tr3023::recipient::number, PlainNumber(recipient.number));
    row.Text(tr3023::recipient::customerKey, recipient.customerKey.IsEmpty() ? "0" : recipient.customerKey);
    row.Number(tr3023::recipient::position, static_cast<double>(place));
    for (std::size_t i = 0; i < recipient.details.size(); ++i) row.Text(tr3023::recipient::details[i], recipient.details[i]);
}

}  // namespace

// False means that a run is still going on, and the new message and its listener are dropped
// untouched. If nobody has a usable number, the listener is called before Start returns.
bool SendRun::Start(OutgoingMessage message, Listener listener, Progress progress) {
    if (IsRunning()) return false;
    m_message = std::move(message);
    m_listener = std::move(listener);
    m_progress = std::move(progress);
    m_outcome = {};
    m_leftOut.clear();
    m_complete = m_done = m_asked = 0;
    m_isOnItsWay = m_isStopped = false;
    m_question.Forget();
    m_lookup.emplace(m_longestWait);
    m_deliveries.Renew(m_message);
    SortOut();
    m_places.empty() ? Finish(SendOutcome::Complete) : CompleteNext();
    return true;
}

// Everybody gets a result, but only first occurrences of a number get a place: for the numbers A,
// none, A, B there are four results and m_places is 0, 3.
void SendRun::SortOut() {
    m_places.clear();
    std::set<CString> numbers;
    for (const MessageRecipient& recipient : m_message.recipients) {
        RecipientResult& result = m_outcome.results.emplace_back(RecipientResult{recipient});
        const CString number = PlainNumber(recipient.number);
        if (number.IsEmpty())
            result.state = RecipientResult::NoNumber;
        else if (!numbers.insert(number).second)
            result.state = RecipientResult::Repeated;
        else
            m_places.push_back(m_outcome.results.size() - 1);
    }
}

// A recipient without a customer key counts as complete, since there is nothing to look up. For a
// customer, details matter only if the text names one; a single filled detail is taken to mean
// that they were looked up already.
bool SendRun::IsComplete(const MessageRecipient& recipient) const {
    const bool hasDetails = recipient.details != decltype(recipient.details)();
    return std::atoi(recipient.customerKey) == 0 || (!recipient.name.IsEmpty() && (hasDetails || !NamesDetails(m_message.text)));
}

// A known customer is looked up if his name is missing, or what the text says of him.
void SendRun::CompleteNext() {
    if (m_isStopped) return Finish(SendOutcome::Stopped);
    while (m_complete < m_places.size() && IsComplete(m_message.recipients[m_places[m_complete]])) ++m_complete;
    if (m_complete == m_places.size()) return GoOn();
    TrRequest request(2012, tr2012::length, m_lookup->m_hWnd);
    request.Text(tr2012::modeNumber, "001")
        .Text(tr2012::mode, "1")
        .Text(tr2012::customerKey, m_message.recipients[m_places[m_complete]].customerKey);
    request.Text(tr2012::companyId, m_user.companyId.Text());
    m_lookup->Ask(request, m_user.userId.Text(), [this](const TrReply* reply) {
        // No answer ends the run before anything was sent, so those with a place stay NotSent.
        if (!reply) return Finish(SendOutcome::NoAnswer, "서버 응답이 없습니다");
        TakeDetails(*reply);
        // Counts on after a failed lookup too, or the same customer would be asked for without
        // end. It must follow TakeDetails, which finds the recipient through m_complete.
        ++m_complete;
        CompleteNext();
    });
}

void SendRun::TakeDetails(const TrReply& customer) {
    if (customer.Failed()) return;  // deleted meanwhile
    MessageRecipient& recipient = m_message.recipients[m_places[m_complete]];
    if (recipient.name.IsEmpty()) recipient.name = customer.Text(tr2012::name);
    // This order has to match the placeholders after the name. These four fill details 0 to 3 and
    // the customer's own values follow from 4, so with nine details at most five of those fit.
    const Field known[] = {tr2012::email, tr2012::companyName, tr2012::department, tr2012::title};
    std::size_t detail = 0;
    for (const Field field : known) recipient.details[detail++] = customer.Text(field);
    for (int value = 0; value < tr2012::ownValues; ++value)
        recipient.details[detail++] = customer.Text(tr2012::firstOwnValue.InGroup(value, tr2012::firstOwnValue.width));
    // The result holds its own copy of the recipient, which would otherwise lack the name and
    // details just found.
    m_outcome.results[m_places[m_complete]].recipient = recipient;
}

TrRequest SendRun::Request() const {
    const MessageKind kind = KindOf(m_message.text, !m_message.pictures.empty());
    TrRequest request(3023, tr3023::length, m_question.m_hWnd);
    request.Text(tr3023::userKey, m_user.userKey.Text()).Text(tr3023::companyId, m_user.companyId.Text());
    request.Number(tr3023::kind, static_cast<int>(kind)).Text(tr3023::sender, PlainNumber(m_message.sender));
    request.Text(tr3023::when, m_message.reservedTime.IsEmpty() ? "N" : "Y").Text(tr3023::reservedTime, m_message.reservedTime);
    request.Number(tr3023::textLength, m_message.text.GetLength()).Text(tr3023::text, m_message.text);
    if (m_message.isAutomatic) request.Text(tr3023::automatic, "1");
    if (kind == MessageKind::Mms) WritePictures(request, tr3023::imageCount, tr3023::firstImage, m_message.pictures);
    return request;
}

// Looks only at those behind m_done, so places already answered keep their index. With places 0,
// 1, 3, 4, 5, two of them done and 4 left out, 0, 1, 3, 5 remain. The partition is a stable one to
// keep the order of sending.
void SendRun::TakeOutRemoved() {
    const auto isRemoved = [this](std::size_t place) {
        return m_leftOut.contains(PlainNumber(m_message.recipients[place].number));
    };
    const auto waiting = m_places.begin() + static_cast<std::ptrdiff_t>(m_done);
    const auto removed = std::stable_partition(waiting, m_places.end(), std::not_fn(isRemoved));
    for (auto place = removed; place != m_places.end(); ++place) m_outcome.results[*place].state = RecipientResult::LeftOut;
    m_places.erase(removed, m_places.end());
}

void SendRun::GoOn() {
    TakeOutRemoved();
    // Asked before m_isStopped: a run that is stopped during its last batch has still reached
    // everybody and ends as Complete.
    if (m_done == m_places.size()) return Finish(SendOutcome::Complete);
    m_isStopped ? Finish(SendOutcome::Stopped) : SendBatch();
}

void SendRun::SendBatch() {
    // If a request took 100 recipients, 250 places would go out as 0 to 99, 100 to 199 and 200 to
    // 249, and only the last request would say that no more batches follow.
    m_asked = std::min(m_places.size(), m_done + static_cast<std::size_t>(tr3023::recipients.most));
    TrRequest request = Request();
    request.Text(tr3023::moreBatches, m_asked < m_places.size() ? "1" : "0");
    for (std::size_t i = m_done; i < m_asked; ++i)
        WriteRecipient(request.AddRow(tr3023::recipients), m_message.recipients[m_places[i]], m_places[i]);
    if (m_progress) m_progress(static_cast<int>(m_asked), static_cast<int>(m_places.size()));
    m_isOnItsWay = m_question.Change(request, m_user.userId.Text(), [this](const TrReply* reply) { OnReply(reply); });
}

// Tells apart a late reply, a refusal, a request that never left, a missing answer and a proper
// one. After a refusal, or if the request never left, the batch stays NotSent and may be tried
// again.
void SendRun::OnReply(const TrReply* reply) {
    if (!IsRunning() && !reply) return;  // the connection is lost as well: who had no answer stays uncertain
    if (!IsRunning()) return OnLateReply(*reply);
    if (reply && reply->Failed())
        return Finish(reply->Result() == senderNotRegistered ? SendOutcome::SenderNotRegistered : SendOutcome::Refused,
                      reply->ErrorText());

    if (!m_isOnItsWay)
        return Finish(SendOutcome::NoAnswer, "서버와 연결이 끊겨 처리하지 못했습니다.\n다시 연결되면 한 번 더 시도해 주세요.");
    // Set for the whole batch before the results are read, so a recipient whom the reply passes
    // over stays Unanswered. He may have got the message and isn't offered for another try.
    for (const std::size_t place : Asked()) m_outcome.results[place].state = RecipientResult::Unanswered;
    if (!reply) return Finish(SendOutcome::NoAnswer, "서버 응답이 없습니다");
    TakeResults(*reply);
    m_done = m_asked;
    GoOn();
}

// The server names the recipients by their positions; only those of the last request are believed.
void SendRun::TakeResults(const TrReply& reply) {
    const Field points[] = {tr3023::reply::smsPoints, tr3023::reply::lmsPoints, tr3023::reply::mmsPoints};
    // Added up, because each batch's reply brings its own points.
    for (std::size_t i = 0; i < std::size(points); ++i) m_outcome.points[i] += reply.LongNumber(points[i]);
    for (const TrRow& row : reply.Rows(tr3023::reply::results)) {
        const auto place = static_cast<std::size_t>(row.Number(tr3023::result::position));
        // A position outside the batch is skipped before it is used as an index, so it can neither
        // change an earlier result nor reach beyond the list.
        if (std::ranges::find(Asked(), place) == Asked().end()) continue;
        RecipientResult& result = m_outcome.results[place];
        result.state = RecipientResult::Answered;
        result.code = row.Text(tr3023::result::code);
        // A kind outside the range is moved to its nearest end: 0 becomes 1 and 7 becomes 3.
        result.kind = static_cast<MessageKind>(std::clamp(row.Number(tr3023::result::kind), 1, 3));
    }
}

void SendRun::Finish(SendOutcome::End end, const CString& error) {
    m_outcome.end = end;
    m_outcome.error = error;
    if (end == SendOutcome::Complete && !m_message.isAutomatic) KeepSender();
    m_deliveries.Keep(m_message, m_outcome);
    // The outcome and the listener are copied out before the call, because a Start from within it
    // resets both members. The listener is also kept in m_lateListener, where OnLateReply finds
    // it.
    const SendOutcome outcome = m_outcome;
    const Listener listener = m_lateListener = std::exchange(m_listener, nullptr);
    listener(outcome);  // it may start the next message, or end this run
}

// The points are cleared first, so the late outcome carries those of this reply alone and not what
// the listener was told before. The batch goes back to NotSent and is then overwritten by the
// results; after a refusal it stays so. Only this batch's recipients are handed on, and end keeps
// its default, so a refusal shows in the error text.
void SendRun::OnLateReply(const TrReply& reply) {
    m_outcome.points = {};
    for (const std::size_t place : Asked()) m_outcome.results[place].state = RecipientResult::NotSent;
    if (!reply.Failed()) TakeResults(reply);
    SendOutcome late{.error = reply.Failed() ? reply.ErrorText() : CString(), .points = m_outcome.points, .isLate = true};
    for (const std::size_t place : Asked()) late.results.push_back(m_outcome.results[place]);
    m_deliveries.Keep(m_message, late);
    const Listener listener = m_lateListener;
    listener(late);
}

// Reached only after a complete run that wasn't automatic, so a number from a refused or
// broken-off run doesn't replace the one remembered for this user.
void SendRun::KeepSender() const {
    const CString id = m_user.userId.Text();
    SetMsgLastSendNo(id, PlainNumber(m_message.sender));
    WriteUserEnvInfo(id);
}
