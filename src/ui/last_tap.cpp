#include "last_tap.h"

#include "button.h"
#include "ui.h"

#include <algorithm>

static struct {
    double when = -1e9;
    Vec2 at;
    bool isOnNone = false;                      // but on the scene, or beside a button
    std::vector<Ref<const Touchable>> buttons;  // the one that he hit, or all that were in sight
} s_last;

static std::vector<Ref<const Touchable>> ButtonsInSight() {
    std::vector<Button*> buttons;
    World::Get().Root().GetAll(buttons);
    std::erase_if(buttons, [](const Button* button) { return !button->IsActive(); });
    return {buttons.begin(), buttons.end()};
}

void LastTap::Hear(const Touch& tap, const Touchable* on) {
    if (on && !dynamic_cast<const Button*>(on)) return;  // it only stopped a list
    s_last = {World::Get().clock.realNow, tap.at, !on, {}};
    if (on) s_last.buttons = {on};
    else s_last.buttons = ButtonsInSight();
}

void LastTap::Renew() { s_last.buttons.clear(); }
void LastTap::Forget() { s_last = {}; }

bool LastTap::Means(const Touch& touch, const Touchable* target) {
    constexpr float kSamePlace = 48;  // canvas units
    const bool isThere = (touch.at - s_last.at).Length() < kSamePlace * Ui::Get().Scale();
    if (!isThere || touch.since >= s_last.when + kLook) return true;
    if (!dynamic_cast<const Button*>(target)) return s_last.isOnNone;
    return std::ranges::any_of(s_last.buttons, [&](const auto& button) { return button.Get() == target; });
}

bool LastTap::Means(Vec2 pixel) {
    const Node* hit = Ui::Get().At(pixel);
    Touch touch;
    touch.at = pixel, touch.since = World::Get().clock.realNow;
    return Means(touch, hit ? hit->GetInParents<Touchable>() : nullptr);
}
