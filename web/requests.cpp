#include "web/requests.h"

#include "platform/text/codepage.h"
#include "web/Transfer.h"

#include <memory>

WebRequest Get(const char* address) {
    return {address};
}

WebRequest PostForm(const char* address, const WebForm& form) {
    return {address, {"Content-Type: application/x-www-form-urlencoded"}, true, form.Text().Text()};
}

WebReply Fetch(const WebRequest& request, const StopSignal& stop) {
    Transfer transfer(stop);
    transfer.Begin(Utf8FromCp949(request.address.Text()));
    transfer.Set(CURLOPT_PROTOCOLS_STR, "http,https");
    transfer.Set(CURLOPT_TIMEOUT, static_cast<long>(request.seconds));
    if (request.isPost) {
        transfer.Set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body.size()));
        transfer.Set(CURLOPT_POSTFIELDS, request.body.data());
    }
    curl_slist* list = nullptr;
    for (const CString& header : request.headers) list = curl_slist_append(list, header);
    const std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> headers(list, curl_slist_free_all);
    transfer.Set(CURLOPT_HTTPHEADER, headers.get());

    const CURLcode result = transfer.Run();
    const int status = static_cast<int>(transfer.Told<long>(CURLINFO_RESPONSE_CODE));
    if (result != CURLE_OK) return {0, status != 0, {}, curl_easy_strerror(result)};
    return {status, true, std::move(transfer.received), {}};
}
