#include "../touch_simulator.h"
#include "battle/heroes/base_hero.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/scenery/charged_scenery.h"
#include "battle/scenery/griffin.h"
#include "battle/statuses/afflict.h"
#include "battle/towers/barrack_tower.h"
#include "battle/towers/soldiers/soldier.h"
#include "hud/hero_button.h"
#include "hud/inventory_button.h"
#include "hud/tower_ring.h"
#include "hud/wave_buttons.h"
#include "picture/map_layout.h"
#include "player/progress.h"
#include "tap_sweep.h"
#include "ui/text.h"

#include <gtest/gtest.h>

// Wave buttons, flags, flowers and aimed skills work whatever the player was about to do.
namespace {

class ControlSweep : public TapSweep {
public:
    using TapSweep::TapSweep;

    enum Mode { FREE, HERO, RING, FLAG, SKILL, ITEM };
    // What the next tap on the map is meant for.
    Mode Prepare(Mode mode) {
        BattleHud::Instance->DeselectAll();
        const std::vector<int>& heroes = Battle::Current().setup.heroes;
        const int index = Roll(int(heroes.size()));
        hero = HeroSpawner::FindActiveHero(heroes[size_t(index)]);
        if (mode == HERO && hero) hero->SelectUnit();
        if (mode == RING) PickOne(Map().Slots())->OnPressed();
        if (mode == FLAG)
            if (BarrackTower* barracks = FindBarracks()) ChooseFlag(*barracks);
        if (mode == SKILL && hero) {
            std::vector<HeroButton*> buttons;
            Battle::RootNode()->GetAll(buttons);
            // no cooldown is short enough for a cast during the last one
            if (hero->skillModule.isSkillFinished) hero->skillModule.charges.RefillAfter(0);
            if (hero->skillModule.PlayerSkill()->needsTargetPosition) buttons[size_t(index)]->skillButton->OnPressed();
        }
        if (mode == ITEM) {
            ItemButton& item = *PickOne(InventoryButton::Instance->itemButtons);
            item.myItem->ReduceCooldown(1000);
            Profile<Progress>().GetPowerItem(item.myItem->id)->quantity = 1;
            InventoryButton::Instance->OnItemSelected(item);
        }
        const bool wasAiming = CameraController::Instance->isAiming;
        Run(0.4f);  // until the player's next tap
        const bool isAiming = CameraController::Instance->isAiming;
        if (isAiming && !wasAiming) BattleHud::Instance->DeselectAll();  // a skill that has selected itself again
        return (mode == SKILL || mode == ITEM) == (isAiming && wasAiming) ? mode : FREE;
    }
    BarrackTower* FindBarracks() {
        const std::vector<BarrackTower*> all = Living<BarrackTower>();
        return all.empty() ? nullptr : PickOne(all);
    }
    static void ChooseFlag(BarrackTower& barracks) {
        barracks.SelectUnit();
        for (TowerButton* option : TowerRing::Instance->buttons)
            if (option->IsActive() && option->id == 3) option->PressButton();
    }

    Ref<BaseHero> hero;
    TouchSimulator fingers{[this](float) { Run(0.1f); }};
};

}  // namespace

