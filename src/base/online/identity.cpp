#include "identity.h"

#include "base/settings.h"
#include "wire/caller.h"
#include "wire/data_encryption.h"

#include <algorithm>

static constexpr size_t kLength = 64;

static bool IsSecret(const std::string& text) {
    return text.size() == kLength && text.find_first_not_of("0123456789abcdef") == std::string::npos;
}

const std::string& Identity::Secret() {
    static std::string secret;
    secret = Settings::Get().GetString(KEY);
    if (!IsSecret(secret)) {
        secret = Caller::MakeSecret();
        Settings::Get().SetString(KEY, secret);
        Settings::Get().Flush();
    }
    return secret;
}

std::string Identity::Number() {
    constexpr size_t kDigits = 13;  // of 16; more than all players would need
    return std::to_string(std::stoull(HashHelper::HashSHA256("number of " + Secret()).substr(0, kDigits), nullptr, 16));
}

std::string Identity::Read(const std::string& text) {
    std::string secret;
    for (const unsigned char letter : text)
        if (!std::isspace(letter)) secret += char(std::tolower(letter));
    return IsSecret(secret) ? secret : "";
}

bool Identity::Take(const std::string& text) {
    const std::string secret = Read(text);
    if (secret.empty()) return false;
    Settings::Get().SetString(KEY, secret);
    Settings::Get().Flush();
    return true;
}
