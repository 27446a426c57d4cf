#include "watched_hand.h"

#include "../random_walk.h"
#include "battle/battle.h"
#include "battle/battle_news.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/tower_point_controller.h"
#include "hud/hero_button.h"
#include "hud/item_button.h"
#include "hud/start_wave_button.h"
#include "hud/tower_ring.h"
#include "player/money.h"
#include "screens/screen.h"
#include "ui/last_tap.h"

#include <iostream>
#include <set>

constexpr float kFar = 130;  // canvas units: not just beside a button
constexpr const char* kNothing = "nothing";
const std::string kMap = "the map: ";

// What may be answered unseen.
constexpr std::pair<std::string_view, std::string_view> kFree[]{
    {"PausePopupScene/Panel/Resume", "the battle goes on as if he had not paused it"},
    {"PausePopupScene/Panel/Choice/", "how fine pictures are: another tap takes it back"},
    {"PausePopupScene/Panel/Music", "the same"},
    {"PausePopupScene/Panel/Sound", "the same"},
    {"SelectHeroScene/Panel/Heroes/", "another tap leaves the hero at home again"},
    {"SelectHeroScene/Hint/Bubble", "some words go that have come by themselves, and nothing else"}};

WatchedHand::WatchedHand(std::function<void(float)> wait) : Hand(std::move(wait)) {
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
    const bool isFree =
        std::ranges::any_of(kFree, [this](const auto& one) { return m_pressed.starts_with(one.first); });
    if (!isFree && m_pressed.find("Scene/") != std::string::npos) Note("answers");
}

// What the next tap on the map would do. That a hero goes somewhere costs nothing, and a skill that opens again by
// itself is for whoever goes on with it.
std::string WatchedHand::Aimed() {
    if (!Battle::IsThere() || !Battle::Scene() || !BattleHud::Instance) return "";
    const UI_STATE state = BattleHud::Instance->MyUIState();
    const TowerRing* ring = TowerRing::Instance;
    if (state == UI_STATE::RALLY || state == UI_STATE::RALLY2)
        return (state == UI_STATE::RALLY ? "troop of " : "second troop of ") +
               (ring && ring->towerPlace ? ring->towerPlace->GetNode().name : "");
    if (state != UI_STATE::TARGET) return "";
    std::vector<ItemButton*> items;
    Battle::Scene()->GetAll(items);
    for (const ItemButton* item : items)
        if (item->selectedImage->IsActive()) return item->GetNode().name;
    std::vector<HeroButton*> heroes;
    Battle::Scene()->GetAll(heroes);
    for (const HeroButton* hero : heroes) {  // a skill also looks chosen while its hero is on his way to cast it
        const bool isChosen = hero->IsActive() && hero->mySkill->IsActive() && hero->mySkill->CheckIsSelect();
        if (isChosen && !hero->MyHero()->skillModule.skillActiveReady) return "skill of " + hero->GetNode().name;
    }
    return "a hero's way";
}

std::string WatchedHand::MeaningOf(Vec2 pixel) {
    const Node* hit = Ui::Get().At(pixel);
    if (!hit) return kMap + Aimed();
    const Touchable* target = hit->GetInParents<Touchable>();
    if (!target) return kNothing;
    std::string name = PathOf(target->GetNode()) + "/" + std::to_string(target->Id());
    if (const auto* option = target->Get<TowerButton>())
        name += " of " + TowerRing::Instance->towerPlace->GetNode().name + " for " + option->cost->Shown();
    if (target->GetNode().GetInParents<StartWaveButton>())
        name += " for wave " + std::to_string(Battle::Now().plan.CurrentWave());
    return name;
}

// It may be drawn to where it shall fall. Without one the map itself is drawn.
static bool IsAim(const std::string& meaning) { return meaning.starts_with(kMap) && meaning != kMap; }

// Less one that somebody is on his way to use.
static std::vector<int> Charges() {
    std::vector<int> all;
    if (!Battle::IsThere()) return all;
    for (const BaseHero* hero : HeroSpawner::GetListHeroActive())
        all.push_back(hero->skillModule.charges.Count() - hero->skillModule.skillActiveReady);
    return all;
}

