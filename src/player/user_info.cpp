#include "user_info.h"

#include "profile.h"

void UserInfo::DescribeSaved(SavedFields& saved) {
    saved("i", tokenId), saved("n", name), saved("g", accountName), saved("c", country), saved("l", language);
    saved("a", authProvider), saved("0", mail), saved("1", oldMail), saved("3", ignoredLogins);
    saved.WriteOnly("2", 0), saved.WriteOnly("CheckShowOldEmail", HasOldMail());
    saved.WriteOnly("UserIgnoreFirstLogin", HasIgnoredFirstLogin());
}

REGISTER_SECTION(UserInfo, .cloud = "ui", .load = 100, .refresh = 70)
