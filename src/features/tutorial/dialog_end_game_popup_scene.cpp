#include "dialog_end_game_popup_scene.h"

#include "base/sound/sound_manager.h"
#include "design/texts/phrases.h"
#include "features/worldmap/hub_hooks.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/tutorial_data.h"
#include "screens/picture_names.h"
#include "screens/screen_stack.h"
#include "ui/ui.h"
#include "walking_figure.h"

#include <ranges>

REGISTER_COMPONENT(DialogEndGamePopupScene)

// If the player left the game between the last victory and its story, show the story on the world map.
static const HubHooks::AutoPopup missedStory(6, [] {
    if (!Profile<TutorialData>().ShouldShowLastMapStory(Profile<Progress>().LastWonMap())) return false;
    ScreenStack::Instance().PopUp(LastMapStory{}, SoundManager::PlayMenuMusic);
    return true;
});

void DialogEndGamePopupScene::OnOpenWith(const LastMapStory& story) {
    m_onContinue = story.then;
    AddHeroes();
    SoundManager::PlayMusic(backgroundSound);
    std::vector<std::string> lines;
    for (int i = 0; i < lineCount; ++i) lines.push_back(Phrases::GetText("tutorial/dialog_39_" + std::to_string(i)));
    StartConversation(lines);
}

static void MarkShown() {
    Profile<TutorialData>().SetLastMapStoryShown(true);
    Profile<TutorialData>().SaveSoon();
}

void DialogEndGamePopupScene::Finish() {
    m_isDialogOver = true;
    Start(GoingHome());
}

Routine DialogEndGamePopupScene::GoingHome() {
    dialogBoard->SetActive(false);
    SoundManager::PlayMusic(cutSceneSound);
    Start(PlayingSounds());
    Start(LeavingTheMountain());
    Start(LightingVillages());
    co_await RealSeconds(clips->Play("closing"));
    MarkShown();  // many players leave the game here
    skipGo->SetActive(false);
    continueGo->SetActive(true);
    co_await RealSeconds(clips->Play("fade"));
    OnClickContinue();
}

Routine DialogEndGamePopupScene::PlayingSounds() {
    float now = 0;
    for (const Sound& next : sound) {
        co_await RealSeconds(next.time - std::exchange(now, next.time));
        SoundManager::PlaySound(next.name);
    }
}

// All heroes of the player walk home, in their clothes. The first one carries the lantern.
void DialogEndGamePopupScene::AddHeroes() {
    for (const HeroItem* item : Profile<Progress>().GetSortedHeroes()) {
        if (!item->IsUnlocked()) continue;
        Node& walker = Instantiate(*hero, road);
        walker.Get<WalkingFigure>()->figure = PictureNames::HeroLargeIcon(item->id, item->SelectedSkin());
        walker.Find("Lantern")->SetActive(road->Children().size() == 1);
        walker.SetActive(true);
    }
}

Routine DialogEndGamePopupScene::LeavingTheMountain() {
    co_await RealSeconds(walkStart);
    float place = firstPlace;
    for (Node* walker : road->Children()) {
        walker->Get<TweenClips>()->Play("appear");
        const float door = walker->LocalPosition().x;
        Ui::Get().tweens.Move(*walker, {place, 0}, (door - place) / walkSpeed).WithEasing(Easing::LINEAR).InRealTime();
        place += placeSpacing;
        co_await RealSeconds(walkPause);
    }
}

// From the nearest village, slowly at first, then as a wave to the horizon.
Routine DialogEndGamePopupScene::LightingVillages() {
    co_await RealSeconds(lightStart);
    float lit = 0.5f;
    for (Node* village : villages->Children() | std::views::reverse) {
        village->Get<TweenClips>()->Play("light");
        SoundManager::PlaySound("home/lantern_lit");
        ++lit;
        co_await RealSeconds(lightPause / lit);
    }
}

void DialogEndGamePopupScene::OnClickSkipButton() {
    if (m_isDialogOver) OnClickContinue();
    else OnSkip();
}

void DialogEndGamePopupScene::OnClickContinue() {
    if (std::exchange(m_hasEnded, true)) return;
    MarkShown();
    if (m_onContinue) m_onContinue();
    else Close();
}
