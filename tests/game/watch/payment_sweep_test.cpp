#include "../touch_simulator.h"
#include "battle/heroes/base_hero.h"
#include "battle/statuses/afflict.h"
#include "hud/buy_back_hero.h"
#include "hud/hero_button.h"
#include "hud/tower_ring.h"
#include "ids/effect_id.h"
#include "player/progress.h"
#include "tap_sweep.h"
#include "ui/text.h"

#include <gtest/gtest.h>

// What the player pays for happens, or it costs nothing.
namespace {

class PaymentSweep : public BattleSweep {
public:
    explicit PaymentSweep(unsigned seed)
        : BattleSweep(seed,
                      [seed](BattleSetup& battle) {
                          battle.heroes.clear();
                          for (size_t i = 0; i < 3; ++i)
                              battle.heroes.push_back(kHeroes[(seed * 5 + i * 4) % kHeroes.size()]);
                      },
                      {640, 360}) {}

    // An enemy that stays almost where it is.
    BaseEnemy& PlaceEnemy(int id, const RoadPlace& place) {
        BaseEnemy& enemy = SpawnEnemy(id, place);
        Afflict::Slow(enemy, 95, 60);
        enemy.health = enemy.maxHealth = 5000;
        Run(0.3f);
        return enemy;
    }
    // Beyond the edge of the battlefield, of which the screen may show a little, nothing can be aimed at.
    static bool IsInView(const Vec3& place) {
        const MapController& map = *Battle::Current().map;
        return TapSweep::FindPixel(place) && map.IsInPicture(place) && !map.IsHidden(place);
    }
    // Whether an item or skill at the mouth of a tunnel hits those who come out.
    bool ReachesOpenRoad(Vec2 place, float reach) {
        constexpr float kStep = 0.1f;
        for (const GateLanes& gate : Map().AllLanes())
            for (const std::shared_ptr<Lane>& lane : gate.lanes)
                for (float distance = 0; distance < lane->length; distance += kStep) {
                    const Vec2 at = lane->PositionAt(distance / lane->length);
                    if ((at - place).Length() < reach && !Map().IsInTunnel(at)) return true;
                }
        return false;
    }
    static void Tap(const Vec3& place) { CameraController::Instance->SimulateTap(Camera::Main()->ToScreen(place)); }
    // Runs until the condition holds. Returns false if it never does in this time.
    bool Await(float seconds, const std::function<bool()>& condition) {
        for (; seconds > 0 && !condition(); seconds -= 0.1f) Run(0.1f);
        return condition();
    }
};

const std::vector<int> kFlyers{14, 22, 29};

bool IsCaught(const BaseUnit& unit) { return !unit.IsDetectable(); }  // by a griffin

}  // namespace

TEST(RandomSweeps, ItemsReachWhatTheyAreAimedAt) {
    RunRandomSeeds(2, [](unsigned seed) {
        PaymentSweep sweep(seed);
        sweep.Try(IsLongRun() ? 200 : 30, [&] {
            const PowerType type = PowerType(sweep.Roll(5));
            ItemButton& button = *InventoryButton::Instance->itemButtons[size_t(type)];
            button.myItem->ReduceCooldown(1000);
            int& stock = Profile<Progress>().GetPowerItem(int(type))->quantity;
            stock = 1;
            const bool isWard = type == PowerType::HealingWard;
            const bool hitsFlyers = type == PowerType::Meteor || type == PowerType::Frozen;
            BaseUnit* aim = nullptr;
            if (isWard) {
                aim = &sweep.SpawnHero(Battle::Current().setup.heroes[0], sweep.PickRoadPlace().Position());
                aim->health = 1;
            } else {
                const bool isFlyer = hitsFlyers && sweep.Roll(3) == 0;
                aim =
                    &sweep.PlaceEnemy(sweep.PickOne(isFlyer ? kFlyers : BattleSweep::kWalkers), sweep.PickLanePlace());
            }
            const float health = aim->health;
            const size_t effects = aim->myEffects.size();
            InventoryButton::Instance->OnItemSelected(button);
            const Vec3 body = aim->EffectPoint();
            const bool isVisible = sweep.IsInView(body);
            sweep.Describe(button.myItem->myIcon + " on " + aim->MyName() + " at " + std::to_string(body.x) + "," +
                           std::to_string(body.y) + (isVisible ? " visible" : " hidden"));
            const bool isHead = isVisible && !aim->IsDetectable();  // above the roof of a tunnel, where nothing hits it
            sweep.Tap(body);
            const std::string name = "item " + std::to_string(int(type));
            if (stock == 1) {
                if (isVisible && !isHead) sweep.Report(*aim, "is in view, and " + name + " is refused there");
                return;
            }
            if (!isVisible && !aim->IsType(UnitType::FLY)) {  // flyers are above the tunnel
                const Vec2 place = sweep.Map().FeetPosition(body);
                if (sweep.Map().IsInTunnel(place) && !sweep.ReachesOpenRoad(place, button.myItem->Reach()))
                    sweep.Report(*aim, "is hidden in a tunnel, and " + name + " is wasted there");
                return;
            }
            if (type == PowerType::Meteor) return;  // the stars fall at random places around the unit
            const bool works = sweep.Await(type == PowerType::Cobble ? 8 : 4, [&] {
                return isWard ? aim->HasEffect(EffectId::REGEN_1)
                              : aim->health < health || aim->myEffects.size() > effects;
            });
            if (!works && !isHead && !IsCaught(*aim)) sweep.Report(*aim, "is not reached by " + name);
        });
    });
}

