#include "client_credentials.h"

#include "data_encryption.h"

#include <openssl/rand.h>
#include <nlohmann/json.hpp>

#include <stdexcept>

std::string ClientCredentials::MakeRandomId() {
    char bytes[32];
    if (RAND_bytes(reinterpret_cast<unsigned char*>(bytes), sizeof bytes) != 1)
        throw std::runtime_error("No random bytes");
    return HashHelper::HashSHA256({bytes, sizeof bytes});
}

Fields ClientCredentials::MakePlayerHeaders() const {
    return {{"auth_provider", std::to_string(authProvider)},
            {"auth_token", token},
            {"api_version", std::to_string(apiVersion)},
            {"client_key", clientKey}};
}

Fields ClientCredentials::MakeSecuredHeaders(const DataEncryption& encryption, int64_t now) const {
    const nlohmann::ordered_json record = {
        {"versionCode", versionCode}, {"bundleName", bundleName}, {"requestTime", now}, {"passphrase", passphrase}};
    Fields header = MakePlayerHeaders();
    header.emplace_back("data", encryption.Encrypt(record.dump()));
    header.emplace_back("time", std::to_string(now));
    return header;
}
