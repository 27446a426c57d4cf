#include "choose_file_save_scene.h"

#include "base/game_clock.h"
#include "base/local_storage.h"
#include "base/log.h"
#include "base/online/wire/untrusted_json.h"
#include "base/timer.h"
#include "design/texts/phrases.h"
#include "features/worldmap/hub_hooks.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/saving/auto_saver.h"
#include "player/saving/cloud_copy.h"
#include "player/saving/copy_stamp.h"
#include "player/shop/purchases.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

#include <nlohmann/json.hpp>

REGISTER_COMPONENT(SavedGameItemUI)
REGISTER_COMPONENT(ChooseFileSaveScene)

SavedGameSummary::SavedGameSummary(const std::string& text) {
    try {
        const auto document = UntrustedJson::Parse(text);
        Progress info;
        Money money;
        CopyStamp stamp;
        SavedFields::ReadWhatFits(document.at(sectionType<Progress>.cloud), info);
        SavedFields::ReadWhatFits(document.at(sectionType<Money>.cloud), money);
        SavedFields::ReadWhatFits(document.at(sectionType<CopyStamp>.cloud), stamp);
        time = stamp.LastTimeSaved();
        device = stamp.DeviceName();
        gems = money.Gems();
        crystals = money.Crystals();
        runeKeys = money.RuneKeys();
        vipPoints = money.VipPoints();
        ancientCoins = money.AncientCoins();
        stars = info.CountNormalStars();
        starsHard = info.CountNightmareStars();
        starsHell = info.CountHellStars();
    } catch (const std::exception& error) {
        Log::Error(std::string("[Cloud] This is no saved game: ") + error.what());
    }
}

void SavedGameItemUI::ShowGame(const SavedGameSummary& game) {
    const std::string date = GameClock::FormatLocalTime(game.time, "%Y-%m-%d %H:%M");
    const auto write = [](Text* label, const std::string& text) {
        if (label) label->SetPlainText(text);
    };
    write(lbLastTimeSaved, Phrases::GetText("worldmap/time_backup_late", {date}));
    write(lbDeviceInfo, game.device);
    const std::pair<Text*, double> numbers[]{{lbGem, game.gems},           {crystalLb, game.crystals},
                                             {runeKeyLb, game.runeKeys},   {lbStar, game.stars},
                                             {lbStarHard, game.starsHard}, {starHellLb, game.starsHell},
                                             {vipPointLb, game.vipPoints}, {ancientCoinLb, game.ancientCoins}};
    for (const auto& [label, number] : numbers) write(label, std::to_string(std::llround(number)));
}

bool ChooseFileSaveScene::OpenIfNeeded() {
    if (CloudCopy::NewerCopy().document.empty()) return false;
    ScreenStack::Instance().PopUp(NewerCloudSave{CloudCopy::NewerCopy()});
    return true;
}

static const HubHooks::AutoPopup onVisit(5, ChooseFileSaveScene::OpenIfNeeded);

// The answer may also come while the player is on the map, or on a screen above it.
static struct LateAnswers : Engine::Tracked {
    LateAnswers() { Timer::SecondPassed.Add<&LateAnswers::OnSecond>(this); }
    void OnSecond() {
        constexpr int kDelay = 3;  // the map first shows what a victory has unlocked
        ScreenStack& screens = ScreenStack::Instance();
        const Screen* front = screens.Front();
        const bool isMapInFront = front && front->GetNode().name == "WorldMap" && !screens.IsBusy();
        secondsOnMap = isMapInFront ? secondsOnMap + 1 : 0;
        if (secondsOnMap >= kDelay) ChooseFileSaveScene::OpenIfNeeded();
    }
    int secondsOnMap = 0;
} lateAnswers;

void ChooseFileSaveScene::OnOpenWith(const NewerCloudSave& game) {
    disableBackKey = true;
    m_question = game;
    if (cloudItemUI) cloudItemUI->ShowGame(SavedGameSummary(game.copy.document));
    InvokeRepeating<&ChooseFileSaveScene::ShowNewest>(1, 1);
    if (!localItemUI) return;
    SavedGameSummary localSave(PlayerProfile::Instance().MakeCloudCopy());
    if (const int64_t lastPlayed = CloudCopy::LastPlayedTime()) localSave.time = lastPlayed;
    localItemUI->ShowGame(localSave);
}

// The player may go on with the other game while this question stands.
void ChooseFileSaveScene::ShowNewest() {
    const SavedCopy& newest = CloudCopy::NewerCopy();
    if (newest.document.empty() || newest.tag == m_question.copy.tag) return;
    m_question.copy = newest;
    if (cloudItemUI) cloudItemUI->ShowGame(SavedGameSummary(newest.document));
}

void ChooseFileSaveScene::KeepLocalGame() {
    Close();  // before gifts open above it
    {
        // Otherwise the game could be killed, and replace the copy without having its paid goods.
        const LocalStorage::Transaction transaction;
        CloudCopy::Resolve(m_question.copy);
        Purchases::TakeOverPaidGoods(m_question.copy.document);
        if (AutoSaver* saver = AutoSaver::Instance()) saver->SaveMarked();
    }
    if (m_question.onLocalKept) m_question.onLocalKept();
}

void ChooseFileSaveScene::OnClickBtnUseCloudData() {
    ScreenStack::Instance().BackToMain();  // the screens below may show heroes that the other game lacks
    const bool isDone = CloudCopy::Restore(m_question.copy);
    if (isDone) PlayerProfile::Restored.RaiseGuarded();
    Popups::Notify(Phrases::GetText(isDone ? "social/restore_finish" : "social/error"));
}
