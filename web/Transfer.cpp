#include "web/Transfer.h"

#include "common/sitesettings.h"
#include "platform/system/paths.h"

#include <mutex>

namespace {

constexpr long connectSeconds = 10, stalledSeconds = 30;
constexpr std::size_t mostReceived = 256 << 20;

std::size_t Receive(const char* bytes, std::size_t, std::size_t length, std::string* received) {
    if (received->size() + length > mostReceived) return 0;
    received->append(bytes, length);
    return length;
}

}  // namespace

Transfer::Transfer(const StopSignal& stop) : m_stop(stop) {
    static std::once_flag isReady;
    std::call_once(isReady, [] { curl_global_init(CURL_GLOBAL_ALL); });
    m_connections = curl_multi_init();
    m_transfer = curl_easy_init();
    m_certificates = DiskPath(GetSiteSetting(SiteSetting::Certificates).Text());
}

Transfer::~Transfer() {
    curl_multi_remove_handle(m_connections, m_transfer);
    curl_easy_cleanup(m_transfer);
    curl_multi_cleanup(m_connections);
}

void Transfer::Begin(const std::string& address) {
    curl_easy_reset(m_transfer);
    received.clear();
    Set(CURLOPT_URL, address.c_str());
    Set(CURLOPT_NOSIGNAL, 1L);
    Set(CURLOPT_QUICK_EXIT, 1L);  // a name that is still being looked up holds nobody
    Set(CURLOPT_CONNECTTIMEOUT, connectSeconds);
    Set(CURLOPT_LOW_SPEED_LIMIT, 1L);
    Set(CURLOPT_LOW_SPEED_TIME, stalledSeconds);
    Set(CURLOPT_WRITEFUNCTION, Receive);
    Set(CURLOPT_WRITEDATA, &received);
    if (!m_certificates.empty()) Set(CURLOPT_CAINFO, m_certificates.c_str());
}

CURLcode Transfer::Run() {
    struct Turn {
        CURLM* connections;
        CURL* transfer;
        ~Turn() { curl_multi_remove_handle(connections, transfer); }
    } const turn{m_connections, m_transfer};
    curl_multi_add_handle(m_connections, m_transfer);
    int running;
    while (curl_multi_perform(m_connections, &running) == CURLM_OK && running > 0) WaitForMore();
    int others;
    const CURLMsg* const end = curl_multi_info_read(m_connections, &others);
    return end ? end->data.result : CURLE_FAILED_INIT;
}

void Transfer::WaitForMore() {
    constexpr int longestWait = 1000;
    curl_waitfd stop{m_stop.Event(), CURL_WAIT_POLLIN, 0};
    curl_multi_poll(m_connections, &stop, 1, longestWait, nullptr);
    m_stop.Check();
}
