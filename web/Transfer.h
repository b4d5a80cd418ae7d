#pragma once

#include "common/StopSignal.h"

#include <curl/curl.h>

#include <string>

// One transfer after the other, over the same connection where the server keeps it. Throws Stopped as soon as nobody wants it.
class Transfer {
public:
    explicit Transfer(const StopSignal& stop);
    ~Transfer();
    Transfer(const Transfer&) = delete;
    Transfer& operator=(const Transfer&) = delete;

    void Begin(const std::string& address);  // with none of the last one's settings
    template <class Value>
    void Set(CURLoption option, Value value) {
        curl_easy_setopt(m_transfer, option, value);
    }
    CURLcode Run();
    template <class Value>
    Value Told(CURLINFO info) const {
        Value value{};
        curl_easy_getinfo(m_transfer, info, &value);
        return value;
    }

    std::string received;

private:
    void WaitForMore();

    const StopSignal& m_stop;
    CURLM* m_connections;
    CURL* m_transfer;
    std::string m_certificates;
};
