#include "main_menu_scene.h"

#include "base/app_version.h"
#include "base/kest_analytics.h"
#include "base/log.h"
#include "base/online/game_client.h"
#include "base/random.h"
#include "base/sound/sound_manager.h"
#include "base/start_step.h"
#include "choose_file_save_scene.h"
#include "design/texts/phrases.h"
#include "hud/world_map_params.h"
#include "news_feed.h"
#include "player/days/device_reminders.h"
#include "player/profile.h"
#include "player/saving/cloud_copy.h"
#include "player/saving/version_check.h"
#include "player/tutorial_data.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"
#include "version_gate.h"

#include <SDL.h>

REGISTER_COMPONENT(MainMenuScene)

void MainMenuScene::OnOpen() {
    canProcessBackKey = true;
    if (versionLb) versionLb->ShowKey("label/version", {AppVersion()});
    if (newsButton) newsButton->SetActive(NewsFeed::Length() > 0);
    if (tip) tip->Get<Text>()->ShowKey("tips/loading_" + std::to_string(Random::Range(0, 3)));
    Start(Loading());
}

// Whether this run has just begun and a remote server does not answer. The embedded server needs no network.
static bool HasStartedOffline(bool isUnanswered) {
    const GameClient::Endpoint* server = GameClient::GetEndpoint();
    const bool isNewRun = VersionCheck::Instance().profileLoads == 1;
    return isNewRun && server && !server->isEmbedded && (isUnanswered || !GameClient::IsOnline());
}

Routine MainMenuScene::Loading() {
    const size_t count = StartStep::All().size();
    for (size_t i = 0; i < count; ++i) {
        co_await NextFrame();  // lets the progress bar be drawn
        std::string reason;
        try {
            StartStep::All()[i].run();
        } catch (const std::exception& error) {
            reason = error.what();
        }
        if (!reason.empty()) {
            ShowError(reason);
            co_return;
        }
        if (progressBar) progressBar->Set(float(i + 1) / float(count));
    }
    SoundManager::PlayMusic("menu");  // not earlier: the sound settings must be loaded
    if (GameClient::IsOnline()) VersionCheck::Instance().Verify({}, false);
    CloudCopy::CheckForNewer();
    const double end = World::Get().clock.realNow + CLOUD_TIMEOUT;
    co_await Until([end] { return !CloudCopy::IsChecking() || World::Get().clock.realNow > end; });
    const bool isUnanswered = CloudCopy::IsChecking();
    if (!isUnanswered) LoadNewerGame();
    if (progressBar) progressBar->GetNode().SetActive(false);
    if (tip) tip->SetActive(false);
    if (playButton) playButton->SetActive(true);

    ScreenStack& screens = ScreenStack::Instance();
    co_await Until([] { return !ScreenStack::Instance().IsBusy(); });
    if (screens.Front() != this) co_return;
    if (HasStartedOffline(isUnanswered)) {
        Popups::Notify(Phrases::GetText("social/playing_offline"));
        co_return;
    }
    if (!NewsFeed::MarkRead()) co_return;
    SoundManager::PlayUISound(UiSound::POPUP_OPEN);
    screens.PopUp("NewsFeedScene");
}

void MainMenuScene::ShowError(const std::string& reason) {
    Log::Error("[Start] " + reason);
    if (progressBar) progressBar->GetNode().SetActive(false);
    if (tip) tip->SetActive(false);
    if (buttons) buttons->SetActive(false);  // a gift code entered there would be lost: gifts need the tables
    if (!errorGo) return;
    errorGo->SetActive(true);
    if (Text* words = errorGo->GetInChildren<Text>()) words->SetPlainText(reason);
}

// Restores the cloud save without asking if there is no progress on this device.
void MainMenuScene::LoadNewerGame() {
    const SavedCopy copy = CloudCopy::NewerCopy();
    if (copy.document.empty()) return;
    if (Profile<TutorialData>().HasCompletedFirstTutorial()) ScreenStack::Instance().PopUp(NewerCloudSave{copy});
    else if (CloudCopy::Restore(copy)) PlayerProfile::Restored.RaiseGuarded();
}

static void Quit() {
    SDL_Event quit{};
    quit.type = SDL_QUIT;
    SDL_PushEvent(&quit);
}

// A new player goes straight through the world map into the first battle.
void MainMenuScene::OpenWorldMap() {
    KestAnalytics::LogEvent("tab_to_play");
    if (Profile<TutorialData>().HasCompletedFirstTutorial()) return GoHome();
    ScreenStack::Instance().OpenMain(WorldMapParams{.nextBattle = MapSelection{}});
}

void MainMenuScene::PlayGame() {
    DeviceReminders::isEnabled = true;
    if (VersionCheck::StoredCode() != VerifyResponseCode::ForceUpdate) return OpenWorldMap();
    AskForUpdate(WhileAlive(this, [this](bool isUpdating) {
        if (isUpdating) Quit();
        else OpenWorldMap();  // the game also works without the server
    }));
}

void MainMenuScene::OpenPrivacy() {
    if (!ExternalLinks::Url(ExternalLink::PRIVACY).empty()) Popups::OpenPage(ExternalLink::PRIVACY);
    else Popups::ShowMessage(Phrases::GetText("popup/privacy_text"), Phrases::GetText("setting/privacy"));
}

void MainMenuScene::AskToQuit() {
    Popups::Ask(Phrases::GetText("popup/require_exit"), [](bool isYes) {
        if (isYes) Quit();
    });
}
