#include "cup_access_check.h"

#include "cup_name_scene.h"
#include "cup_service.h"
#include "design/texts/phrases.h"
#include "player/player_service.h"
#include "player/profile.h"
#include "player/saving/version_check.h"
#include "player/user_info.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"
#include "screens/server_wait_overlay.h"

static constexpr float kOverlayAlpha = 0.3f;

void CupAccessCheck::Begin(Delegate<> onGranted, Delegate<const std::string&> onRefused) {
    m_onGranted = onGranted;
    m_onRefused = onRefused;
    m_hideOverlay = ServerWaitOverlay::Show(kOverlayAlpha);
    VersionCheck::Instance().RequireSupported(WhileAlive(this, [this](bool isSupported) {
        if (!isSupported) return Refuse("");
        PlayerService::Instance().RequireSignIn(
            WhileAlive(this,
                       [this](bool isSignedIn) {
                           if (!isSignedIn) return Refuse("social/not_autheticate");
                           CupService::Instance().FetchPlayer(WhileAlive(this, [this](int) { CheckName(); }));
                       }),
            false);
    }));
}

void CupAccessCheck::Refuse(const std::string& reasonKey) {
    m_hideOverlay();
    m_onRefused(reasonKey);
}

// The server may not know this player yet, and another player may have taken the name there.
void CupAccessCheck::CheckName() {
    const UserInfo& user = Profile<UserInfo>();
    if (user.name.empty()) return AskForName();
    if (CupNameScene::ShouldAskForFlag()) return AskForName(true);
    if (user.name == CupService::Instance().Player().name) return FetchRules();
    PlayerService::Instance().UpdateUserInfo(user.name, user.country, Ui::Get().texts.Language(),
                                             WhileAlive(this, [this](const std::string& reason, int status) {
                                                 if (status != HttpStatus::BAD_REQUEST) return FetchRules();
                                                 AskForName();
                                                 Popups::Notify(reason);
                                             }));
}

void CupAccessCheck::AskForName(bool isOptional) {
    m_hideOverlay();
    ScreenStack::Instance().PopUp(CupNameQuestion{WhileAlive(this, [this, isOptional](bool hasName) {
        if (!hasName && !isOptional) return Refuse("");
        m_hideOverlay = ServerWaitOverlay::Show(kOverlayAlpha);
        FetchRules();
    })});
}

static const char* ReasonFor(int status) {
    if (status == HttpStatus::FORBIDDEN) return "social/error";
    return status == HttpStatus::BAD_REQUEST ? "social/must_update" : "social/server_maintain";
}

void CupAccessCheck::FetchRules() {
    CupService::Instance().FetchRules(WhileAlive(this, [this](int status, bool canBePlayed) {
        if (!canBePlayed) return Refuse(ReasonFor(status));
        CupService::Instance().FetchPlayer(WhileAlive(this, [this](int playerStatus) {
            if (playerStatus != HttpStatus::OK) return Refuse("social/error");
            m_hideOverlay();
            m_onGranted();
        }));
    }));
}