TEST(RandomSweeps, WaveButtonsCallWavesAtAnyMoment) {
    RunRandomSeeds(2, [](unsigned seed) {
        ControlSweep sweep(seed);
        Battle& battle = Battle::Current();
        WaveController& waves = *battle.waveController;
        sweep.Try(IsLongRun() ? 60 : 8, [&] {
            sweep.MakeCrowd();
            battle.plan.SetStartedWaves(sweep.Roll(battle.plan.WaveCount()));
            waves.remainingSeconds = 10 + sweep.Roll(20);
            waves.ForbidCall();  // hides the buttons of other gates
            waves.AllowCall(float(waves.remainingSeconds));
            const auto mode = sweep.Prepare(ControlSweep::Mode(sweep.Roll(6)));
            const bool isAiming = CameraController::Instance->isAiming;
            std::vector<StartWaveButton*> buttons;
            Battle::RootNode()->GetAll(buttons);
            std::erase_if(buttons, [](const StartWaveButton* one) { return !one->IsActive(); });
            const auto isCovered = [](const StartWaveButton& button) {
                const Node* above = Ui::Get().FindNodeAt(button.ScreenPosition());
                return above && above->GetInParents<StartWaveButton>() != &button;
            };
            if (buttons.empty() || TapSweep::IsScene()) return waves.ForbidCall();
            StartWaveButton& button = *sweep.PickOne(buttons);
            const Vec3 post = sweep.hero ? sweep.hero->movementModule->rallyPoint : Vec3();
            const int wave = battle.plan.StartedWaves();
            const std::string name = sweep.Situation() + " mode " + std::to_string(mode) + ": ";
            if (isCovered(button)) return waves.ForbidCall();  // by the ring
            sweep.fingers.Tap(button.ScreenPosition());
            EXPECT_EQ(button.IsSelected(), !isAiming) << name << "the wave button's first tap";
            const double tapTime = World::Get().clock.realNow;
            sweep.Run(0.3f);
            // A boss's speech closes all panels.
            const bool wasScene = World::Get().clock.realNow - tapTime > 1 || TapSweep::IsScene();
            if (!isAiming && !wasScene && !isCovered(button)) {
                const std::string bonus = button.bonus->GetInChildren<Text>()->ShownText();
                sweep.fingers.SendTouch(SDL_FINGERDOWN, 1, button.ScreenPosition());
                const int gold = battle.resources.Gold();
                sweep.fingers.SendTouch(SDL_FINGERUP, 1, button.ScreenPosition());
                EXPECT_EQ(battle.plan.StartedWaves(), wave + 1) << name << "the wave button's second tap";
                EXPECT_EQ("+" + std::to_string(battle.resources.Gold() - gold), bonus) << name;
                const bool isSent = sweep.hero && Vec2(sweep.hero->movementModule->rallyPoint) != Vec2(post);
                EXPECT_FALSE(isSent && mode == ControlSweep::HERO) << name << "the hero leaves";
            }
            waves.StopWaves();
            waves.ForbidCall();
            battle.plan.SetStartedWaves(0);
            BattleHud::Instance->DeselectAll();
        });
    });
}

TEST(RandomSweeps, FlagsSendTroopsWhereThePlayerTaps) {
    RunRandomSeeds(2, [](unsigned seed) {
        ControlSweep sweep(seed);
        sweep.Try(IsLongRun() ? 60 : 8, [&] {
            const size_t slot = size_t(sweep.Roll(int(sweep.Map().Slots().size())));
            sweep.MakeCrowdAround(sweep.Map().Slots()[slot]->GetNode().Position());
            if (BaseTower* tower = std::exchange(sweep.Map().Slots()[slot]->myTower, nullptr)) tower->OnSell();
            const int level = sweep.Roll(4);
            auto& barracks = *BattleRun::BuildTower(slot, 1, level, level == 3 ? sweep.Roll(2) : 0)->As<BarrackTower>();
            sweep.Run(0.5f);
            if (TapSweep::IsScene()) return;
            ControlSweep::ChooseFlag(barracks);
            EXPECT_EQ(BattleHud::Instance->UIState(), UI_STATE::RALLY) << sweep.Situation();
            sweep.Run(0.3f);
            if (BattleHud::Instance->UIState() != UI_STATE::RALLY) return;  // a boss has begun to speak
            BattleSweep::RoadPlace place = sweep.PickRoadPlace();
            const auto distance = [&] { return Vec2(place.Position() - barracks.Position()).Length(); };
            for (int i = 0; i < 50 && distance() > barracks.rallyRange; ++i) place = sweep.PickRoadPlace();
            const std::optional<Vec2> pixel = TapSweep::FindPixel(place.Position());
            if (!pixel || distance() > barracks.rallyRange) return;
            sweep.Describe("are sent to " + WriteText(place.Position()));
            sweep.Tap(*pixel);
            for (const Soldier* soldier : barracks.troops)
                if (!soldier->isDead && (PostOf(*soldier) - Vec2(place.Position())).Length() > 1)
                    sweep.Report(*soldier, "does not get the order to go where the player taps");
            EXPECT_FALSE(sweep.selected) << sweep.Situation();
        });
    });
}

