#include "main_menu_scene.h"

#include "base/app_version.h"
#include "base/chance.h"
#include "base/kest_analytics.h"
#include "base/log.h"
#include "base/online/game_client.h"
#include "base/online/outside_links.h"
#include "base/sound/sound_manager.h"
#include "base/start_step.h"
#include "choose_file_save_scene.h"
#include "design/texts/phrases.h"
#include "features/worldmap/hub_hooks.h"
#include "hud/world_map_visit.h"
#include "news_feed.h"
#include "player/days/device_reminders.h"
#include "player/profile.h"
#include "player/saving/cloud_copy.h"
#include "player/saving/version_check.h"
#include "player/tutorial_data.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

#include <SDL.h>

REGISTER_COMPONENT(MainMenuScene)

void MainMenuScene::OnOpen() {
    canProcessBackKey = true;
    if (versionLb) versionLb->Show("label/version", {AppVersion()});
    if (news) news->SetActive(NewsFeed::Length() > 0);
    if (tip) tip->Get<Text>()->Show("tips/loading_" + std::to_string(Chance::Range(0, 3)));
    Start(Loading());
}

Routine MainMenuScene::Loading() {
    const size_t count = StartStep::All().size();
    for (size_t i = 0; i < count; ++i) {
        co_await NextFrame();  // the bar is seen as it stands
        std::string reason;
        try {
            StartStep::All()[i].run();
        } catch (const std::exception& error) {
            reason = error.what();
        }
        if (!reason.empty()) {
            Refuse(reason);
            co_return;
        }
        if (bar) bar->Set(float(i + 1) / float(count));
    }
    SoundManager::PlayMusicMap("menu");  // not before it is known whether he wants to hear any
    if (GameClient::IsOnline()) VersionCheck::Instance().Verify({}, false);
    if (!CloudCopy::IsSettled()) AskCloud();
    if (m_isWaiting) co_await Until([this] { return !m_isWaiting || World::Get().clock.realNow > m_waitsUntil; });
    m_isWaiting = false;
    if (bar) bar->GetNode().SetActive(false);
    if (tip) tip->SetActive(false);
    if (play) play->SetActive(true);

    ScreenStack& screens = ScreenStack::Instance();
    co_await Until([] { return !ScreenStack::Instance().IsBusy(); });
    if (screens.Front() == this && NewsFeed::TakeNew())
        SoundManager::PlayUISound(UiSound::POPUP_OPEN), screens.PopUp("NewsFeedScene");
}

void MainMenuScene::Refuse(const std::string& reason) {
    Log::Error("[Start] " + reason);
    if (bar) bar->GetNode().SetActive(false);
    if (tip) tip->SetActive(false);
    if (!fault) return;
    fault->SetActive(true);
    if (Text* words = fault->GetInChildren<Text>()) words->WritePlain(reason);
}

void MainMenuScene::AskCloud() {
    m_isWaiting = true;
    m_waitsUntil = World::Get().clock.realNow + CLOUD_TIME;
    CloudCopy::Ask(WhileAlive(this, [this] {
        if (std::exchange(m_isWaiting, false)) TakeNewerGame();
    }));
}

// Who has won nothing on this device gets his game without a question.
void MainMenuScene::TakeNewerGame() {
    const std::string document = CloudCopy::Newer();
    if (document.empty()) return;
    if (Profile<TutorialData>().HasCompletedFirstTutorial()) {
        ScreenStack::Instance().PopUp(NewerGame{document});
    } else if (PlayerProfile::Instance().SetDataFromCloud(document)) {
        CloudCopy::Settle();
        PlayerProfile::Restored.RaiseGuarded();
    }
}

// An answer that came later is read on the world map.
static const HubHooks::Popup newerGame(5, [] {
    if (CloudCopy::Newer().empty()) return false;
    ScreenStack::Instance().PopUp(NewerGame{CloudCopy::Newer()});
    return true;
});

static void Quit() {
    SDL_Event quit{};
    quit.type = SDL_QUIT;
    SDL_PushEvent(&quit);
}

// Who has still to win his first battle is led through the map into it.
void MainMenuScene::Enter() {
    if (Profile<TutorialData>().HasCompletedFirstTutorial()) return GoHome();
    ScreenStack::Instance().OpenMain(WorldMapVisit{.next = MapPlayData{}});
}

void MainMenuScene::PlayGame() {
    DeviceReminders::CanPushNotification = true;
    KestAnalytics::LogEvent("tab_to_play");
    if (VersionCheck::StoredCode() != VerifyResponseCode::ForceUpdate) return Enter();
    Popups::Ask({.text = Phrases::GetText("social/require_update_client"),
                 .scene = "RequirePopupUpdateScene",
                 .answer = WhileAlive(this, [this](bool isYes) {
                     if (!isYes) return Enter();  // his own game needs no server
                     OutsideLinks::Open(OutsideLink::STORE);
                     Quit();
                 })});
}

void MainMenuScene::AskToQuit() {
    Popups::Ask(Phrases::GetText("popup/require_exit"), [](bool isYes) {
        if (isYes) Quit();
    });
}
