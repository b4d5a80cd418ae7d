#pragma once

#include "platform/text/CString.h"

enum class WebEncoding { Utf8, Cp949 };

// Named values as addresses and forms carry them. None can change what stands around it: "name=%ED%99%8D&tel=02%26x".
class WebForm {
public:
    explicit WebForm(WebEncoding encoding = WebEncoding::Utf8) : m_encoding(encoding) {}

    WebForm& With(const char* name, const CString& value);
    const CString& Text() const { return m_text; }

private:
    WebEncoding m_encoding;
    CString m_text;
};

// A page with its values, for OpenWebPage and for requests:
//     OpenWebPage(WebAddress("http://host/path").With("name", value));
class WebAddress {
public:
    explicit WebAddress(CString page, WebEncoding encoding = WebEncoding::Utf8) : m_text(std::move(page)), m_encoding(encoding) {}

    WebAddress& With(const char* name, const CString& value);
    operator const char*() const { return m_text; }

private:
    CString m_text;
    WebEncoding m_encoding;
};

// All but letters, digits and "-._~" as %XX.
CString WebEncoded(const CString& text, WebEncoding encoding = WebEncoding::Utf8);
// What a user has typed, as browsers take it: "crm.test/new call" is http://crm.test/new%20call.
CString TypedAddress(CString typed);
