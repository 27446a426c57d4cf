#include "checked_touches.h"

#include "../random_seeds.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/heroes/hero_spawner.h"
#include "player/money.h"
#include "screens/screen_stack.h"
#include "ui/button.h"

#include <iostream>
#include <set>

static const std::string kMapName = "the map", kNothingName = "nothing";

CheckedTouches::CheckedTouches(std::function<void(float)> wait)
    : TouchSimulator([this, wait = std::move(wait)](float seconds) {
          const double before = World::Get().clock.realNow;
          wait(seconds);
          if (Screen* front = ScreenStack::Instance().Front(); std::exchange(m_frontScreen, front) != front)
              m_screenChangedAt = before;
      }) {
    BattleEvents::NewTowerBuilt.Add<&CheckedTouches::OnTowerBuilt>(this);
    BattleEvents::SellTower.Add<&CheckedTouches::OnTowerSold>(this);
    BattleEvents::UpgradeSkill.Add<&CheckedTouches::OnSkillUpgraded>(this);
    BattleEvents::UseItem.Add<&CheckedTouches::OnItemUsed>(this);
    BattleEvents::WaveCalled.Add<&CheckedTouches::OnWaveCalled>(this);
    BattleEvents::RallyPointChosen.Add<&CheckedTouches::OnRallyDone>(this);
    BattleEvents::SecondRallyPointChosen.Add<&CheckedTouches::OnRallyDone>(this);
    Money::GemsSpent.Add<&CheckedTouches::OnCurrencySpent>(this);
    Money::CrystalsSpent.Add<&CheckedTouches::OnCurrencySpent>(this);
    Ui::Get().soundRequested.Add<&CheckedTouches::OnUiSound>(this);
}

// The click of a popup's button, which may end the battle or answer a question.
void CheckedTouches::OnUiSound(const std::string&) {
    if (m_pressedWidget.find("Scene/") != std::string::npos) RecordAction("answers");
}

static const Button* ButtonAt(Vec2 pixel) {
    const Node* hit = Ui::Get().FindNodeAt(pixel);
    return hit ? dynamic_cast<const Button*>(hit->GetInParents<Touchable>()) : nullptr;
}

static std::string NameOfTarget(Vec2 pixel) {
    if (!Ui::Get().FindNodeAt(pixel)) return kMapName;
    const Button* button = ButtonAt(pixel);
    return button ? WidgetPath(button->GetNode()) + "/" + std::to_string(button->Id()) : kNothingName;
}

// The charges of each hero's skill, without one that a pending cast will use.
static std::vector<int> AvailableCharges() {
    std::vector<int> all;
    if (!Battle::Exists()) return all;
    for (const BaseHero* hero : HeroSpawner::LivingHeroes())
        all.push_back(hero->skillModule.charges.Count() - hero->skillModule.hasPendingSkill);
    return all;
}

static bool IsNear(Vec2 one, Vec2 other, float units) { return (one - other).Length() <= units * Ui::Get().Scale(); }

std::string CheckedTouches::WhyUnintended(Vec2 at, const std::string& target) {
    constexpr double kPause = 0.3, kReactionTime = 0.25;
    constexpr double kReadTime = 0.35;  // the game waits 0.1 s longer, but this test sees the new screen a frame later
    const double now = World::Get().clock.realNow;
    if (at == m_appearedPosition && now < m_appearedAt + kReactionTime) return "which had just appeared by itself";
    const bool hasSeen =
        m_screenChangedAt >= m_tapSeries.startTime && now >= m_screenChangedAt + kReadTime;  // the new screen
    if (IsNear(at, m_tapSeries.position, 40) && now < m_tapSeries.lastTapTime + kPause && !hasSeen)
        return target == m_tapSeries.targetName ? "" : "in a series that began on " + m_tapSeries.targetName;
    m_tapSeries =
        Ui::Get().input.IsReadyForTap() && target != kNothingName ? TapSeries{at, target, now, now} : TapSeries{};
    return "";
}

void CheckedTouches::SendTouch(uint32_t type, int64_t finger, Vec2 at) {
    if (type == SDL_FINGERDOWN) {
        const std::string target = NameOfTarget(at);
        m_touches[finger] = {at, target, WhyUnintended(at, target), ButtonAt(at)};
    }
    TouchStart press = m_touches[finger];
    constexpr float kReleaseMargin = 100;  // a button still reacts this far outside its edge
    const bool isOnIt = IsNear(at, press.position, 130) ||
                        NameOfTarget(at) == press.targetName ||  // a conversation's button fills the screen
                        (press.button && Layout::FrameOf(press.button->GetNode()).Contains(at, kReleaseMargin));
    if (press.targetName != kMapName && !isOnIt) press.whyUnintended = "though the finger had left it";
    if (IsVerbose()) {
        const char* action = type == SDL_FINGERDOWN ? "presses" : type == SDL_FINGERUP ? "leaves" : "moves to";
        std::cout << World::Get().clock.realNow << ": finger " << finger << " " << action << " " << NameOfTarget(at)
                  << "\n";
    }
    const std::vector<int> before = AvailableCharges();
    m_actions.clear(), m_pressedWidget = press.targetName;
    TouchSimulator::SendTouch(type, finger, at);
    m_pressedWidget.clear();
    const std::vector<int> after = AvailableCharges();
    for (size_t i = 0; i < std::min(before.size(), after.size()); ++i)
        if (after[i] < before[i]) RecordAction("casts");
    if (!m_actions.empty() && !press.whyUnintended.empty() && violation.empty())
        violation = m_actions + "by a tap on " + press.targetName + ", " + press.whyUnintended;
    if (IsNear(at, m_tapSeries.position, 40)) m_tapSeries.lastTapTime = World::Get().clock.realNow;
}

bool CheckedTouches::WaitForChangeAt(Vec2 at, float seconds) {
    constexpr float kStep = 0.05f, kBeside = 16;  // canvas units
    const float beside = kBeside * Ui::Get().Scale();
    for (; seconds > 0; seconds -= kStep) {
        std::set<std::string> known{kMapName};
        for (const Vec2 offset : {Vec2{}, {beside, 0}, {-beside, 0}, {0, beside}, {0, -beside}})
            known.insert(NameOfTarget(at + offset));  // widgets that glide in from nearby are expected
        RunGame(kStep);
        if (known.contains(NameOfTarget(at))) continue;
        m_appearedPosition = at, m_appearedAt = World::Get().clock.realNow;
        return true;
    }
    return false;
}
