/*
 * Chooses between two ways of writing keys, dates and the head of a reply. The environment
 * variable is read once at start-up, so setting it later changes nothing. InForm and DateInForm
 * ask WritesOtherForm themselves; ReturnInOtherForm does not, and changes whatever reply it is
 * given.
 */
#include "outside/operator/forms.h"

#include "common/formatting.h"
#include "common/keys.h"

#include <algorithm>
#include <cstdlib>

namespace {

const std::string wantedForms = [] {
    const char* const wanted = std::getenv("PELTA_OTHER_FORMS");
    return std::string(wanted ? wanted : "");
}();

// Ten digits or more that begin with four zeros: "00000000012" counts as a key, the telephone
// number "01012345678" does not.
bool IsLongKey(const std::string& column, const CString& text) {
    return text.GetLength() >= 10 && text.Left(4) == "0000" && IsDigitString(text) && column != "version";
}

bool IsDate(const std::string& column) {
    constexpr const char* dates[] = {"registered", "modified", "cancelled", "released", "opened",  "issued",
                                     "start",      "end",      "stop",      "paid",     "invoiced"};
    return std::ranges::find(dates, column) != std::end(dates);
}

}  // namespace

bool WritesOtherForm(const char* form) {
    // Looks for the name anywhere in the list, so "keys,ends" turns on both of these; an empty
    // list turns on nothing.
    return wantedForms == "1" || wantedForms.find(form) != std::string::npos;
}

CString InForm(const std::string& column, const CString& text) {
    // Does not depend on the setting: a date of which BareKey leaves nothing is kept as empty.
    if (IsDate(column) && BareKey(text).empty()) return "";
    return IsLongKey(column, text) && WritesOtherForm("keys") ? CString(BareKey(text)) : text;
}

CString DateInForm(const std::string& column, const CString& text, Field field) {
    return text.IsEmpty() && IsDate(column) && WritesOtherForm("dates") ? CString('0', field.width) : text;
}

// The window as a signed number of 32 bits; of the request number only the first byte, where it is no number.
void ReturnInOtherForm(TrRecord& reply, const TrRow& request) {
    constexpr int numbered[] = {2012, 3003, 9103, 9304};
    const auto window = static_cast<std::int32_t>(request.LongNumber(trheader::replyTo));
    reply.Text(trheader::replyTo, CString::Formatted("%012d", window)).Bytes(trheader::followUp, request.Bytes(trheader::followUp));
    if (std::ranges::find(numbered, request.Number(trheader::code)) == std::end(numbered))
        reply.Text(trheader::tag, CString(request.Bytes(trheader::tag).substr(0, 1)));
}
