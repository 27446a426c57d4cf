#include "watched_hand.h"

#include "../random_walk.h"
#include "battle/battle.h"
#include "battle/battle_news.h"
#include "battle/heroes/hero_spawner.h"
#include "player/money.h"
#include "screens/screen_stack.h"
#include "ui/button.h"

#include <iostream>
#include <set>

static const std::string kMap = "the map", kNothing = "nothing";

WatchedHand::WatchedHand(std::function<void(float)> wait)
    : Hand([this, wait = std::move(wait)](float seconds) {
          const double before = World::Get().clock.realNow;
          wait(seconds);
          if (Screen* front = ScreenStack::Instance().Front(); std::exchange(m_front, front) != front)
              m_turnedAt = before;
      }) {
    BattleNews::NewTowerBuilt.Add<&WatchedHand::HearBuilt>(this);
    BattleNews::SellTower.Add<&WatchedHand::HearSold>(this);
    BattleNews::UpgradeSkill.Add<&WatchedHand::HearLearnt>(this);
    BattleNews::UseItem.Add<&WatchedHand::HearUsed>(this);
    BattleNews::WaveCalled.Add<&WatchedHand::HearWave>(this);
    BattleNews::RallyDone.Add<&WatchedHand::HearRally>(this);
    BattleNews::Rally2Done.Add<&WatchedHand::HearRally>(this);
    Money::GemsSpent.Add<&WatchedHand::HearPaid>(this);
    Money::CrystalsSpent.Add<&WatchedHand::HearPaid>(this);
    Ui::Get().sound.Add<&WatchedHand::HearSound>(this);
}

// A button of a popup has been pressed: it may end the battle, or answer a question.
void WatchedHand::HearSound(const std::string&) {
    if (m_pressed.find("Scene/") != std::string::npos) Note("answers");
}

static const Button* ButtonAt(Vec2 pixel) {
    const Node* hit = Ui::Get().At(pixel);
    return hit ? dynamic_cast<const Button*>(hit->GetInParents<Touchable>()) : nullptr;
}

static std::string MeaningOf(Vec2 pixel) {
    if (!Ui::Get().At(pixel)) return kMap;
    const Button* button = ButtonAt(pixel);
    return button ? PathOf(button->GetNode()) + "/" + std::to_string(button->Id()) : kNothing;
}

// Less one that somebody is on his way to use.
static std::vector<int> Charges() {
    std::vector<int> all;
    if (!Battle::IsThere()) return all;
    for (const BaseHero* hero : HeroSpawner::GetListHeroActive())
        all.push_back(hero->skillModule.charges.Count() - hero->skillModule.skillActiveReady);
    return all;
}

static bool IsNear(Vec2 one, Vec2 other, float units) { return (one - other).Length() <= units * Ui::Get().Scale(); }

std::string WatchedHand::WhyNot(Vec2 at, const std::string& on) {
    constexpr double kPause = 0.3, kGlance = 0.25, kSeen = 0.45;
    const double now = World::Get().clock.realNow;
    if (at == m_surprise && now < m_cameAt + kGlance) return "which has just come by itself";
    const bool hasSeen = m_turnedAt >= m_series.since && now >= m_turnedAt + kSeen;  // another screen
    if (IsNear(at, m_series.at, 40) && now < m_series.last + kPause && !hasSeen)
        return on == m_series.on ? "" : "in a series that began on " + m_series.on;
    m_series = Ui::Get().input.IsCalm() && on != kNothing ? Series{at, on, now, now} : Series{};
    return "";
}

void WatchedHand::Finger(uint32_t type, int64_t finger, Vec2 at) {
    if (type == SDL_FINGERDOWN) {
        const std::string on = MeaningOf(at);
        m_fingers[finger] = {at, on, WhyNot(at, on), ButtonAt(at)};
    }
    Touched press = m_fingers[finger];
    constexpr float kSlips = 100;  // off a button's edge, and it still hears him
    const bool isOnIt = IsNear(at, press.at, 130) || MeaningOf(at) == press.on ||  // a conversation's fills the screen
                        (press.button && Layout::FrameOf(press.button->GetNode()).Contains(at, kSlips));
    if (press.on != kMap && !isOnIt) press.wrong = "though the finger had left it";
    if (WalksAloud()) {
        const char* deed = type == SDL_FINGERDOWN ? "presses" : type == SDL_FINGERUP ? "leaves" : "moves to";
        std::cout << World::Get().clock.realNow << ": finger " << finger << " " << deed << " " << MeaningOf(at) << "\n";
    }
    const std::vector<int> before = Charges();
    m_deeds.clear(), m_pressed = press.on;
    Hand::Finger(type, finger, at);
    m_pressed.clear();
    const std::vector<int> after = Charges();
    for (size_t i = 0; i < std::min(before.size(), after.size()); ++i)
        if (after[i] < before[i]) Note("casts");
    if (!m_deeds.empty() && !press.wrong.empty() && unseen.empty())
        unseen = m_deeds + "by a tap on " + press.on + ", " + press.wrong;
    if (IsNear(at, m_series.at, 40)) m_series.last = World::Get().clock.realNow;
}

bool WatchedHand::Lurk(Vec2 at, float seconds) {
    constexpr float kLook = 0.05f, kBeside = 16;  // canvas units
    const float beside = kBeside * Ui::Get().Scale();
    for (; seconds > 0; seconds -= kLook) {
        std::set<std::string> known{kMap};
        for (const Vec2 way : {Vec2{}, {beside, 0}, {-beside, 0}, {0, beside}, {0, -beside}})
            known.insert(MeaningOf(at + way));  // what glides there from close by is no surprise
        Wait(kLook);
        if (known.contains(MeaningOf(at))) continue;
        m_surprise = at, m_cameAt = World::Get().clock.realNow;
        return true;
    }
    return false;
}
