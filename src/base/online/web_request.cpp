#include "web_request.h"

#include <curl/curl.h>

#include <memory>

static size_t Append(char* data, size_t size, size_t count, void* bytes) {
    static_cast<std::string*>(bytes)->append(data, size * count);
    return size * count;
}
static int IsCancelled(void* stop, curl_off_t, curl_off_t, curl_off_t, curl_off_t) {
    return static_cast<const std::stop_token*>(stop)->stop_requested();
}

WebRequest::WebRequest(std::string url) : m_url(std::move(url)) {
    static const CURLcode once = curl_global_init(CURL_GLOBAL_DEFAULT);  // must run before the first thread starts
    if (once != CURLE_OK) m_error = curl_easy_strerror(once);
    m_thread = std::jthread([this](const std::stop_token& stop) { Run(stop); });
}

void WebRequest::Run(const std::stop_token& stop) {
    const std::unique_ptr<CURL, void (*)(CURL*)> curl(curl_easy_init(), curl_easy_cleanup);
    if (curl) {
        constexpr long kConnectSeconds = 15, kQuietSeconds = 30;
        curl_easy_setopt(curl.get(), CURLOPT_URL, m_url.c_str());
        curl_easy_setopt(curl.get(), CURLOPT_PROTOCOLS_STR, "http,https,file");
        curl_easy_setopt(curl.get(), CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(curl.get(), CURLOPT_FOLLOWLOCATION, 1L);
        curl_easy_setopt(curl.get(), CURLOPT_FAILONERROR, 1L);  // treats "404 Not Found" as an error, not as the file
        curl_easy_setopt(curl.get(), CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(curl.get(), CURLOPT_CONNECTTIMEOUT, kConnectSeconds);
        curl_easy_setopt(curl.get(), CURLOPT_LOW_SPEED_LIMIT, 1L);
        curl_easy_setopt(curl.get(), CURLOPT_LOW_SPEED_TIME, kQuietSeconds);
        curl_easy_setopt(curl.get(), CURLOPT_WRITEFUNCTION, &Append);
        curl_easy_setopt(curl.get(), CURLOPT_WRITEDATA, &m_bytes);
        curl_easy_setopt(curl.get(), CURLOPT_NOPROGRESS, 0L);
        curl_easy_setopt(curl.get(), CURLOPT_XFERINFOFUNCTION, &IsCancelled);
        curl_easy_setopt(curl.get(), CURLOPT_XFERINFODATA, &stop);
        if (const CURLcode result = curl_easy_perform(curl.get()); result != CURLE_OK)
            m_error = curl_easy_strerror(result);
    } else if (m_error.empty()) m_error = "no memory";
    m_isDone = true;
}
