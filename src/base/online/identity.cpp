#include "identity.h"

#include "base/settings.h"
#include "wire/caller.h"
#include "wire/data_encryption.h"

#include <algorithm>

static constexpr size_t kSecret = 64, kPlace = 8;
static constexpr std::string_view kNew = "5e1f0001";  // how secrets begin that no server has been told

namespace {
// A key is one secret, or this one and an older one that the server at `place` knows. Without a place it is the next
// server that he meets.
struct Parts {
    std::string secret, told, place;

    explicit Parts(const std::string& key) : secret(key.substr(0, kSecret)) {
        if (key.size() > kSecret) told = key.substr(kSecret, kSecret), place = key.substr(2 * kSecret);
        if (!secret.starts_with(kNew)) told = std::exchange(secret, "");  // of an older game
    }
};
}  // namespace

static std::string MakeSecret() { return Caller::MakeSecret().replace(0, kNew.size(), kNew); }
static std::string PlaceOf(const std::string& host) { return HashHelper::HashSHA256("at " + host).substr(0, kPlace); }

static void Keep(const std::string& key) {
    Settings::Get().SetString(Identity::KEY, key);
    Settings::Get().Flush();
}

std::string Identity::Read(const std::string& text) {
    std::string key;
    for (const unsigned char letter : text)
        if (!std::isspace(letter)) key += char(std::tolower(letter));
    const bool isLong = key.size() == 2 * kSecret || key.size() == 2 * kSecret + kPlace;
    const bool isKey = key.find_first_not_of("0123456789abcdef") == std::string::npos;
    return isKey && (key.size() == kSecret || (isLong && key.starts_with(kNew))) ? key : "";
}

const std::string& Identity::Key() {
    static std::string key;
    key = Settings::Get().GetString(KEY);
    if (Read(key).empty()) Keep(key = MakeSecret());
    return key;
}

std::string Identity::Number() {
    constexpr size_t kDigits = 13;  // hexadecimal; more than all players would need
    const Parts own(Key());
    const std::string& secret = own.told.empty() ? own.secret : own.told;
    return std::to_string(std::stoull(HashHelper::HashSHA256("number of " + secret).substr(0, kDigits), nullptr, 16));
}

void Identity::Meet(const std::string& host) {
    s_host = host;
    Parts own(Key());
    if (own.told.empty() || !own.place.empty()) return;
    if (own.secret.empty()) own.secret = MakeSecret();
    Keep(own.secret + own.told + (host.empty() ? "" : PlaceOf(host)));
}

std::string Identity::Token(const std::string& key) {
    const Parts parts(key);
    const bool isInside = s_host.empty();  // where nobody else listens
    const bool isTold = !parts.told.empty() && (isInside || parts.place.empty() || parts.place == PlaceOf(s_host));
    if (isTold) return parts.told;
    return isInside ? parts.secret : HashHelper::HashSHA256("token for " + s_host + " " + parts.secret);
}

bool Identity::Take(const std::string& text) {
    const std::string key = Read(text);
    if (key.empty()) return false;
    Keep(key);
    Meet(s_host);
    return true;
}
