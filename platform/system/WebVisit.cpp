/*
 * Shows web pages through a library looked up at run time, turning code page 949 text into Qt
 * strings on the way in and back on the way out. Open, Run and CookiesFor use m_page without a
 * check, so they may be called only while IsPossible() is true.
 */
#include "platform/system/WebVisit.h"

#include "platform/inside/text/qtext.h"
#include "platform/inside/web/weblibrary.h"
#include "platform/inside/web/WebPage.h"

WebVisit::WebVisit(Loaded loaded) {
    // Without the library or its export no page is made, and m_page stays empty.
    MakeUnseenPage* const make = WebLibrary() ? ExportOf<MakeUnseenPage>(WebLibrary(), "CreateUnseenPage") : nullptr;
    if (make)
        m_page.reset(make([loaded](const QUrl& address) { loaded(CString(Cp949FromQt(address.toString(QUrl::FullyEncoded)))); }));
}

WebVisit::~WebVisit() = default;

void WebVisit::Open(const CString& address) {
    m_page->Open(QUrl(QtFromCp949(address.Text())));
}

void WebVisit::Run(const CString& script, std::function<void(const CString& result)> done) {
    m_page->Run(QtFromCp949(script.Text()),
                [done = std::move(done)](const QString& result) { done(CString(Cp949FromQt(result))); });
}

CString WebVisit::CookiesFor(const CString& address) const {
    return CString(m_page->CookiesFor(QUrl(QtFromCp949(address.Text()))).toStdString());
}
