#pragma once
#include "section.h"

// The player's account: who signed in, and what the server and the rankings know of him. Whoever changes it marks it.
class UserInfo : public Section {
public:
    std::string tokenId;            // his number, see Identity
    std::string name;               // on the game server
    std::string accountName;        // of the platform's account
    std::string country, language;  // two letters each
    int authProvider = 0;
    std::string mail, oldMail;  // of the account, and of the one before
    int ignoredLogins = 0;

    UserInfo() : Section("user_info") {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override { name.clear(), accountName.clear(), tokenId.clear(); }

    bool HasOldMail() const { return IsOtherMail(oldMail); }
    bool IsOtherMail(const std::string& other) const { return !other.empty() && !mail.empty() && other != mail; }
    bool HasIgnoredFirstLogin() const { return ignoredLogins > 1; }
};
