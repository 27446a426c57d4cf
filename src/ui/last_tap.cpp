#include "last_tap.h"

#include "button.h"
#include "grid.h"
#include "scroll_view.h"
#include "text.h"
#include "ui.h"

#include <algorithm>

static struct {
    double when = -1e9;
    Vec2 at;
    bool isOnNone = false;                      // but on the scene, or beside a button
    std::vector<Ref<const Touchable>> buttons;  // the one that he hit, or all that were in sight
    std::string words;                          // that he had read on the one
} s_last;

static std::vector<Ref<const Touchable>> ButtonsInSight() {
    std::vector<Button*> buttons;
    World::Get().Root().GetAll(buttons);
    std::erase_if(buttons, [](const Button* button) { return !button->IsActive(); });
    return {buttons.begin(), buttons.end()};
}

// All that is written on a button, and on the card of a list that it belongs to.
static std::string WordsOf(const Touchable& button) {
    const Node* card = &button.GetNode();
    for (const Node* node = card; node->Parent(); node = node->Parent()) {
        const auto* list = node->Parent()->GetInParents<ScrollView>();
        if (node->Parent()->Get<Grid>() || (list && list->content == node->Parent())) card = node;
    }
    std::vector<Text*> texts;
    card->GetAll(texts);
    std::string words;
    for (Text* text : texts)
        if (text->IsActive()) words += text->Shown() + "\n";
    return words;
}

void LastTap::Hear(const Touch& tap, const Touchable* on) {
    if (on && !dynamic_cast<const Button*>(on)) return;  // it only stopped a list
    s_last = {World::Get().clock.realNow, tap.at, !on, {}, {}};
    if (on) s_last.buttons = {on}, s_last.words = WordsOf(*on);
    else s_last.buttons = ButtonsInSight();
}

void LastTap::Renew() { s_last.buttons.clear(); }
void LastTap::Forget() { s_last = {}; }

bool LastTap::Means(const Touch& touch, const Touchable* target) {
    constexpr float kSamePlace = 48;  // canvas units
    const bool isThere = (touch.at - s_last.at).Length() < kSamePlace * Ui::Get().Scale();
    if (!isThere || touch.since >= s_last.when + kLook) return true;
    const auto* button = dynamic_cast<const Button*>(target);
    if (!button) return s_last.isOnNone;
    if (std::ranges::none_of(s_last.buttons, [&](const auto& known) { return known.Get() == target; })) return false;
    return button->quick || s_last.isOnNone || s_last.words == WordsOf(*button);  // the next price is another
}

bool LastTap::Means(Vec2 pixel) {
    const Node* hit = Ui::Get().At(pixel);
    Touch touch;
    touch.at = pixel, touch.since = World::Get().clock.realNow;
    return Means(touch, hit ? hit->GetInParents<Touchable>() : nullptr);
}
