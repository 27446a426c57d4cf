#include "request_context.h"

#include "base/online/wire/untrusted_json.h"

#include <nlohmann/json.hpp>

#include <bit>
#include <charconv>

using nlohmann::json;

int64_t Untrusted::Parse(std::string_view text, int64_t lowest, int64_t highest, Refusal refusal) {
    constexpr size_t kLongest = 20;  // numbers padded with zeros may be stored as text, so limit their length
    int64_t number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (text.size() > kLongest || error != std::errc() || end != text.data() + text.size() || number < lowest ||
        number > highest)
        throw refusal;
    return number;
}

int64_t Untrusted::Number(const json& value, int64_t lowest, int64_t highest, Refusal refusal) {
    if (!value.is_number_integer()) throw refusal;
    return Parse(value.dump(), lowest, highest, refusal);
}

int64_t Untrusted::Member(const json& object, const std::string& name, int64_t lowest, int64_t highest,
                          Refusal refusal) {
    const auto value = object.find(name);
    if (value == object.end()) throw refusal;
    return Number(*value, lowest, highest, refusal);
}

json Untrusted::Object(const std::string& text, Refusal refusal) {
    constexpr int kDeepest = 4;
    json object = UntrustedJson::Parse(text, kDeepest);
    if (!object.is_object()) throw refusal;
    return object;
}

size_t Untrusted::CountCharacters(std::string_view text) {
    constexpr size_t kNone = std::string_view::npos;
    constexpr char32_t kLowest[] = {0, 0, 0x80, 0x800, 0x10000};  // smallest character for each number of bytes
    size_t count = 0;
    for (size_t i = 0; i < text.size(); count++) {
        const auto first = static_cast<unsigned char>(text[i]);
        const int ones = std::countl_one(first);
        const size_t length = ones ? size_t(ones) : 1, end = i + length;
        if (ones == 1 || ones > 4 || end > text.size()) return kNone;
        char32_t letter = first & (0xFF >> ones);
        while (++i < end) {
            if ((text[i] & 0xC0) != 0x80) return kNone;
            letter = letter << 6 | (text[i] & 0x3F);
        }
        const auto isIn = [letter](char32_t from, char32_t to) { return letter >= from && letter <= to; };
        const bool isInvalid = letter < kLowest[length] || letter > 0x10FFFF || isIn(0xD800, 0xDFFF);
        const bool isControl = (letter < 0x20 && letter != '\n') || isIn(0x7F, 0x9F);
        const bool isHidden = isIn(0x200B, 0x200F) || isIn(0x2028, 0x202E) || isIn(0x2060, 0x206F) || letter == 0xFEFF;
        if (isInvalid || isControl || isHidden) return kNone;
    }
    return count;
}

int64_t RequestContext::Number(std::string_view name, int64_t lowest, int64_t highest, Refusal refusal) const {
    const std::string* value = request.query.Find(name);
    if (!value) throw refusal;
    return Untrusted::Parse(*value, lowest, highest, refusal);
}

std::string RequestContext::Text(std::string_view name, size_t shortest, size_t longest, Refusal refusal) const {
    const std::string* value = request.query.Find(name);
    const size_t length = value ? Untrusted::CountCharacters(*value) : std::string::npos;
    if (length == std::string::npos || length < shortest || length > longest) throw refusal;
    return *value;
}

json RequestContext::Body(Refusal refusal) const {
    constexpr size_t kLongest = 1 << 14;  // a game sends a thousand bytes; parsing more would block other writers
    if (request.body.size() > kLongest) throw refusal;
    return Untrusted::Object(request.body, refusal);
}

json MakeRecord(std::initializer_list<json> members) {
    json record = json::object();
    for (const json& member : members) record[std::to_string(record.size())] = member;
    return record;
}
