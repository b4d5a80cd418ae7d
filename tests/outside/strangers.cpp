/*
 * Marks what company 100 has written with a secret text, then lets a user of company 101 send each
 * request code in all its modes, with foreign keys in its fields. No answer may contain the
 * secret, and the company's entries must be the same afterwards. Codes, modes and key fields come
 * from AllAnswers, so a request added there is tested without a change here. A second test asks
 * with modes that don't exist.
 */
#include "outside/operator/companyusers.h"
#include "tests/support/Caller.h"

#include <gtest/gtest.h>

#include <set>

// Every request that the operator's server answers, asked by another company's user. It names that company's users and entries
// wherever it can, so a field that an answer reads, but its table doesn't mention, is found, too.

namespace {

constexpr const char *company = "00000000100", *strangersCompany = "00000000101", *stranger = "0222221001";
constexpr const char* secret = "비밀입니다";

// Of all companies alike
const std::set<std::string> everybodys{"rights",         "html-notices",    "notices",        "industries",
                                       "industry-codes", "banner",          "sales-branches", "sales-persons",
                                       "message-prices", "message-results", "versions",       "last-keys"};

// Turns each entry into one text, the table's name followed by " column=value" for whatever isn't
// empty. A multiset ignores the order of entries but still notices when one of two equal ones is
// gone. It compares values as they are written, not as they are read.
std::multiset<std::string> KeptOfCompany(const std::filesystem::path& file) {
    std::multiset<std::string> kept;
    Company all(file);
    for (const auto& [name, table] : all.Tables()) {
        if (everybodys.contains(name)) continue;
        for (const Entry* entry : OfCompany(all, name, company)) {
            std::string texts = name;
            for (const auto& [column, value] : entry->Values())
                if (!value.written.IsEmpty()) texts += " " + column + "=" + value.written.Text();
            kept.insert(texts);
        }
    }
    return kept;
}

// All that people have written there becomes secret; what the example hasn't got is added.
void KeepSecrets(Company& all) {
    for (const char* table : {"several-numbers", "web-link", "web-page-push", "recording", "recordings", "after-call-messages",
                              "hand-back-messages", "company-options", "refusal-line"}) {
        // The entry belongs to company 100 through its user 11. All the columns are set in each
        // table, so the secret is there whichever of them a request reads.
        Entry& kept = all[table].entries.emplace_back();
        kept.Set("key", "00000000001");
        kept.Set("user", "00000000011");
        for (const char* column : {"name", "url", "text", "receive-text", "folder"}) kept.Set(column, secret);
    }
    // Takes a text as written by people if it has a byte beyond ASCII, which is negative where
    // char is signed. Keys, numbers and dates stay as they are, so that entries can still be found
    // by them.
    const auto isWritten = [](const CString& text) {
        return std::ranges::any_of(std::string(text.Text()), [](char c) { return c < 0; });
    };
    for (auto& [name, table] : all.Tables())
        for (Entry& entry : table.entries) {
            if (everybodys.contains(name) || !SameText(OwnerOf(all, name, entry), company)) continue;
            // A copy, because Set changes the entry while the loop runs over its values.
            const auto values = entry.Values();
            for (const auto& [column, value] : values)
                if (isWritten(value.meant)) entry.Set(column, secret);
        }
}

// Full of one text, so that each field may be what that text names.
class FullRequest {
public:
    // Repeats the text and drops its first bytes, so that it begins at another place in the
    // fields. "00100001" with a shift of 3 gives "00001001" and so on. The extra bytes collected
    // for the shift keep the body filled to its end.
    FullRequest(int code, const std::string& text, std::size_t shift) : m_request(code, length, nullptr) {
        std::string bytes;
        while (bytes.size() < length + shift) bytes += text;
        m_request.Bytes({trheader::size, length}, std::string_view(bytes).substr(shift));
    }

