// Tools for testers, as goods. No gift code may bring them.
#include "base/build_settings.h"
#include "base/fps.h"
#include "base/log.h"
#include "base/settings.h"
#include "player/days/daily.h"
#include "player/grant_table.h"
#include "player/profile.h"

static void ShowTools(bool isShown) {
    BuildSettings& build = BuildSettings::Instance();
    build.showFps = build.showLog = Log::IsTest = isShown;
    FPS::Show(isShown);
}

static const GrantTable developers[] = {
    {ItemType::UnlockCheat, [](const Grant&) { ShowTools(BuildSettings::Instance().isTest = true); }},
    {ItemType::LOCK_CHEAT, [](const Grant&) { ShowTools(BuildSettings::Instance().isTest = false); }},
    {ItemType::UnlockLog, [](const Grant&) { ShowTools(true); }},
    {ItemType::UnlockLogInit,
     [](const Grant& grant) {
         ShowTools(true);
         Settings::Get().SetInt("unlock_log_init", grant.item.quantity);
     }},
    {ItemType::SetTimeInDaySeconds,
     [](const Grant& grant) {
         if (grant.item.quantity < 1)
             return LogError("[Reward] A day cannot last " + std::to_string(grant.item.quantity));
         BuildSettings::Instance().timeOfDaySeconds = grant.item.quantity;
         Settings::Get().SetLong("time_in_day_seconds", grant.item.quantity);
     }},
    {ItemType::ClearData, [](const Grant&) { PlayerProfile::Instance().ClearData(); }},
    {ItemType::ResetNewDay,
     [](const Grant& grant) {
         Profile<Daily>().RefreshNewDay();
         grant.Save(Profile<Daily>());
     }},
    {ItemType::ResetBackupRestore,
     [](const Grant&) {
         Profile<Daily>().backupRestore.InitData();
         Profile<Daily>().SaveSoon();
     }},
};
