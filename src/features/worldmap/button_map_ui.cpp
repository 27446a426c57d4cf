#include "button_map_ui.h"

#include "base/sound/sound_manager.h"
#include "player/profile.h"
#include "ui/button.h"
#include "world_map_controller.h"

REGISTER_COMPONENT(ButtonMapUI)

// The other world may have been opened while a star was still to come.
void ButtonMapUI::OnEnable() {
    Get<Clips>()->Sample("recall", 1);
    myAnimStar->Sample("idle", 1);
}

void ButtonMapUI::SetData(const MapItem* map, int completed) {
    StopRoutines();
    GetNode().SetActive(map);
    if (!map) return;
    const bool isReachable = map->id <= completed || map->requireMapId <= completed;
    const bool isNew = isReachable && map->star == 0, isWon = isReachable && !isNew;
    const StarType type = Progress::GetStarMode(map->star);
    lbIdMap->WritePlain(std::to_string(id + 1));
    Get<Image>()->sprite = listSprite[!isReachable ? 3 : isNew ? 0 : type == StarType::CHALLENGE ? 2 : 1];
    Get<Button>()->sound = isReachable ? "POPUP_OPEN" : "CLICK";
    lockGo->SetActive(!isReachable);
    newGo->SetActive(isNew);
    emptyGo->SetActive(isWon);
    myAnimStar->GetNode().SetActive(isWon);
    if (!isReachable) return;
    const int stars = Progress::GetNumberStar(map->star, type);
    for (size_t i = 0; i < listStar.size(); ++i) {
        listStar[i]->GetNode().SetActive(int(i) < stars);
        listStar[i]->sprite = listSpriteStar[size_t(type)];
    }
    myAnimStar->Sample("idle", 1);
    Get<Clips>()->Play(isNew ? "new" : "finish");
}

// Further stars of the same kind join the others; the first of a kind come with a button of their own.
bool ButtonMapUI::ShowEffect(int starsBefore) {
    const MapItem* map = Profile<Progress>().GetMap(id);
    if (!map || map->star <= starsBefore) return false;
    Start(Appearing(starsBefore == 0 || Progress::GetStarMode(starsBefore) != Progress::GetStarMode(map->star)));
    return true;
}

void ButtonMapUI::ShowEffectNew() { Start(Appearing(true)); }

Routine ButtonMapUI::Appearing(bool isWhole) {
    myAnimStar->Sample("idle", 0);
    if (isWhole) {
        Ui::Get().tweens.Stop(GetNode());  // the clip of its state would bring it back at once
        Get<Clips>()->Sample("recall", 0);
    }
    co_await Seconds(1);
    if (isWhole) {
        Get<Clips>()->Play("recall");
        SoundManager::PlayUISound(UiSound::POPUP_OPEN);
        co_await Seconds(0.5f);
    }
    myAnimStar->Play("idle");
    for (const Ref<Image>& star : listStar)
        if (star->IsActive()) SoundManager::PlayUISound(UiSound::STAR), co_await Seconds(0.15f);
}

void ButtonMapUI::OnClick() { GetNode().GetInParents<WorldMapController>()->OnClickBtnMap(*this); }