    void Set(Field field, const CString& text) { m_request.Text(field, text); }
    // A field with a row length of 0 stands in the request itself. Otherwise its offset counts
    // from the start of its row, so the first row's position is added, and the row count is set to
    // 1 to have that row read.
    void Set(const Named& named, const CString& text) {
        if (named.rows.rowLength == 0) return Set(named.field, text);
        Set({named.rows.first + named.field.offset, named.field.width}, text);
        m_request.Number(named.rows.count, 1);
    }
    const TrRequest& Request() const { return m_request; }

private:
    static constexpr int length = 3000;
    TrRequest m_request;
};

// Gives a key of the stranger's own company or of the one he must not reach. Users and lines are
// named in two ways, told apart by width: up to 12 characters hold a key such as 00000000011,
// wider fields hold the number.
CString KeyOf(const Named& named, bool isOwn) {
    if (named.table == "company") return isOwn ? strangersCompany : company;
    if (named.table != "users" && named.table != "lines") return isOwn ? "" : "1";
    const bool isKey = named.field.width <= 12;
    return isOwn ? (isKey ? "00000000111" : stranger) : (isKey ? "00000000011" : Caller::firstUser);
}

// The first user, his company and its first entries, as wide as fields have them. Before each stands a number: of the rows that
// may begin there.
const std::string keys[] = {"00100000000011", "00100000000100",          "00100001",
                            "00100000000001", "00100000000000000000001", "0010215881001" + std::string(30, ' ')};

struct Strangers : testing::TestWithParam<int> {
    Strangers() {
        server.Change([](Company& all) {
            all["users"].Find("id", stranger)->Set("manages-lamps", "1");  // nothing but the company is in his way
            // These tables let one company see another's lines. With them the stranger could
            // rightly learn something, and the test would fail.
            for (const char* table : {"shared-lines", "partners"}) all[table].entries.clear();
            all["members"].entries.front().Set("department", "1");
            KeepSecrets(all);
            // Tables are cut to four entries at most. The minimum matters, since resize would fill
            // up shorter ones with empty entries.
            for (auto& [name, table] : all.Tables())
                if (name != "users") table.entries.resize(std::min<std::size_t>(table.entries.size(), 4));  // it is quicker
        });
    }
    // Static because the codes are needed when the tests are registered, before there is a
    // fixture.
    static std::vector<int> AllCodes() {
        std::vector<int> codes;
        for (const auto& [code, answer] : AllAnswers()) codes.push_back(code);
        return codes;
    }

    OperatorServer server;
};

}  // namespace

TEST_P(Strangers, LearnAndChangeNothing) {
    const AnswersByCode answers = AllAnswers();
    const Answer& answer = answers.at(GetParam());
    const Access& access = answer.access;
    // One letter for each mode, whether it reads or changes. A request without a mode field gets
    // one round, with a blank that stands for no mode.
    const std::string modes = access.mode.width > 0 ? std::string(access.reading) + std::string(access.changing) : " ";
    const auto before = KeptOfCompany(server.CompanyFile());
    Caller caller(server, stranger);
    for (const char mode : modes) {
        // Asks once and looks for the secret in the answer. The field that foreign points to gets
        // the other company's key, the rest get the stranger's own; with nullptr all get his own.
        // Fields are told apart by address, so callers must pass an element of answer.names
        // itself.
        const auto ask = [&](const std::string& text, std::size_t shift, const Named* foreign) {
            FullRequest request(answer.code, text, shift);
            if (mode != ' ') request.Set(access.mode, CString(std::string(1, mode)));
            for (const Named& named : answer.names) request.Set(named, KeyOf(named, &named != foreign));
            const TrReply reply = caller.Ask(request.Request());
            // Takes the length from the record's header, so a zero byte within doesn't end the
            // search.
            const std::string_view told(reply.Record(), static_cast<std::size_t>(TrRow(reply.Record()).Number(trheader::length)));
            EXPECT_EQ(told.find(secret), told.npos) << "mode " << mode;
        };
        // One foreign key at a time: if two were wrong, refusing the first would hide that the
        // second isn't checked.
        for (const Named& named : answer.names) ask(" ", 0, &named);
        for (const std::string& key : keys)
            for (std::size_t shift = 0; shift < key.size(); ++shift) ask(key, shift, nullptr);
        // Compared once for each mode, against the state at the very start. A change made in one
        // mode therefore shows up in the modes after it, too.
        EXPECT_EQ(KeptOfCompany(server.CompanyFile()), before) << "mode " << mode;
    }
}

TEST(Requests, AreRefusedWithAnUnknownMode) {
    OperatorServer server;
    Caller staff(server, "0215770001");
    for (const auto& [code, answer] : AllAnswers()) {
        if (answer.access.mode.width == 0) continue;
        // No request may have "9" or "X" as a mode, or this test has to choose others.
        for (const char* mode : {"", "9", "X"}) {
            FullRequest request(code, " ", 0);
            request.Set(answer.access.mode, mode);
            EXPECT_EQ(staff.Ask(request.Request()).Result(), 403) << code << ", mode " << mode;
        }
    }
}

// Makes one test for each code. The number in a test's name is the position in the list, not the
// code.
INSTANTIATE_TEST_SUITE_P(, Strangers, testing::ValuesIn(Strangers::AllCodes()));
