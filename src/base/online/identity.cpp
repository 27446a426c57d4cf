#include "identity.h"

#include "base/settings.h"
#include "wire/caller.h"
#include "wire/data_encryption.h"

#include <algorithm>

static constexpr size_t kLength = 64;

static bool IsSecret(const std::string& text) {
    return text.size() == kLength && text.find_first_not_of("0123456789abcdef") == std::string::npos;
}

static constexpr std::string_view kNew = "5e1f0001";  // how secrets begin that no server has been told
static const std::string kMet = std::string(Identity::KEY) + "_met", kTokens = std::string(Identity::KEY) + "_token/";

const std::string& Identity::Secret() {
    static std::string secret;
    secret = Settings::Get().GetString(KEY);
    if (!IsSecret(secret)) {
        secret = Caller::MakeSecret().replace(0, kNew.size(), kNew);
        Settings::Get().SetString(KEY, secret);
        Settings::Get().Flush();
    }
    return secret;
}

std::string Identity::Number() {
    constexpr size_t kDigits = 13;  // of 16; more than all players would need
    return std::to_string(std::stoull(HashHelper::HashSHA256("number of " + Secret()).substr(0, kDigits), nullptr, 16));
}

bool Identity::IsOld(const std::string& secret) { return !secret.starts_with(kNew); }

static std::string Derive(const std::string& host, const std::string& secret) {
    return HashHelper::HashSHA256("token for " + host + " " + secret);
}

// The first server after the game has learned of tokens is the one that he has played on.
void Identity::Meet(const std::string& host) {
    s_host = host;
    if (Settings::Get().Has(kMet)) return;
    if (IsOld(Secret()) && !host.empty()) KeepAsToken(Secret());
    Settings::Get().SetString(kMet, "1");
}

void Identity::KeepAsToken(const std::string& secret) {
    Settings::Get().SetString(kTokens + Derive(s_host, secret), "1");
}

std::string Identity::Token(const std::string& secret) {
    if (s_host.empty()) return secret;
    const std::string token = Derive(s_host, secret);
    return IsOld(secret) && Settings::Get().Has(kTokens + token) ? secret : token;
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
