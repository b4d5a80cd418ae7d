#pragma once

#include "outside/operator/Exchange.h"

// Who may ask for something. All but the operator's staff ask of their own company alone.
enum Right {
    ForAnybody,  // also before a login
    ForUsers,
    ForOwner,  // of what each user has for himself: the request names him, or a further line of his program
    ForLampManagers,
    ForStatistics,
    ForAdministrators,  // of a company: the table "administrators"
    ForStaff,
};

// Many requests read or change something, by their mode. One that isn't named here is refused.
struct Access {
    Access(Right right) : toRead(right), toChange(right) {}
    Access(Field mode, std::string_view reading, std::string_view changing, Right right)
        : Access(mode, reading, changing, right, right) {}
    Access(Field mode, std::string_view reading, std::string_view changing, Right toRead, Right toChange)
        : mode(mode), reading(reading), changing(changing), toRead(toRead), toChange(toChange) {}

    // A change needs another right where this field has this text.
    Access But(Field field, const char* text, Right right) const {
        Access access = *this;
        access.exception = field, access.exceptionsText = text, access.toChangeException = right;
        return access;
    }

    Field mode{};
    std::string_view reading, changing;
    Right toRead, toChange;
    Field exception{};
    const char* exceptionsText = "";
    Right toChangeException = ForStaff;
};

// Where a request names a company, a user or another entry: the table, and the field of the record or of each of its rows.
struct Named {
    std::string table;
    Field field;
    RowBlock rows{};
    Field partner{};  // of a company: who may read, too
};
using Names = std::vector<Named>;

struct Answer {
    Answer(int code, TrRecord (*reply)(Exchange& exchange), Access access, Names names)
        : code(code), reply(reply), access(access), names(std::move(names)) {}

    int code;  // the transaction's
    TrRecord (*reply)(Exchange& exchange);
    Access access;
    Names names;
};
using Answers = std::vector<Answer>;
