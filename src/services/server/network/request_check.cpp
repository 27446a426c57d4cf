#include "request_check.h"

#include <algorithm>
#include <cctype>
#include <charconv>

static bool IsName(std::string_view text, std::string_view name) {  // `name` in lower case
    return std::ranges::equal(text, name, {}, [](unsigned char letter) { return char(std::tolower(letter)); });
}

std::optional<size_t> RequestCheck::FindEnd(std::string_view received) {
    constexpr std::string_view kEnd = "\n\r\n";
    constexpr size_t kLongest = 1 << 14;  // bytes of headers; a game sends about a thousand
    const size_t found = received.find(kEnd);
    if (found == received.npos) return received.size() > kLongest ? std::nullopt : std::optional(size_t(0));
    const size_t headers = found + kEnd.size();
    const auto body = LengthOfBody(received.substr(0, headers));
    return body ? std::optional(headers + *body) : std::nullopt;
}

std::optional<size_t> RequestCheck::LengthOfBody(std::string_view headers) {
    constexpr size_t kLongestLine = 2000, kLongestBody = 1 << 18;  // a packed profile has some ten thousand bytes
    const bool mayHaveBody = headers.starts_with("POST ");         // the library would ignore the body of a GET
    std::optional<size_t> length;
    while (!headers.empty()) {
        const size_t end = headers.find("\r\n");
        std::string_view line = headers.substr(0, end);
        if (end > kLongestLine || line.find('\n') != line.npos) return {};
        headers.remove_prefix(end + 2);

        const std::string_view name = line.substr(0, line.find(':'));
        // Chunked or compressed bodies hide their size, and a range header can ask for the response 2,000 times over.
        for (const char* refused : {"transfer-encoding", "content-encoding", "range"})
            if (IsName(name, refused)) return {};
        if (!IsName(name, "content-length")) continue;
        line.remove_prefix(std::min(line.find_first_not_of(" \t", name.size() + 1), line.size()));
        size_t number = 0;
        const auto [rest, error] = std::from_chars(line.data(), line.data() + line.size(), number);
        if (length || error != std::errc() || rest != line.data() + line.size()) return {};
        if (number > (mayHaveBody ? kLongestBody : 0)) return {};
        length = number;
    }
    return length.value_or(0);
}

// In multipart forms the library searches part names with a slow regular expression: 4,000 characters take 10 seconds.
bool RequestCheck::IsHarmless(std::string_view request) {
    constexpr std::string_view kBegin = "content-disposition";
    constexpr size_t kMost = 500;  // characters; a game sends about forty
    size_t count = 0;
    for (size_t end; (end = request.find("\r\n")) != request.npos; request.remove_prefix(end + 2))
        if (IsName(request.substr(0, kBegin.size()), kBegin)) count += end;
    return count <= kMost;
}
