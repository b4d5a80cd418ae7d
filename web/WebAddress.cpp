#include "web/WebAddress.h"

#include "platform/text/codepage.h"

#include <cstring>

namespace {

bool IsPlain(char byte) {
    return (byte >= 'a' && byte <= 'z') || (byte >= 'A' && byte <= 'Z') || (byte >= '0' && byte <= '9') ||
           std::strchr("-._~", byte);
}

CString Encoded(const std::string& bytes, bool (*staysAsItIs)(char)) {
    CString encoded;
    for (const char byte : bytes) {
        if (staysAsItIs(byte))
            encoded += byte;
        else
            encoded.AppendFormat("%%%02X", static_cast<unsigned char>(byte));
    }
    return encoded;
}

}  // namespace

CString WebEncoded(const CString& text, WebEncoding encoding) {
    return Encoded(encoding == WebEncoding::Utf8 ? Utf8FromCp949(text.Text()) : text.Text(), IsPlain);
}

CString TypedAddress(CString typed) {
    const auto isVisible = [](char byte) { return byte > ' ' && byte < 0x7F; };
    const CString page = Encoded(Utf8FromCp949(typed.Trim().Text()), isVisible);
    return page.IsEmpty() || page.Find("://") >= 0 ? page : "http://" + page;
}

WebForm& WebForm::With(const char* name, const CString& value) {
    if (!m_text.IsEmpty()) m_text += '&';
    m_text += WebEncoded(name, m_encoding) + "=" + WebEncoded(value, m_encoding);
    return *this;
}

WebAddress& WebAddress::With(const char* name, const CString& value) {
    const int mark = m_text.Find('#');
    const CString page = mark < 0 ? m_text : m_text.Left(mark), place = mark < 0 ? "" : m_text.Mid(mark);
    m_text = page + (page.Find('?') < 0 ? "?" : "&") + WebForm(m_encoding).With(name, value).Text() + place;
    return *this;
}
