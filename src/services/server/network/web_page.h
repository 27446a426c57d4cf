#pragma once
#include "base/online/wire/request.h"

// The page that players see when they open the server's address in a browser: what the game is, and how to play here.
class WebPage {
public:
    // `html` contains {address}, the server's address in the browser, and {version}, which the server asks for.
    WebPage(std::string html, bool hasCertificate);
    bool IsAskedFor(const Request& request) const {
        return !m_html.empty() && request.method == "GET" && request.path.empty();
    }
    Response Answer(const Request& request) const;

private:
    std::string FindAddress(const Request& request) const;
    const std::string m_html, m_scheme;
};
