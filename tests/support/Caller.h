/*
 * Talks to the operator's server over a bare record connection, for tests that need no dialogs.
 * The socket's callback splits what arrives into records and queues them under a mutex; Ask and
 * Next take them out again through Take, which blocks until a fitting one is there. Records that
 * do not fit stay queued for a later call.
 */
#pragma once

#include "serverlink/RecordSocket.h"
#include "tests/support/logins.h"
#include "tests/support/OperatorServer.h"
#include "tests/support/ScriptedServer.h"
#include "transactions/TrReply.h"
#include "transactions/TrRequest.h"
#include "transactions/update.h"

#include <gtest/gtest.h>

#include <condition_variable>
#include <deque>

// A user's connection without windows. It logs in, unless it is a stranger's.
class Caller {
public:
    static constexpr const char* firstUser = "0215881001";

    enum class Begins { LoggedIn, AsStranger };

    explicit Caller(OperatorServer& server, const char* user = firstUser, Begins begins = Begins::LoggedIn) : m_user(user) {
        EXPECT_TRUE(m_socket.Connect("127.0.0.1", server.Port()));
        // A stranger sends nothing here, as the comparison comes first; otherwise the login must
        // succeed.
        const bool isRefused = begins == Begins::LoggedIn && Ask(LoginRequest(user)).Failed();
        EXPECT_FALSE(isRefused);
    }

    // The answer is recognised by its transaction code alone, so the oldest queued record with
    // that code is taken.
    TrReply Ask(TrRequest request) {
        request.Text(trheader::userId, m_user);
        m_socket.Send(request.Record(), request.Length());
        const int code = request.Row().Number(trheader::code);
        return Take([code](const std::string& record) { return TrRow(record).Number(trheader::code) == code; });
    }
    // What the server has told unasked
    TrReply Next() {
        return Take([](const std::string&) { return true; });
    }

private:
    TrReply Take(const std::function<bool(const std::string& record)>& isIt) {
        std::unique_lock lock(m_mutex);
        auto found = m_records.end();
        // The search starts anew on each wake-up, since adding to the deque invalidates iterators.
        // There is no time limit.
        m_changed.wait(lock, [&] { return (found = std::ranges::find_if(m_records, isIt)) != m_records.end(); });
        const TrReply reply = TrReply(found->data(), updateAlsoGood);
        const TrReply kept = reply;
        // Erased only now, because the reply was built from this record's bytes.
        m_records.erase(found);
        return kept;
    }

    const char* m_user;
    std::mutex m_mutex;
    std::condition_variable m_changed;
    std::deque<std::string> m_records;
    // Declared last, so that the queue, mutex and condition its callback uses are built before it
    // and outlive it.
    RecordSocket m_socket{[this](std::string records) {
                              std::lock_guard lock(m_mutex);
                              std::ranges::move(SplitRecords(records), std::back_inserter(m_records));
                              m_changed.notify_all();
                          },
                          [] {}};
};
