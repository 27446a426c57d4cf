#include "main_menu_scene.h"

#include "app_version.h"
#include "log.h"
#include "random_utils.h"
#include "sound/sound_manager.h"
#include "ss_scene_manager.h"
#include "start_step.h"

REGISTER_COMPONENT(MainMenuScene)

void MainMenuScene::OnSet(const std::any&) {
    CanProcessBackKey = true;
    if (versionLb) versionLb->Show("label/version", {AppVersion()});
    if (tip) tip->Get<Text>()->Show("tips/loading_" + std::to_string(RandomUtils::Range(0, 3)));
    SoundManager::PlayMusicMap("menu");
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

void MainMenuScene::PlayGame() { GoHome(); }

void MainMenuScene::OnBackKeyPressed() {}
