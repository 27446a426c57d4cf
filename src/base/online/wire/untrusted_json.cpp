#include "untrusted_json.h"

#include <nlohmann/json.hpp>

using nlohmann::json;

json UntrustedJson::Parse(const std::string& text, int maxDepth) {
    if (text.size() > kMaxSize) return json::value_t::discarded;
    bool isTooDeep = false;
    const auto check = [&](int depth, json::parse_event_t, json&) {
        isTooDeep |= depth > maxDepth;
        return !isTooDeep;
    };
    json document = json::parse(text, check, false);
    return isTooDeep ? json(json::value_t::discarded) : document;
}
