#include "web/WebAddress.h"

#include "platform/text/codepage.h"

#include <cstring>

namespace {

bool IsPlain(char byte) {
    return (byte >= 'a' && byte <= 'z') || (byte >= 'A' && byte <= 'Z') || (byte >= '0' && byte <= '9') ||
           std::strchr("-._~", byte);
}

}  // namespace

CString WebEncoded(const CString& text, WebEncoding encoding) {
    CString encoded;
    for (const char byte : encoding == WebEncoding::Utf8 ? Utf8FromCp949(text.Text()) : text.Text()) {
        if (IsPlain(byte))
            encoded += byte;
        else
            encoded.AppendFormat("%%%02X", static_cast<unsigned char>(byte));
    }
    return encoded;
}

WebForm& WebForm::With(const char* name, const CString& value) {
    if (!m_text.IsEmpty()) m_text += '&';
    m_text += WebEncoded(name, m_encoding) + "=" + WebEncoded(value, m_encoding);
    return *this;
}

WebAddress& WebAddress::With(const char* name, const CString& value) {
    m_text += m_text.Find('?') < 0 ? '?' : '&';
    m_text += WebForm(m_encoding).With(name, value).Text();
    return *this;
}