TEST(RandomSweeps, AimedTapsSelectNothing) {
    RunRandomSeeds(2, [](unsigned seed) {
        ControlSweep sweep(seed);
        sweep.Try(IsLongRun() ? 60 : 8, [&] {
            sweep.MakeCrowd();
            const std::vector<BaseUnit*> living = BattleSweep::Living<BaseUnit>();
            const std::vector<PooledRef<BaseUnit>> units(living.begin(), living.end());
            for (int i = 0; i < 4 && !units.empty(); ++i) {
                sweep.Prepare(sweep.Roll(2) ? ControlSweep::SKILL : ControlSweep::ITEM);
                const BaseUnit* unit = sweep.PickOne(units);
                if (!CameraController::Instance->isAiming || TapSweep::IsScene() || !unit || !unit->myAnim) continue;
                const std::optional<Vec2> pixel = TapSweep::FindPixel(*unit);
                if (!pixel) continue;
                sweep.Describe("tap on " + unit->MyName());
                sweep.Tap(*pixel);
                EXPECT_FALSE(sweep.selected) << sweep.Situation();
                EXPECT_FALSE(CameraController::Instance->isAiming) << sweep.Situation();
            }
        });
    });
}

// Flowers and pods act on the enemies beside them when they are tapped, whatever the player was about to do. Spent
// ones leave the tap to the selected hero, until they are ready again.
TEST(RandomSweeps, FlowersAndPodsActWhenTapped) {
    static constexpr int kMaps[]{6, 10, 12, 14, 17, 22, 26, 27};
    RunRandomSeeds(2, [](unsigned seed) {
        ControlSweep sweep(seed, kMaps[seed % std::size(kMaps)]);
        std::vector<ChargedScenery*> all;
        sweep.Map().GetNode().GetAll(all);
        ASSERT_FALSE(all.empty());
        BattleEvents::NewWaveStarted.Raise(0);
        sweep.Try(IsLongRun() ? 60 : 8, [&] {
            ChargedScenery& scenery = *sweep.PickOne(all);
            const Vec3 place = scenery.GetNode().Position();
            if (!scenery.CanBeTapped()) sweep.Run(scenery.cooldown);
            sweep.MakeCrowdAround(place);
            const std::string name = sweep.Situation() + " " + scenery.GetNode().name + " at " + WriteText(place) + " ";
            EXPECT_TRUE(scenery.CanBeTapped()) << name << "is not ready after its cooldown";
            const auto mode = sweep.Prepare(ControlSweep::Mode(sweep.Roll(4)));
            const std::optional<Vec2> pixel = TapSweep::FindPixel(place + Vec3(0, 0.35f));
            if (!pixel || TapSweep::IsScene()) return;
            std::vector<BaseEnemy*> near = BattleSweep::Living<BaseEnemy>();
            std::erase_if(near, [&](const BaseEnemy* enemy) {
                return !enemy->myEffects.empty() || !enemy->IsDetectable() || enemy->IsType(UnitType::FLY) ||
                       enemy->IsType(UnitType::BOSS) ||
                       Vec2(enemy->Position() - place).Length() > scenery.EffectRadius() - 0.3f;
            });
            const PooledRef<BaseEnemy> enemy = near.empty() ? nullptr : near[0];
            const float health = enemy ? float(enemy->health) : 0;
            sweep.Tap(*pixel);
            const bool isUsed = !scenery.CanBeTapped();
            if (!isUsed) BattleHud::Instance->DeselectAll(), sweep.Tap(*pixel);
            if (sweep.selected) return;  // a unit stands in front of it
            EXPECT_TRUE(isUsed) << name << "does nothing in mode " << mode;
            sweep.Run(0.5f);
            if (enemy && !enemy->isDead && enemy->health >= health && enemy->myEffects.empty())
                sweep.Report(*enemy, "is not reached by the scenery beside it");

            sweep.Prepare(ControlSweep::HERO);
            const BaseHero* hero = sweep.hero;
            if (!hero || hero->isDead || hero->IsStunned() || !hero->movementModule->acceptsOrders) return;
            if (!hero->movementModule->allowsMoves) return;                // a curse has deselected the hero
            if (BattleHud::Instance->UIState() == UI_STATE::FREE) return;  // or a boss has spoken meanwhile
            if (TapSweep::IsScene() || Ui::Get().FindNodeAt(*pixel)) return;
            const Vec2 tap = Camera::Main()->ToScene(*pixel),
                       nearest = sweep.Map().IsWalkable(tap) ? tap : sweep.Map().NearestWalkable(tap, hero->Position());
            sweep.Tap(*pixel);
            if ((Vec2(hero->movementModule->rallyPoint) - nearest).Length() > 0.1f)
                sweep.Report(*hero, "is not sent to spent scenery");
        });
    });
}

