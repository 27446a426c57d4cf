#include "dialog_end_game_popup_scene.h"

#include "base/sound/sound_manager.h"
#include "design/texts/phrases.h"
#include "features/worldmap/hub_hooks.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/tutorial_data.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(DialogEndGamePopupScene)

// Whoever left the game between the last victory and its story sees it when he is back.
static const HubHooks::Popup missed(6, [] {
    if (!Profile<TutorialData>().CanAutoShowDialogMap39(Profile<Progress>().LastWonMap())) return false;
    ScreenStack::Instance().PopUp(LastStory{}, SoundManager::PlayMusicMenu);
    return true;
});

void DialogEndGamePopupScene::OnSet(const LastStory& story) {
    m_next = story.then;
    SoundManager::PlayMusicMap(backgroundSound);
    std::vector<std::string> words;
    for (int i = 0; i < lines; ++i) words.push_back(Phrases::GetText("tutorial/dialog_39_" + std::to_string(i)));
    Begin(words);
}

void DialogEndGamePopupScene::Finish() {
    m_hasTalked = true;
    Profile<TutorialData>().SetHadShowDialogMap39(true);
    Profile<TutorialData>().SaveSoon();
    Start(DrawingCurtains());
}

Routine DialogEndGamePopupScene::DrawingCurtains() {
    board->SetActive(false);
    SoundManager::PlayMusicMap(cutSceneSound);
    co_await RealSeconds(scene->Play("closing"));
    skipGo->SetActive(false);
    continueGo->SetActive(true);
    co_await RealSeconds(scene->Play("fade"));
    OnClickContinue();
}

void DialogEndGamePopupScene::OnClickSkipButton() {
    if (m_hasTalked) OnClickContinue();
    else OnSkip();
}

void DialogEndGamePopupScene::OnClickContinue() {
    if (std::exchange(m_hasEnded, true)) return;
    m_next ? m_next() : Close();
}
