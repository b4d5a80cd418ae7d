/*
 * Builds the addresses and scripts for the site's pages, tells which page an address stands for,
 * and takes apart what the list script answers. It loads and runs nothing itself. The addresses
 * begin with the base from the site settings. TakeList has to come before Download, because it
 * keeps the prefix and proxy that a download address carries.
 */
#include "recordings/site/SitePages.h"

#include "common/formatting.h"
#include "common/sitesettings.h"
#include "platform/text/codepage.h"
#include "web/WebAddress.h"

#include <cctype>

namespace {

constexpr const char *listPage = "backoffice/popup_record_list.html", *pageAfterLogin = "backoffice/main.su.html";

// Pads to four digits: "12" becomes "0012". Text that doesn't begin with a number gives "0000".
CString Naesun(const CString& extension) {
    return CString::Formatted("%04d", std::atoi(extension));
}

// The text as a script has it, in quotes that nothing in it can end.
CString ScriptText(const CString& text) {
    // A single byte that is no letter or digit becomes an escape, so a'b turns into 'a\x27b'.
    // Longer characters are copied whole.
    CString quoted = "'";
    for (std::size_t i = 0; i < text.Text().size(); ++i) {
        const std::string& bytes = text.Text();
        const int length = CharacterLength(bytes, i);
        if (length == 1 && !std::isalnum(static_cast<unsigned char>(bytes[i])))
            quoted.AppendFormat("\\x%02x", static_cast<unsigned char>(bytes[i]));
        else
            quoted += CString(bytes.substr(i, static_cast<std::size_t>(length)));
        // Together with the loop's own step this lands on the next character.
        i += static_cast<std::size_t>(length) - 1;
    }
    return quoted + "'";
}

}  // namespace

// Answers in lines: prefix, proxy, then one name each. Cells that hold other cells are left out,
// as their text would repeat that of the inner ones.
const char* const SitePages::readList = R"((() => {
    const told = {};
    for (const input of document.querySelectorAll('input'))
        told[(input.getAttribute('name') || '').toLowerCase()] = input.getAttribute('value') || '';
    const names = [...document.querySelectorAll('td')].filter(cell => !cell.querySelector('td'))
        .map(cell => cell.textContent.trim()).filter(text => text.toLowerCase().includes('_mix.wav'));
    return [told.prefix || '', told.proxyip || '', ...names].join('\n');
})())";

const char* const SitePages::deleteAll = "document.getElementById('checkAll').click(); checkAll(''); delFile('');";

SitePages::SitePages() : m_base(GetSiteSetting(SiteSetting::BackOffice)) {}

CString SitePages::List(const CString& extension) const {
    return m_base + listPage + "?naesun=" + Naesun(extension) + "&num_per_page=100";
}

CString SitePages::Download(const CString& file, const CString& extension) const {
    WebAddress address(m_base + "/PHP/recorddownload.html");
    address.With("filename", file).With("prefix", m_prefix).With("naesun", Naesun(extension)).With("proxyip", m_proxy);
    return CString(address);
}

// Scheme, server and folder stand at the beginning.
bool SitePages::IsOwn(const CString& address) const {
    // An empty base would otherwise be the beginning of every address.
    return !m_base.IsEmpty() && address.Left(m_base.GetLength()).CompareNoCase(m_base) == 0;
}

bool SitePages::Is(const CString& address, const char* page) const {
    // Without the query, the address that List builds still counts as the list page.
    const int end = address.FindOneOf("?#");
    return (end < 0 ? address : address.Left(end)).CompareNoCase(m_base + page) == 0;
}

bool SitePages::IsLogin(const CString& address) const {
    return Is(address, "");
}

bool SitePages::IsAfterLogin(const CString& address) const {
    return Is(address, pageAfterLogin);
}

bool SitePages::IsList(const CString& address) const {
    return Is(address, listPage);
}

CString SitePages::TypeLogin(const CString& user, const CString& password) {
    return "document.getElementById('id').value = " + ScriptText(user) +
           "; document.getElementById('pass').value = " + ScriptText(password) + "; on_login('');";
}

std::vector<CString> SitePages::TakeList(const CString& told) {
    std::vector<CString> names;
    int start = 0;
    for (int end; (end = told.Find('\n', start)) >= 0; start = end + 1) names.push_back(told.Mid(start, end - start));
    names.push_back(told.Mid(start));
    // An answer without a line break gives one entry; the two that are read and erased below must
    // exist. "p\nq\na_mix.wav" leaves prefix p, proxy q and one name.
    names.resize(std::max<std::size_t>(names.size(), 2));
    m_prefix = names[0];
    m_proxy = names[1];
    names.erase(names.begin(), names.begin() + 2);
    return names;
}
