#pragma once
#include "i_data.h"

// The player's account: who signed in, and what the server and the rankings know of him. Whoever changes it marks it.
class UserInfo : public IData {
public:
    std::string token_id;           // of the sign-in service
    std::string name;               // on the game server
    std::string google_name;        // of the platform's account
    std::string country, language;  // two letters each
    int auth_provider = 0;
    std::string Gmail, GmailOld;  // of the account, and of the one before
    int userIgnoreFirstLogin = 0;
    bool UserLoginOtherAccount = false;  // in this run

    static inline Engine::Event<> Changed;  // his name or country

    UserInfo() : IData("user_info") {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override { name.clear(), google_name.clear(), token_id.clear(); }

    bool CheckShowOldEmail() const { return CheckAccountOldName(GmailOld); }
    bool CheckAccountOldName(const std::string& gmail) const {
        return !gmail.empty() && !Gmail.empty() && gmail != Gmail;
    }
    bool UserIgnoreFirstLogin() const { return userIgnoreFirstLogin > 1; }
};
