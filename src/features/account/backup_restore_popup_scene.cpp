#include "backup_restore_popup_scene.h"

#include "base/app_version.h"
#include "base/build_settings.h"
#include "base/device.h"
#include "base/game_clock.h"
#include "base/local_storage.h"
#include "base/online/identity.h"
#include "base/start_step.h"
#include "design/texts/phrases.h"
#include "features/account/backup_controller.h"
#include "features/account/restore_controller.h"
#include "features/cup/cup_data.h"
#include "features/cup/cup_name_scene.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/user_info.h"
#include "screens/picture_names.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"
#include "user_info_ui.h"

#include <SDL.h>

REGISTER_COMPONENT(BackupRestorePopupScene)

void BackupRestorePopupScene::OnOpen() {
    const char* edition = BuildSettings::Instance().isBuy ? "label/premium_version" : "label/free_version";
    if (versionLabel)
        versionLabel->ShowKey("label/version_details", {AppVersion(), "valdric", Phrases::GetText(edition)});
    if (userIdLabel)
        userIdLabel->ShowKey("label/player_details", {Identity::PublicNumber(), Phrases::GetText("label/guest")});
    ShowPlayer();
}

void BackupRestorePopupScene::ShowPlayer() {
    if (nameUserlb) UserInfoUI::ShowName(*nameUserlb);
    if (countryImg) {
        const std::string& chosen = Profile<UserInfo>().country;
        const std::string country = chosen.empty() ? Device::Country() : chosen;
        const std::string flag = PictureNames::CountryFlag(country);
        countryImg->sprite = flag;
        countryImg->GetNode().SetActive(!country.empty() && Ui::Get().pictures.Has(flag));
    }
    if (tournamentRanklb)
        tournamentRanklb->ShowKey("social/tournament_rank_" + std::to_string(Profile<CupData>().rank));
    const auto heroes = Profile<Progress>().GetHeroes();
    const auto unlockedCount = std::ranges::count_if(heroes, &HeroItem::IsUnlocked);
    if (heroNumberLb) heroNumberLb->SetText(std::to_string(unlockedCount) + "/" + std::to_string(heroes.size()));
    UpdateBackUpTime();
}

void BackupRestorePopupScene::UpdateBackUpTime() {
    if (!lbTimeBackup) return;
    const int64_t time = std::atoll(LocalStorage::Get().GetString("time_backup").c_str());
    const std::string date = GameClock::FormatLocalTime(time, "%Y-%m-%d %H:%M");
    lbTimeBackup->SetPlainText(time > 0 ? Phrases::GetText("worldmap/time_backup_late", {date}) : "");
}

void BackupRestorePopupScene::OnClickBackupBtn() {
    BackupController::Instance().Backup(WhileAlive(this, [this] { UpdateBackUpTime(); }));
}
void BackupRestorePopupScene::OnClickRestoreBtn() { RestoreController::Restore({}); }

void BackupRestorePopupScene::OnClickSetNameBtn() {
    if (!World::Get().templates.Has(CupNameQuestion::scene)) return;
    ScreenStack::Instance().PopUp(CupNameQuestion{WhileAlive(this, [this](bool hasName) {
        if (hasName) ShowPlayer();
    })});
}

void BackupRestorePopupScene::CopyPlayerId() {
    SDL_SetClipboardText(Identity::PublicNumber().c_str());
    Popups::Notify(Phrases::GetText("social/id_copied"));
}

// The public number is the only thing that identifies the player in the profile and its copies.
static const StartStep number(25, "player's number", [] {
    UserInfo& user = Profile<UserInfo>();
    if (user.tokenId == Identity::PublicNumber()) return;
    user.tokenId = Identity::PublicNumber();
    user.SaveSoon();
});