void WatchedHand::Finger(uint32_t type, int64_t finger, Vec2 at) {
    const double now = World::Get().clock.realNow;
    if (type == SDL_FINGERDOWN) {
        const bool isCaught = m_lurking.at == at && m_lurking.cameAt >= 0;
        const std::string meaning = MeaningOf(at);
        const bool isHeard = Ui::Get().input.isOn && (meaning != kMap || Ui::Get().input.IsCalm());
        m_fingers[finger] = {.at = at,
                             .meaning = meaning,
                             .pressed = now,
                             .cameAt = isCaught ? m_lurking.cameAt : -1,
                             .isHeard = isHeard};
    }
    Touched press = m_fingers[finger];
    press.isAsAimed = IsAim(press.meaning) && MeaningOf(at) == press.meaning;
    if (WalksAloud()) {
        const char* deed = type == SDL_FINGERDOWN ? "presses" : type == SDL_FINGERUP ? "leaves" : "moves to";
        std::cout << now << ": finger " << finger << " " << deed << " " << MeaningOf(at) << "\n";
    }
    m_isElsewhere = (at - press.at).Length() > kFar * Ui::Get().Scale();
    const std::vector<int> before = Charges();
    m_deeds.clear();
    m_pressed = press.meaning;
    Hand::Finger(type, finger, at);
    m_pressed.clear();
    const std::vector<int> after = Charges();
    for (size_t i = 0; i < std::min(before.size(), after.size()); ++i)
        if (after[i] < before[i]) Note("casts");
    if (!m_deeds.empty()) Judge(press);
    if (type != SDL_FINGERUP) return;
    m_fingers.erase(finger);
    if (press.isHeard && (IsAim(press.meaning) || !m_isElsewhere))
        m_taps.push_back({.at = at, .meaning = press.meaning, .left = now});
    if (m_taps.size() > 6) m_taps.pop_front();
}

void WatchedHand::Judge(const Touched& press) {
    constexpr float kSamePlace = 40;  // canvas units
    constexpr double kSight = 0.25;   // seconds: nobody is faster
    const auto tell = [&](const std::string& why) {
        if (unseen.empty()) unseen = m_deeds + "by a tap on " + press.meaning + ", " + why;
    };
    if (m_isElsewhere && !IsAim(press.meaning)) tell("though the finger had left it");
    const auto isThere = [&](const Touched& tap) {
        return (tap.at - press.at).Length() <= kSamePlace * Ui::Get().Scale();
    };
    const bool goesOn =
        std::ranges::any_of(m_taps, [&](const Touched& tap) { return isThere(tap) && tap.meaning == press.meaning; });
    for (auto one = m_taps.rbegin(); one != m_taps.rend(); ++one) {
        const Touched& tap = *one;
        if (!isThere(tap)) break;  // who comes back means it
        const bool isMeanwhile = press.pressed < tap.left;
        const bool isOnMap = tap.meaning == kMap && IsAim(press.meaning);  // Ottoline, who is seen to
        if (tap.meaning == kNothing || isOnMap || (isMeanwhile && press.isAsAimed)) continue;
        if (isMeanwhile) tell("with another finger than the one that pressed it first");
        else if (!goesOn && press.pressed < tap.left + LastTap::kLook && tap.meaning != press.meaning)
            tell(std::to_string(press.pressed - tap.left) + " s after " + tap.meaning + " lay there");
    }
    if (press.cameAt >= 0 && press.pressed < press.cameAt + kSight)
        tell("which came there by itself " + std::to_string(press.pressed - press.cameAt) + " s before");
}

bool WatchedHand::Lurk(Vec2 at, float seconds) {
    constexpr float kLook = 0.05f, kBeside = 16;  // canvas units
    const float beside = kBeside * Ui::Get().Scale();
    const auto around = [&] {
        std::set<std::string> meanings;
        for (const Vec2 way : {Vec2{beside, 0}, {-beside, 0}, {0, beside}, {0, -beside}})
            meanings.insert(MeaningOf(at + way));
        return meanings;
    };
    m_lurking = {.at = at, .meaning = MeaningOf(at)};
    std::set<std::string> seen = around();  // what glides there from close by is no surprise
    std::string aim = Aimed();              // nor is the place that he chooses, when something else goes away
    for (; seconds > 0; seconds -= kLook) {
        Wait(kLook);
        if (std::string now = MeaningOf(at); now != m_lurking.meaning) {
            const bool isSurprise = !seen.contains(now) && (now != kMap + aim || aim != Aimed());
            m_lurking = {.at = at, .meaning = now, .cameAt = isSurprise ? World::Get().clock.realNow : -1};
            if (isSurprise) return true;
        }
        seen = around(), aim = Aimed();
    }
    return false;
}
