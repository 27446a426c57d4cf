#include "side_map_reveal.h"

#include "design/texts/phrases.h"
#include "hub_hooks.h"
#include "player/profile.h"
#include "player/progress.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"
#include "world_switch.h"

REGISTER_COMPONENT(SideMapReveal)

static constexpr float kScrollSeconds = 1.5f, kLookSeconds = 2;

// Opens before all hints, which the player could not follow while the animation blocks touches.
static const HubHooks::AutoPopup reveal(28, [] {
    Progress& info = Profile<Progress>();
    const Screen* map = ScreenStack::Instance().FindScreen("WorldMap");
    SideMapReveal* self = map ? map->GetNode().Get<SideMapReveal>() : nullptr;
    if (!self || !info.ShouldShowSideMapAnimation()) return false;
    self->Begin();
    info.SetSideMapAnimationShown(1);
    info.SaveSoon();
    return true;
});

static void Notify(int first, std::function<void()> whenRead) {
    std::string lines;
    for (int i = first; i < first + 3; ++i)
        lines += (i > first ? "\n" : "") + Phrases::GetText("worldmap/notice_end_game_" + std::to_string(i));
    ScreenStack::Instance().PopUp(Message{lines}, std::move(whenRead));
}

void SideMapReveal::ShowRoads(bool areShown) {
    for (Node* road : roads) road->SetActive(areShown);
}

void SideMapReveal::Show() {
    const bool isKnown = Profile<Progress>().HasShownSideMapAnimation();
    ShowRoads(isKnown);
    for (SideMapBtnUI* button : sideMapBtn) button->SetData(isKnown);
    inputBlocker->SetActive(false);
}

void SideMapReveal::Begin() {
    GetNode().GetInChildren<WorldSwitch>()->OpenWorldmap(WorldmapType::Worldmap0);
    Notify(0, WhileAlive(this, [this] { Start(TouringRoads()); }));
}

Routine SideMapReveal::TouringRoads() {
    co_await NextFrame();
    inputBlocker->SetActive(true);
    ShowRoads(true);
    for (SideMapBtnUI* button : sideMapBtn) {
        const float hidden = scroll->content->Get<Rect>()->size.x - scroll->ViewSize().x;
        scroll->ScrollTo({button->GetNode().LocalPosition().x + hidden / 2, 0}, kScrollSeconds);
        co_await Seconds(kScrollSeconds);
        co_await Seconds(button->AnimateReveal() + kLookSeconds);
        co_await Seconds(button->FadeOverlayOut());
    }
    inputBlocker->SetActive(false);
    Notify(3, {});
}
