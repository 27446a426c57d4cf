#include "main_menu_scene.h"

#include "base/app_version.h"
#include "base/log.h"
#include "base/online/backup_client.h"
#include "base/online/game_client.h"
#include "base/random_utils.h"
#include "base/settings.h"
#include "base/sound/sound_manager.h"
#include "base/start_step.h"
#include "battle/event_manager.h"
#include "choose_file_save_scene.h"
#include "design/localize_utils.h"
#include "player/base_user.h"
#include "player/data_service.h"
#include "player/local_notification_manager.h"
#include "player/tutorial_data.h"
#include "screens/pop_up_utils.h"
#include "screens/ss_scene_manager.h"

#include <SDL.h>

REGISTER_COMPONENT(MainMenuScene)

void MainMenuScene::OnSet(const std::any&) {
    CanProcessBackKey = true;
    SoundManager::PlayMusicMap("menu");
    if (versionLb) versionLb->Show("label/version", {AppVersion()});
    if (tip) tip->Get<Text>()->Show("tips/loading_" + std::to_string(RandomUtils::Range(0, 3)));
    Start(IELoad());
}

Routine MainMenuScene::IELoad() {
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
    if (GameClient::IsOnline()) DataService::Instance().VerifyTournamentVersion({}, false);
    if (!std::exchange(hasAskedCloud, true)) AskCloud();
    if (m_isWaiting) co_await Until([this] { return !m_isWaiting || World::Get().clock.realNow > m_waitsUntil; });
    m_isWaiting = false;
    if (bar) bar->GetNode().SetActive(false);
    if (tip) tip->SetActive(false);
    if (play) play->SetActive(true);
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
    BackupClient& client = BackupClient::Instance();
    if (!client.IsSignedIn() || !client.IsOnline()) return;
    m_isWaiting = true;
    m_waitsUntil = World::Get().clock.realNow + CLOUD_TIME;
    client.Restore(WhileAlive(this, [this](const std::string& body, int status) {
        if (std::exchange(m_isWaiting, false) && status == 200 && !body.empty()) OnLoadDataCallback(body);
    }));
}

// Who has not played on this device gets his game without a question.
void MainMenuScene::OnLoadDataCallback(const std::string& document) {
    if (!Profile<TutorialData>().IsCompletFirstTutorial()) {
        if (BaseUser::Instance().SetDataFromCloud(document)) EventManager::RestoreData();
        return;
    }
    const int64_t local = std::atoll(Settings::Get().GetString("time_last_saved").c_str());
    if (local != 0 && local < SavedGame(document).time)
        SSSceneManager::Instance().PopUp("ChooseFileSaveScene", document);
}

static void Quit() {
    SDL_Event quit{};
    quit.type = SDL_QUIT;
    SDL_PushEvent(&quit);
}

void MainMenuScene::PlayGame() {
    LocalNotificationManager::CanPushNotification = true;
    if (DataService::StoredCode() != VerifyResponseCode::ForceUpdate) return GoHome();
    PopUpUtils::ShowRequireForceUpdatePopup(LocalizeUtils::GetText("social/require_update_client"), [](bool isYes) {
        if (isYes && !GameClient::storePage.empty()) SDL_OpenURL(GameClient::storePage.c_str());
        Quit();
    });
}

void MainMenuScene::OnBackKeyPressed() {
    PopUpUtils::ShowRequirePopup(LocalizeUtils::GetText("popup/require_exit"), [](bool isYes) {
        if (isYes) Quit();
    });
}
