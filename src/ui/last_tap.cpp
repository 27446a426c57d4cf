#include "last_tap.h"

#include "button.h"
#include "countdown.h"
#include "grid.h"
#include "scroll_view.h"
#include "text.h"
#include "ui.h"

#include <algorithm>

// All that is written on a button, and on the card of a list that it belongs to. Time may pass there.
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
        if (text->IsActive() && !text->Get<Countdown>()) words += text->Shown() + "\n";
    return words;
}

static std::string WithoutNumbers(std::string words) {
    std::erase_if(words, [](char letter) { return letter >= '0' && letter <= '9'; });
    return words;
}

struct KnownButton {
    Ref<const Touchable> button;
    Vec2 at;
    std::string words;
};

static Vec2 PlaceOf(const Touchable& button) { return Layout::FrameOf(button.GetNode()).Middle(); }
static bool IsNear(Vec2 one, Vec2 other) {
    constexpr float kSamePlace = 48;  // canvas units
    return (one - other).Length() < kSamePlace * Ui::Get().Scale();
}

static struct {
    double when = -1e9;
    Vec2 at;
    bool isOnNone = false;  // but on the scene, or beside a button
    Ref<const Touchable> on;
    std::vector<KnownButton> known;  // all that were in sight
    struct {
        double when = -1e9;
        Ref<const ScrollView> list;
    } scrolled;
} s_last;

// One on a screen that has only begun to open can be there, but not yet in sight.
static bool CanBeHit(const KnownButton& one) {
    const Node* hit = Ui::Get().At(one.at);
    return hit && hit->GetInParents<Touchable>() == one.button.Get();
}

static std::vector<std::pair<Ref<const Touchable>, double>> s_came;  // by themselves, and when

static std::vector<KnownButton> ButtonsInSight() {
    std::vector<Button*> buttons;
    World::Get().Root().GetAll(buttons);
    std::vector<KnownButton> known;
    for (const Button* button : buttons)
        if (button->IsActive()) known.push_back({button, PlaceOf(*button), button->quick ? "" : WordsOf(*button)});
    return known;
}

void LastTap::Hear(const Touch& touch, const Touchable* on) {
    const double now = World::Get().clock.realNow;
    if (const auto* list = dynamic_cast<const ScrollView*>(on); list && touch.isDrag) s_last.scrolled = {now, list};
    if (touch.isDrag || (on && !dynamic_cast<const Button*>(on))) return;  // it only stopped a list
    s_last = {now, touch.at, !on, on, ButtonsInSight(), s_last.scrolled};
    std::erase_if(s_last.known, [](const auto& one) { return IsNear(one.at, s_last.at) && !CanBeHit(one); });
}

// What lies in the list now has slid there under his finger.
static bool HasJustScrolled(const Touch& touch, const Button& button) {
    const ScrollView* list = s_last.scrolled.list;
    if (!list || button.quick || touch.since >= s_last.scrolled.when + LastTap::kGlance) return false;
    const Node* node = &button.GetNode();
    while (node && node != &list->GetNode()) node = node->Parent();
    return node;
}

void LastTap::Renew() {
    std::erase_if(s_last.known, [](const KnownButton& one) { return one.button.Get() == s_last.on.Get(); });
    s_last.isOnNone = false;
}
void LastTap::HasCome(const Touchable& button) {
    const double now = World::Get().clock.realNow;
    std::erase_if(s_came, [&](const auto& came) { return !came.first || now >= came.second + kGlance; });
    s_came.emplace_back(&button, now);
}
void LastTap::Forget() { s_last = {}, s_came.clear(); }

bool LastTap::Means(const Touch& touch, const Touchable* target) {
    const auto hasJustCome = [&](const auto& came) {
        return came.first.Get() == target && touch.since < came.second + kGlance;
    };
    if (target && std::ranges::any_of(s_came, hasJustCome)) return false;
    const auto* button = dynamic_cast<const Button*>(target);
    if (button && HasJustScrolled(touch, *button)) return false;
    const bool isThere = IsNear(touch.at, s_last.at);
    if (touch.since >= s_last.when + (isThere ? kLook : kGlance)) return true;
    if (!button) return !isThere || s_last.isOnNone;
    if (!isThere && button->quick) return true;
    if (isThere && !s_last.isOnNone && s_last.on.Get() != target) return false;
    const auto known = std::ranges::find(s_last.known, target, [](const KnownButton& one) { return one.button.Get(); });
    if (known == s_last.known.end() || !IsNear(known->at, PlaceOf(*button))) return false;  // as a ring that has moved
    if (button->quick) return true;
    const std::string words = WordsOf(*button);
    if (s_last.on.Get() != target) return known->words == words;   // the price may be another now
    return WithoutNumbers(known->words) == WithoutNumbers(words);  // he goes on: one level more for a little more
}

bool LastTap::Means(Vec2 pixel) {
    const Node* hit = Ui::Get().At(pixel);
    Touch touch;
    touch.at = pixel, touch.since = World::Get().clock.realNow;
    return Means(touch, hit ? hit->GetInParents<Touchable>() : nullptr);
}
