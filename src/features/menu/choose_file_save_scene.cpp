#include "choose_file_save_scene.h"

#include "base/log.h"
#include "base/online/wire/outside_json.h"
#include "design/texts/phrases.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/saving/cloud_copy.h"
#include "player/saving/copy_stamp.h"
#include "screens/popups.h"

#include <nlohmann/json.hpp>

#include <ctime>

REGISTER_COMPONENT(RecordSavedInfoItemUI)
REGISTER_COMPONENT(ChooseFileSaveScene)

SavedGame::SavedGame(const std::string& text) {
    try {
        const auto document = OutsideJson::Read(text);
        Progress info;
        Money money;
        CopyStamp record;
        SavedFields::Read(document.at(sectionType<Progress>.cloud), info);
        SavedFields::Read(document.at(sectionType<Money>.cloud), money);
        SavedFields::Read(document.at(sectionType<CopyStamp>.cloud), record);
        time = record.LastTimeSaved(), device = record.DeviceName();
        gems = money.Gem(), crystals = money.Crystal(), runeKeys = money.RuneKeyNumber(), vipPoints = money.VipPoint();
        ancientCoins = money.AncientCoin();
        stars = info.GetNormalStar(), starsHard = info.GetNightmareStar(), starsHell = info.GetChallengeStar();
    } catch (const std::exception& error) {
        Log::Error(std::string("[Cloud] This is no saved game: ") + error.what());
    }
}

void RecordSavedInfoItemUI::LoadData(const SavedGame& game) {
    const time_t moment = time_t(game.time);
    char date[32] = "?";
    if (const tm* local = std::localtime(&moment)) std::strftime(date, sizeof date, "%Y-%m-%d %H:%M", local);
    const auto write = [](Text* label, const std::string& text) {
        if (label) label->WritePlain(text);
    };
    write(lbLastTimeSaved, Phrases::GetText("worldmap/time_backup_late", {date}));
    write(lbDeviceInfo, game.device);
    const std::pair<Text*, double> numbers[]{{lbGem, game.gems},           {crystalLb, game.crystals},
                                             {runeKeyLb, game.runeKeys},   {lbStar, game.stars},
                                             {lbStarHard, game.starsHard}, {starHellLb, game.starsHell},
                                             {vipPointLb, game.vipPoints}, {ancientCoinLb, game.ancientCoins}};
    for (const auto& [label, number] : numbers) write(label, std::to_string(std::llround(number)));
}

void ChooseFileSaveScene::OnSet(const NewerGame& game) {
    disableBackKey = true;
    m_cloud = game.document;
    if (cloudItemUI) cloudItemUI->LoadData(SavedGame(m_cloud));
    if (!localItemUI) return;
    SavedGame here(PlayerProfile::Instance().GetDataCloud());
    if (const int64_t before = CloudCopy::PlayedBefore()) here.time = before;
    localItemUI->LoadData(here);
}

void ChooseFileSaveScene::KeepDevice() {
    CloudCopy::Settle();
    Close();
}

void ChooseFileSaveScene::OnClickBtnUseCloudData() {
    const bool isDone = PlayerProfile::Instance().SetDataFromCloud(m_cloud);
    if (isDone) {
        CloudCopy::Settle();
        PlayerProfile::Restored.RaiseGuarded();
    }
    Close();
    Popups::Tell(Phrases::GetText(isDone ? "social/restore_finish" : "social/error"));
}
