#pragma once
#include "section.h"

// The player's account, and what the server and leaderboards know about the player. After a change, the caller must
// save this section.
class UserInfo : public Section {
public:
    std::string tokenId;            // the player number, from Identity::PublicNumber
    std::string name;               // on the game server
    std::string accountName;        // on the platform
    std::string country, language;  // two letters each
    // Only stored for compatibility: nothing sets these members.
    int authProvider = 0;
    std::string mail, oldMail;  // of the current and the previous account
    int ignoredLogins = 0;

    UserInfo() : Section("user_info") {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override { name.clear(), accountName.clear(), tokenId.clear(); }

    bool HasOldMail() const { return !oldMail.empty() && !mail.empty() && oldMail != mail; }
    bool HasIgnoredFirstLogin() const { return ignoredLogins > 1; }
};