TEST(RandomSweeps, SkillsAreCastAtEveryEnemyInView) {
    RunRandomSeeds(2, [](unsigned seed) {
        PaymentSweep sweep(seed);
        sweep.Try(IsLongRun() ? 200 : 30, [&] {
            std::vector<HeroButton*> buttons;
            Battle::RootNode()->GetAll(buttons);
            const int index = sweep.Roll(int(Battle::Current().setup.heroes.size()));
            const int id = Battle::Current().setup.heroes[size_t(index)];
            const BattleSweep::RoadPlace post = sweep.PickRoadPlace();
            BaseHero& hero = sweep.SpawnHero(id, post.Position());
            const auto target = sweep.Beside(post, float(sweep.Roll(60) - 30) / 10);
            BaseEnemy& enemy = sweep.PlaceEnemy(sweep.PickOne(BattleSweep::kWalkers), target);
            SkillButton& button = *buttons[size_t(index)]->skillButton;
            SkillCharges& charges = hero.skillModule.charges;
            BattleHud::Instance->DeselectAll();
            charges.RefillAfter(0);
            if (hero.IsStunned() || !hero.skillModule.canCast || button.IsSelected()) return;
            const int before = charges.Count();
            button.OnPressed();
            const Vec3 body = enemy.EffectPoint();
            // The head of a unit deep in a tunnel may be in view above the roof, where nothing hits it.
            const bool isVisible = sweep.IsInView(body) && enemy.IsDetectable();
            const bool isAimed = hero.skillModule.PlayerSkill()->needsTargetPosition;
            const std::string what = hero.MyName() + " at " + std::to_string(hero.Position().x) + "," +
                                     std::to_string(hero.Position().y) + " aims at " + enemy.MyName() + " at " +
                                     std::to_string(body.x) + "," + std::to_string(body.y) +
                                     (isVisible ? " visible" : " hidden");
            if (isAimed) sweep.Tap(body);
            if (!hero.skillModule.hasPendingSkill && charges.Count() == before) {
                if (isVisible) sweep.Describe(what), sweep.Report(hero, "is refused the skill on an enemy in view");
                return;
            }
            if (!sweep.Await(15, [&] { return charges.Count() < before || hero.isDead; }))
                sweep.Describe(what), sweep.Report(hero, "does not cast");
        });
    });
}

