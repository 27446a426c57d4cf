#include "from_network.h"

#include "client_network.h"

#include <curl/curl.h>

#include <algorithm>
#include <memory>
#include <sstream>

static std::string Decode(std::string text) {
    std::ranges::replace(text, '+', ' ');
    int length = 0;
    const std::unique_ptr<char, void (*)(void*)> decoded(
        curl_easy_unescape(nullptr, text.data(), int(text.size()), &length), curl_free);
    return {decoded.get(), size_t(length)};
}

static constexpr size_t kMostFields = 100;  // a game sends six at most

static void ReadFields(const std::string& text, Fields& fields) {
    std::istringstream rest(text);
    for (std::string field; fields.size() < kMostFields && std::getline(rest, field, '&');) {
        const size_t end = field.find('=');
        fields.emplace_back(Decode(field.substr(0, end)), end == field.npos ? "" : Decode(field.substr(end + 1)));
    }
}

// Reads a form with long values. Each part has lines with its name, an empty line and the value.
static void ReadParts(std::string_view form, const std::string& separator, Fields& fields) {
    constexpr std::string_view kName = "name=\"", kEmptyLine = "\r\n\r\n";
    for (size_t end; fields.size() < kMostFields && (end = form.find(separator)) != form.npos;) {
        const std::string_view part = form.substr(0, end);
        form.remove_prefix(end + separator.size());
        const size_t name = part.find(kName), value = part.find(kEmptyLine);
        if (name > value || value == part.npos) continue;
        const std::string_view rest = part.substr(name + kName.size());
        fields.emplace_back(rest.substr(0, rest.find('"')), part.substr(value + kEmptyLine.size()));
    }
}

Request FromNetwork(Request request) {
    request.path.erase(0, request.path.starts_with('/'));
    if (const size_t end = request.path.find('?'); end != request.path.npos) {
        ReadFields(request.path.substr(end + 1), request.query);
        request.path.resize(end);
    }

    const std::string type = request.Header("content-type"), boundary = "boundary=";
    if (type.starts_with("application/x-www-form-urlencoded")) ReadFields(request.body, request.query);
    if (const size_t at = type.find(boundary); type.starts_with("multipart/form-data") && at != type.npos)
        ReadParts(request.body, "\r\n--" + type.substr(at + boundary.size()), request.query);
    if (!request.query.empty()) request.body.clear();

    // Only a proxy on this computer is trusted to name the client. Proxies append the address, so the last one counts.
    request.network = ClientNetwork(request.network);
    if (request.network.empty())
        for (const auto& [name, value] : request.headers)
            if (name == "x-forwarded-for") request.network = ClientNetwork(value.substr(value.find_last_of(", ") + 1));
    request.site = SiteNetwork(request.network);
    return request;
}
