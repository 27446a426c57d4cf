#include "identity.h"

#include "base/local_storage.h"
#include "wire/client_credentials.h"
#include "wire/data_encryption.h"

#include <algorithm>

static constexpr size_t kSecretLength = 64, kHostHashLength = 8;
static constexpr std::string_view kNewSecretPrefix = "5e1f0001";  // marks secrets that are never sent over the network

namespace {
// A key is a new secret, optionally followed by an old secret and the hash of the only host that knows the old secret.
// Without a hash, the next server that the game uses counts as that host.
struct KeyParts {
    std::string secret, oldSecret, hostHash;

    explicit KeyParts(const std::string& key) : secret(key.substr(0, kSecretLength)) {
        if (key.size() > kSecretLength)
            oldSecret = key.substr(kSecretLength, kSecretLength), hostHash = key.substr(2 * kSecretLength);
        if (!secret.starts_with(kNewSecretPrefix)) oldSecret = std::exchange(secret, "");  // from an older version
    }
};
}  // namespace

static std::string MakeSecret() {
    return ClientCredentials::MakeRandomId().replace(0, kNewSecretPrefix.size(), kNewSecretPrefix);
}
static std::string HostHash(const std::string& host) {
    return HashHelper::HashSHA256("at " + host).substr(0, kHostHashLength);
}

static void StoreKey(const std::string& key) {
    LocalStorage::Get().SetString(Identity::SETTINGS_KEY, key);
    LocalStorage::Get().Flush();
}

std::string Identity::ParseKey(const std::string& text) {
    std::string key;
    for (const unsigned char letter : text)
        if (!std::isspace(letter)) key += char(std::tolower(letter));
    const bool isLong = key.size() == 2 * kSecretLength || key.size() == 2 * kSecretLength + kHostHashLength;
    const bool isKey = key.find_first_not_of("0123456789abcdef") == std::string::npos;
    return isKey && (key.size() == kSecretLength || (isLong && key.starts_with(kNewSecretPrefix))) ? key : "";
}

const std::string& Identity::Key() {
    static std::string key;
    key = LocalStorage::Get().GetString(SETTINGS_KEY);
    if (ParseKey(key).empty()) StoreKey(key = MakeSecret());
    return key;
}

std::string Identity::PublicNumber() {
    constexpr size_t kDigits = 13;  // hexadecimal; enough to avoid duplicates
    const KeyParts key(Key());
    const std::string& secret = key.oldSecret.empty() ? key.secret : key.oldSecret;
    return std::to_string(std::stoull(HashHelper::HashSHA256("number of " + secret).substr(0, kDigits), nullptr, 16));
}

void Identity::UseServer(const std::string& host) {
    s_host = host;
    KeyParts key(Key());
    if (key.oldSecret.empty() || !key.hostHash.empty()) return;
    if (key.secret.empty()) key.secret = MakeSecret();
    StoreKey(key.secret + key.oldSecret + (host.empty() ? "" : HostHash(host)));
}

std::string Identity::Token(const std::string& key) {
    const KeyParts parts(key);
    const bool isEmbedded = s_host.empty();  // the embedded server is safe from eavesdropping
    const bool isOldSecretKnown =
        !parts.oldSecret.empty() && (isEmbedded || parts.hostHash.empty() || parts.hostHash == HostHash(s_host));
    if (isOldSecretKnown) return parts.oldSecret;
    return isEmbedded ? parts.secret : HashHelper::HashSHA256("token for " + s_host + " " + parts.secret);
}

bool Identity::ImportKey(const std::string& text) {
    const std::string key = ParseKey(text);
    if (key.empty()) return false;
    StoreKey(key);
    UseServer(s_host);
    return true;
}
