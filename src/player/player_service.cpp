#include "player_service.h"

#include "base/online/backup_client.h"
#include "base/online/game_client.h"
#include "design/texts/phrases.h"
#include "player_dialogs.h"
#include "profile.h"
#include "user_info.h"

void PlayerService::RequireSignIn(const std::function<void(bool)>& callback, bool showMessage) {
    const bool isSignedIn = BackupClient::Instance().IsSignedIn();
    if (!isSignedIn && showMessage) PlayerDialogs::Get().ShowMessage(Phrases::GetText("social/not_autheticate"));
    callback(isSignedIn);
}

static std::string Lower(std::string text) {
    for (char& letter : text) letter = char(std::tolower(letter));
    return text;
}

void PlayerService::UpdateUserInfo(const std::string& name, const std::string& country, const std::string& language,
                                   std::function<void(const std::string& body, int status)> callback) {
    GameClient::SendPost("player/update-info",
                         {{"name", name}, {"country", Lower(country)}, {"language", Lower(language)}},
                         std::move(callback));
}

void PlayerService::UpdateLanguage(const std::string& language) {
    UserInfo& user = Profile<UserInfo>();
    if (user.name.empty() || user.country.empty() || user.language.empty() || user.tokenId.empty()) return;
    if (user.language == language || language.size() != 2) return;
    user.language = language;
    user.SaveSoon();
    UpdateUserInfo(user.name, user.country, user.language);
}
