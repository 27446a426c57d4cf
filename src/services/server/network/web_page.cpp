#include "web_page.h"

#include "base/app_version.h"
#include "base/online/wire/data_encryption.h"

static void Replace(std::string& text, const std::string& placeholder, const std::string& value) {
    for (size_t at = 0; (at = text.find(placeholder, at)) != text.npos; at += value.size())
        text.replace(at, placeholder.size(), value);
}

WebPage::WebPage(std::string html, bool hasCertificate)
    : m_html(std::move(html)), m_scheme(hasCertificate ? "https" : "http") {}

// A proxy passes on the address at which it serves the page. Of several proxies the first one counts.
std::string WebPage::FindAddress(const Request& request) const {
    const auto read = [&](const char* header, const std::string& otherwise) {
        const std::string& value = request.Header(header);
        return value.empty() ? otherwise : value.substr(0, value.find(','));
    };
    std::string address = read("x-forwarded-proto", m_scheme) + "://" +
                          read("x-forwarded-host", request.Header("host")) + read("x-forwarded-prefix", "");
    if (!address.ends_with('/')) address += '/';
    return address;
}

Response WebPage::Answer(const Request& request) const {
    const std::string address = FindAddress(request);
    // These characters mean nothing in HTML, or in the shell to which players copy the command.
    constexpr const char* kHarmless = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789-._~:/[]%";
    if (address.find_first_not_of(kHarmless) != address.npos) return {HttpStatus::BAD_REQUEST, ""};
    std::string html = m_html;
    Replace(html, "{address}", address);
    Replace(html, "{version}", AppVersion());
    // Browsers ask each time whether the page has changed, so that it never names an old version.
    const std::string tag = HashHelper::EntityTag(html);
    const bool isKnown = request.Header("if-none-match").find(tag) != std::string::npos;
    return {isKnown ? HttpStatus::NOT_MODIFIED : HttpStatus::OK, std::move(html),
            "Content-Type: text/html; charset=utf-8\r\nCache-Control: no-cache\r\nETag: " + tag +
                "\r\nContent-Security-Policy: default-src 'none'; style-src 'unsafe-inline'; img-src data:; base-uri "
                "'none'; form-action 'none'; frame-ancestors 'none'\r\nReferrer-Policy: no-referrer\r\n"
                "X-Content-Type-Options: nosniff\r\n"};
}