// Each option of the ring takes or gives exactly the gold that it shows, for exactly the tower that it shows.
TEST(RandomSweeps, TowersCostWhatTheirOptionsShow) {
    RunRandomSeeds(2, [](unsigned seed) {
        PaymentSweep sweep(seed);
        BattleResources& resources = Battle::Current().resources;
        sweep.Try(IsLongRun() ? 60 : 8, [&] {
            TowerSlot& slot = *sweep.PickOne(sweep.Map().Slots());
            Battle::Current().plan.SetStartedWaves(sweep.Roll(2));
            for (int i = 0; i < 14; ++i) {
                resources.SetGold(sweep.Roll(4) ? 5000 : sweep.Roll(300));
                slot.OnPressed();
                std::vector<TowerButton*> options;
                for (TowerButton* option : TowerRing::Instance->buttons)
                    if (option->IsActive() && (option->id != 5 || sweep.Roll(4) == 0)) options.push_back(option);
                TowerButton& option = *sweep.PickOne(options);
                const std::string price = option.price->IsActiveSelf() ? option.cost->ShownText() : "0";
                const int gold = resources.Gold(), shown = std::atoi(price.c_str());
                const bool isSale = price.starts_with("+");
                const BaseTower* next = TowerRing::Instance->Tower() ? TowerRing::Instance->NextTower(option)
                                                                     : TowerSpawner::BasicTower(option.id);
                const auto levels = [&] {
                    int sum = 0;
                    if (slot.myTower)
                        for (const UnitSkill& skill : slot.myTower->mySkills) sum += skill.level;
                    return sum;
                };
                const int skillsBefore = levels();
                const Ref<BaseTower> before = slot.myTower;
                option.PressButton(), sweep.Run(0.2f);
                const bool isTroop = BattleHud::Instance->UIState() != UI_STATE::SOFT;
                if (!isTroop) option.PressButton();
                BattleHud::Instance->DeselectAll();
                const std::string name = "An option for " + price;
                sweep.Describe(name + " with " + std::to_string(gold) + " gold at option " + std::to_string(option.id));
                const int change = resources.Gold() - gold;
                const bool hasTower = slot.myTower && slot.myTower != before.Get() && next &&
                                      slot.myTower->id == next->id && slot.myTower->level == next->level &&
                                      slot.myTower->branch == next->branch;
                const bool isDone = isSale ? !slot.myTower : hasTower || levels() > skillsBefore;
                if (isDone && change != (isSale ? shown : -shown))
                    sweep.Report(*next, "changes the gold by " + std::to_string(change) + " for " + price);
                if (!isDone && change != 0) sweep.Report(*next, "takes gold for nothing");
                if (!isDone && shown > 0 && (isSale || shown <= gold))
                    sweep.Report(*next, "is not built or taught although the player can pay");
                sweep.Run(0.3f);
            }
        });
    });
}

// In the cup, a dead hero returns for at most the gold that the button shows when it is tapped.
TEST(RandomSweeps, HeroesReturnForTheShownPrice) {
    RunRandomSeeds(2, [](unsigned seed) {
        PaymentSweep sweep(seed);
        Battle& battle = Battle::Current();
        battle.setup.mode = GameMode::TOURNAMENT;
        std::vector<BuyBackHero*> buttons;
        for (size_t i = 0; i < battle.setup.heroes.size(); ++i) {  // other modes have switched theirs off
            Node& original = *Battle::RootNode()->Find("BuyBack_" + std::to_string(i));
            buttons.push_back(&Instantiate(*original.Get<BuyBackHero>(), original.Parent()));
            buttons.back()->GetNode().SetActive(true);
        }
        TouchSimulator fingers([&](float) { sweep.Run(0.1f); });
        sweep.Try(IsLongRun() ? 100 : 10, [&] {
            battle.buyBackCount = sweep.Roll(3);
            for (const int id : battle.setup.heroes) {
                BaseHero& hero = sweep.SpawnHero(id, sweep.PickRoadPlace().Position());
                hero.level = 1 + sweep.Roll(30);
                if (sweep.Roll(4)) hero.ReceiveAttack({BaseUnit::kKnockOutDamage, DamageType::KO, AttackType::MELEE});
            }
            sweep.Run(0.6f);
            for (int i = 0; i < 6; ++i) {
                const BuyBackHero& button = *sweep.PickOne(buttons);
                const BaseHero& hero = *button.hero->MyHero();
                battle.resources.SetGold(sweep.Roll(3) ? 20000 : sweep.Roll(4000));
                const float pause = float(1 + sweep.Roll(12)) / 10;
                sweep.Run(pause);
                const Vec2 pixel = Layout::FrameOf(*button.activeGo).Middle();
                const Node* hit = Ui::Get().FindNodeAt(pixel);
                if (!hero.isDead || !hit || hit->GetInParents<BuyBackHero>() != &button) continue;
                fingers.SendTouch(SDL_FINGERDOWN, 1, pixel), sweep.Run(0.1f);
                const int gold = battle.resources.Gold(), shown = std::atoi(button.goldLb->ShownText().c_str());
                const bool wasDead = hero.isDead, isOffered = !button.blockGo->IsActive();
                fingers.SendTouch(SDL_FINGERUP, 1, pixel);
                const int paid = gold - battle.resources.Gold();
                sweep.Describe("shows " + std::to_string(shown) + ", costs " + std::to_string(paid) + " of " +
                               std::to_string(gold));
                if (paid > shown) sweep.Report(hero, "costs more than the button shows");
                if (paid > 0 && hero.isDead) sweep.Report(hero, "does not return although the player has paid");
                if (wasDead && isOffered && hero.isDead && pause > 0.5f) sweep.Report(hero, "cannot be bought back");
            }
        });
    });
}
