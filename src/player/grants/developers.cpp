// Developer tools that testers receive as items. Gift codes for players must never contain them.
#include "base/build_settings.h"
#include "base/fps.h"
#include "base/local_storage.h"
#include "base/log.h"
#include "base/log_display.h"
#include "player/days/daily_state.h"
#include "player/grant_handler.h"
#include "player/profile.h"

static void ShowDeveloperTools(bool isShown) {
    BuildSettings& build = BuildSettings::Instance();
    build.showFps = build.showLog = Log::isInfoEnabled = isShown;
    FPS::Show(isShown), LogDisplay::Show(isShown);
}

static const GrantHandler developers[] = {
    {ItemType::UnlockCheat, [](const Grant&) { ShowDeveloperTools(BuildSettings::Instance().isTest = true); }},
    {ItemType::LOCK_CHEAT, [](const Grant&) { ShowDeveloperTools(BuildSettings::Instance().isTest = false); }},
    {ItemType::UnlockLog, [](const Grant&) { ShowDeveloperTools(true); }},
    {ItemType::UnlockLogInit,
     [](const Grant& grant) {
         ShowDeveloperTools(true);
         LocalStorage::Get().SetInt("unlock_log_init", grant.item.quantity);
     }},
    {ItemType::SetTimeInDaySeconds,
     [](const Grant& grant) {
         if (grant.item.quantity < 1)
             return LogError("[Reward] A day cannot last " + std::to_string(grant.item.quantity));
         BuildSettings::Instance().timeOfDaySeconds = grant.item.quantity;
         LocalStorage::Get().SetLong("time_in_day_seconds", grant.item.quantity);
     }},
    {ItemType::ClearData, [](const Grant&) { PlayerProfile::Instance().ClearData(); }},
    {ItemType::ResetNewDay,
     [](const Grant& grant) {
         Profile<DailyState>().RefreshNewDay();
         grant.Save(Profile<DailyState>());
     }},
    {ItemType::ResetBackupRestore,
     [](const Grant&) {
         Profile<DailyState>().backupRestore.InitData();
         Profile<DailyState>().SaveSoon();
     }},
};
