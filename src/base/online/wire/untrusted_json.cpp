#include "untrusted_json.h"

#include <nlohmann/json.hpp>

using nlohmann::json;

json UntrustedJson::Parse(const std::string& text, int deepest) {
    if (text.size() > kMaxSize) return json::value_t::discarded;
    bool isTooDeep = false;
    const auto check = [&](int depth, json::parse_event_t, json&) { return !(isTooDeep |= depth > deepest); };
    json document = json::parse(text, check, false);
    return isTooDeep ? json(json::value_t::discarded) : document;
}
