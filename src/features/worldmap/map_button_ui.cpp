#include "map_button_ui.h"

#include "base/sound/sound_manager.h"
#include "player/profile.h"
#include "ui/button.h"
#include "world_map_controller.h"

REGISTER_COMPONENT(MapButtonUI)

// An animation may have been interrupted by a switch to the other world. Show its end.
void MapButtonUI::OnEnable() {
    Get<TweenClips>()->Sample("recall", 1);
    starClips->Sample("idle", 1);
}

void MapButtonUI::SetData(const MapItem* map, int lastWonMap) {
    StopRoutines();
    GetNode().SetActive(map);
    if (!map) return;
    const bool isReachable = map->id <= lastWonMap || map->requireMapId <= lastWonMap;
    const bool isNew = isReachable && map->stars == 0, isWon = isReachable && !isNew;
    const StarType type = Progress::CurrentStarType(map->stars);
    lbIdMap->SetPlainText(std::to_string(id + 1));
    enum { NEW, WON, WON_CHALLENGE, LOCKED } look = LOCKED;  // an index in buttonSprites
    if (isNew) look = NEW;
    if (isWon) look = type == StarType::CHALLENGE ? WON_CHALLENGE : WON;
    Get<Image>()->sprite = buttonSprites[look];
    Get<Button>()->sound = isReachable ? "POPUP_OPEN" : "CLICK";
    lockGo->SetActive(!isReachable);
    newGo->SetActive(isNew);
    emptyGo->SetActive(isWon);
    starClips->GetNode().SetActive(isWon);
    if (!isReachable) return;
    const int stars = Progress::CountStars(map->stars, type);
    for (size_t i = 0; i < starImages.size(); ++i) {
        starImages[i]->GetNode().SetActive(int(i) < stars);
        starImages[i]->sprite = starSprites[size_t(type)];
    }
    starClips->Sample("idle", 1);
    Get<TweenClips>()->Play(isNew ? "new" : "finish");
}

// Animates only the stars, or the whole button if these are the first stars of their difficulty.
bool MapButtonUI::AnimateNewStars(int starsBefore) {
    const MapItem* map = Profile<Progress>().GetMap(id);
    if (!map || map->stars <= starsBefore) return false;
    Start(
        Appearing(starsBefore == 0 || Progress::CurrentStarType(starsBefore) != Progress::CurrentStarType(map->stars)));
    return true;
}

void MapButtonUI::AnimateUnlock() { Start(Appearing(true)); }

Routine MapButtonUI::Appearing(bool showsButton) {
    starClips->Sample("idle", 0);
    if (showsButton) {
        Ui::Get().tweens.Stop(GetNode());  // a running clip would show the button at once
        Get<TweenClips>()->Sample("recall", 0);
    }
    co_await Seconds(1);
    if (showsButton) {
        Get<TweenClips>()->Play("recall");
        SoundManager::PlayUISound(UiSound::POPUP_OPEN);
        co_await Seconds(0.5f);
    }
    starClips->Play("idle");
    for (const Ref<Image>& star : starImages) {
        if (!star->IsActive()) continue;
        SoundManager::PlayUISound(UiSound::STAR);
        co_await Seconds(0.15f);
    }
}

void MapButtonUI::OnClick() { GetNode().GetInParents<WorldMapController>()->OnClickBtnMap(*this); }