// Griffins carry off an enemy that comes near, and another one after each cooldown.
TEST(RandomSweeps, GriffinsHuntAgainAndAgain) {
    static constexpr int kMaps[]{8, 21};
    RunRandomSeeds(2, [](unsigned seed) {
        ControlSweep sweep(seed, kMaps[seed % std::size(kMaps)]);
        const Griffin* griffin = sweep.Map().GetNode().GetInChildren<Griffin>();
        ASSERT_TRUE(griffin);
        const Vec2 perch = griffin->GetNode().Position();
        sweep.Try(IsLongRun() ? 20 : 3, [&] {
            const float radius = griffin->Get<Collider>()->Radius();
            BattleSweep::RoadPlace place = sweep.PickRoadPlace();
            // Near the edge of the map, the griffin waits until the enemy is well in view.
            const float edge = sweep.Map().Layout().size.x / 2 - 0.5f;
            while (Vec2(place.Position() - perch).Length() > radius || std::abs(place.Position().x) > edge)
                place = sweep.PickRoadPlace();
            BaseEnemy& enemy = sweep.SpawnEnemy(sweep.PickOne(BattleSweep::kWalkers), place);
            Afflict::Slow(enemy, 95, 100);
            constexpr float kLongestFlight = 12;
            for (float seconds = 0; seconds < kLongestFlight && !enemy.isDead; seconds += 0.5f) sweep.Run(0.5f);
            if (!enemy.isDead) sweep.Report(enemy, "is not carried off by the griffin beside it");
            sweep.Run(griffin->cooldown + 1);  // enemies that come meanwhile walk on
        });
    });
}

// The player was about to pay when the battle ended.
TEST(RandomSweeps, NothingIsPaidAfterTheEnd) {
    RunRandomSeeds(4, [](unsigned seed) {
        ControlSweep sweep(seed);
        const Battle& battle = Battle::Current();
        sweep.MakeCrowd();
        StartWaveButton* wave = WaveButtons::Instance->FindButton(0);
        const auto mode = sweep.Prepare(seed % 2 ? ControlSweep::RING : ControlSweep::ITEM);
        std::vector<TowerButton*> options;
        for (TowerButton* option : TowerRing::Instance->buttons)
            if (option->IsActive()) options.push_back(option);
        TowerButton* option = options.empty() ? nullptr : sweep.PickOne(options);
        Battle::Current().resources.SetGold(5000);
        if (option) option->PressButton();
        else if (mode != ControlSweep::ITEM && wave->IsActive()) wave->OnPressed();
        const auto count = [&] {
            std::vector<int> all{battle.resources.Gold(), battle.plan.StartedWaves()};
            for (const BaseItem& item : Profile<Progress>().powerItems) all.push_back(item.quantity);
            for (const TowerSlot* slot : sweep.Map().Slots()) all.push_back(slot->myTower && slot->myTower->IsBuilt());
            return all;
        };
        const std::vector<int> before = count();
        Battle::Current().Decide(sweep.Roll(2));
        if (option) option->PressButton();
        if (wave->IsActive()) wave->OnPressed(), wave->OnPressed();
        sweep.Tap(Camera::Main()->ToScreen(sweep.PickRoadPlace().Position()));
        EXPECT_EQ(count(), before) << "mode " << mode;
    });
}
