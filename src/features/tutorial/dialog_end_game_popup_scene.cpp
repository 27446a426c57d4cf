#include "dialog_end_game_popup_scene.h"

#include "base/sound/sound_manager.h"
#include "design/texts/phrases.h"
#include "features/worldmap/hub_hooks.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/tutorial_data.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(DialogEndGamePopupScene)

// If the player left the game between the last victory and its story, show the story on the world map.
static const HubHooks::AutoPopup missedStory(6, [] {
    if (!Profile<TutorialData>().ShouldShowLastMapStory(Profile<Progress>().LastWonMap())) return false;
    ScreenStack::Instance().PopUp(LastMapStory{}, SoundManager::PlayMenuMusic);
    return true;
});

void DialogEndGamePopupScene::OnOpenWith(const LastMapStory& story) {
    m_onContinue = story.then;
    SoundManager::PlayMusic(backgroundSound);
    std::vector<std::string> lines;
    for (int i = 0; i < lineCount; ++i) lines.push_back(Phrases::GetText("tutorial/dialog_39_" + std::to_string(i)));
    StartConversation(lines);
}

void DialogEndGamePopupScene::Finish() {
    m_isDialogOver = true;
    Profile<TutorialData>().SetLastMapStoryShown(true);
    Profile<TutorialData>().SaveSoon();
    Start(DrawingCurtains());
}

Routine DialogEndGamePopupScene::DrawingCurtains() {
    dialogBoard->SetActive(false);
    SoundManager::PlayMusic(cutSceneSound);
    co_await RealSeconds(clips->Play("closing"));
    skipGo->SetActive(false);
    continueGo->SetActive(true);
    co_await RealSeconds(clips->Play("fade"));
    OnClickContinue();
}

void DialogEndGamePopupScene::OnClickSkipButton() {
    if (m_isDialogOver) OnClickContinue();
    else OnSkip();
}

void DialogEndGamePopupScene::OnClickContinue() {
    if (std::exchange(m_hasEnded, true)) return;
    if (m_onContinue) m_onContinue();
    else Close();
}
