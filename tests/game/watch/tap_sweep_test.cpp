#include "battle/camera_controller.h"
#include "battle/heroes/base_hero.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/statuses/afflict.h"
#include "battle/towers/base_tower.h"
#include "battle_sweep.h"
#include "hud/battle_hud.h"
#include "picture/camera.h"

#include <gtest/gtest.h>

// What the player taps gets the order, beside every neighbour.
namespace {

std::string NameOf(const TapTarget* target) {
    if (const auto* slot = dynamic_cast<const TowerSlot*>(target)) return slot->myTower ? "a tower" : "an empty slot";
    if (const auto* unit = dynamic_cast<const BaseUnit*>(target)) return unit->MyName();
    return target ? dynamic_cast<const Component*>(target)->GetNode().name : "nothing";
}

class TapSweep : public BattleSweep, public Tracked {
public:
    explicit TapSweep(unsigned seed)
        : BattleSweep(
              seed,
              [seed](BattleSetup& battle) {
                  battle.heroes.clear();
                  for (size_t i = 0; i < 3; ++i) battle.heroes.push_back(kHeroes[(seed * 5 + i * 4) % kHeroes.size()]);
              },
              kScreens[seed / 40 % std::size(kScreens)]) {
        BattleEvents::SelectUnit.Add<&TapSweep::HandleSelectUnit>(this);
        TowerSlot::Pressed.Add<&TapSweep::HandleSlotPressed>(this);
    }

    // Builds towers around a random slot, lets units stand between them, and looks there from a random distance.
    void MakeCrowd() {
        const std::vector<Ref<TowerSlot>>& slots = Map().Slots();
        const Vec3 middle = PickOne(slots)->GetNode().Position();
        for (size_t i = 0; i < slots.size(); ++i) {
            if ((slots[i]->GetNode().Position() - middle).Length() > 4 || Roll(2)) continue;
            const int level = Roll(4);
            BattleRun::BuildTower(i, Roll(4), level, level == 3 ? Roll(2) : 0);
        }
        const auto near = [&] {
            return Map().NearestWalkable(Vec2(middle) + Vec2{float(Roll(30) - 15) / 10, float(Roll(30) - 15) / 10},
                                         middle);
        };
        for (const int hero : Battle::Current().setup.heroes)
            if (Roll(3)) SpawnHero(hero, GroundPosition(near()));
        for (int i = Roll(4); i > 0; --i) {
            RoadPlace nearest = PickLanePlace();
            const auto distance = [&](const RoadPlace& place) { return (place.Position() - middle).Length(); };
            for (int k = 0; k < 30; ++k)
                if (const RoadPlace other = PickLanePlace(); distance(other) < distance(nearest)) nearest = other;
            SpawnEnemy(Roll(31), nearest);
        }
        Camera& camera = *Camera::Main();
        camera.SetZoom(camera.minZoom + (camera.maxZoom - camera.minZoom) * float(Roll(5)) / 4,
                       Ui::Get().Pixels() * 0.5f);
        camera.MoveTo(Vec2(middle) + Vec2{float(Roll(5) - 2), float(Roll(5) - 2)});
        Run(1);
    }

    // The pixel where the player sees this unit's body, or none if it is outside the picture or under a button.
    static std::optional<Vec2> FindPixel(const BaseUnit& unit) {
        if (unit.myAnim->opacity <= 0 || !unit.myAnim->IsActive()) return std::nullopt;  // cursed heroes
        const Camera& camera = *Camera::Main();
        const Vec2 pixel = camera.ToScreen(unit.EffectPoint() + camera.DrawOffsetOf(*unit.myAnim));
        const Vec2 screen = Ui::Get().Pixels();
        const bool isOutside = pixel.x < 0 || pixel.y < 0 || pixel.x >= screen.x || pixel.y >= screen.y;
        return isOutside || Ui::Get().FindNodeAt(pixel) ? std::nullopt : std::optional(pixel);
    }
    // A unit in front may get the tap, since the game judges pictures by their boxes.
    static bool Covers(const TapTarget* other, const BaseUnit& unit, Vec2 pixel) {
        const auto* slot = dynamic_cast<const TowerSlot*>(other);
        const auto* front = slot ? slot->myTower.Get() : dynamic_cast<const BaseUnit*>(other);
        if (!front || !front->myAnim) return false;
        const Camera& camera = *Camera::Main();
        const Vec2 offset = camera.DrawOffsetOf(*front->myAnim), place = camera.ToScene(pixel) - offset;
        const Drawable::Box box = front->myAnim->RestBounds();
        const float y = front->Position().y + offset.y, unitY = unit.Position().y + camera.DrawOffsetOf(*unit.myAnim).y;
        const bool isInFront =
            front->myAnim->layer != unit.myAnim->layer ? front->myAnim->layer > unit.myAnim->layer : y <= unitY;
        constexpr float kMargin = 0.3f;  // it may have moved since the tap
        return isInFront && place.x >= box.from.x - kMargin && place.x <= box.to.x + kMargin &&
               place.y >= box.from.y - kMargin && place.y <= box.to.y + kMargin;
    }

    const TapTarget* selected = nullptr;  // since the last tap
    void Tap(Vec2 pixel) {
        selected = nullptr;
        CameraController::Instance->SimulateTap(pixel);  // not ignored after a cutscene, unlike a finger
    }
    // A tap on a tower opens the ring of its slot.
    static const TapTarget* WithoutTower(const TapTarget* target) {
        const auto* tower = dynamic_cast<const BaseTower*>(target);
        return tower ? tower->mySlot.Get() : target;
    }

private:
    static constexpr Vec2 kScreens[]{{640, 360}, {800, 360}, {480, 360}, {576, 360}};
    void HandleSelectUnit(BaseUnit* unit) { selected = WithoutTower(unit); }
    void HandleSlotPressed(TowerSlot* slot) { selected = slot; }
};

}  // namespace

TEST(RandomSweeps, TapsSelectWhatIsInFront) {
    RunRandomSeeds(2, [](unsigned seed) {
        TapSweep sweep(seed);
        sweep.Try(IsLongRun() ? 100 : 15, [&] {
            sweep.MakeCrowd();
            std::vector<BaseUnit*> living = BattleSweep::Living<BaseUnit>();
            std::erase_if(living, [](const BaseUnit* unit) { return unit->MyName().empty(); });  // a tower's crew
            const std::vector<PooledRef<BaseUnit>> units(living.begin(), living.end());
            for (int i = 0; i < 8 && !units.empty(); ++i) {
                const BaseUnit* unit = sweep.PickOne(units);
                const bool isScene = CameraController::Instance->cameraState == CAMERA_STATE::LOCK;  // a boss speaks
                const std::optional<Vec2> pixel =
                    unit && unit->myAnim && !unit->isDead && !isScene ? TapSweep::FindPixel(*unit) : std::nullopt;
                if (!pixel) continue;
                sweep.Describe("tap on " + unit->MyName() + " at " + std::to_string(pixel->x) + "," +
                               std::to_string(pixel->y));
                sweep.Tap(*pixel);
                if (sweep.selected != TapSweep::WithoutTower(unit) && !TapSweep::Covers(sweep.selected, *unit, *pixel))
                    sweep.Report(*unit, "is tapped, and selected is " + NameOf(sweep.selected));
                BattleHud::Instance->DeselectAll();
                sweep.Run(0.1f);
            }
        });
    });
}

// Also if neighbours stand there, and a stun postpones the order.
TEST(RandomSweeps, TapsSendTheSelectedHero) {
    RunRandomSeeds(2, [](unsigned seed) {
        TapSweep sweep(seed);
        sweep.Try(IsLongRun() ? 100 : 15, [&] {
            sweep.MakeCrowd();
            BaseHero* hero = HeroSpawner::FindActiveHero(sweep.PickOne(Battle::Current().setup.heroes));
            if (!hero || CameraController::Instance->cameraState == CAMERA_STATE::LOCK) return;
            const Vec2 place = sweep.PickRoadPlace().Position(), pixel = Camera::Main()->ToScreen(place);
            const Vec2 screen = Ui::Get().Pixels();
            if (pixel.x < 0 || pixel.y < 0 || pixel.x >= screen.x || pixel.y >= screen.y) return;
            const bool isPostponed = sweep.Roll(2);
            if (isPostponed) Afflict::Stun(*hero, 1);
            hero->SelectUnit();
            if (Ui::Get().FindNodeAt(pixel)) return;
            sweep.Describe("is sent to " + std::to_string(place.x) + "," + std::to_string(place.y) +
                           (isPostponed ? " while stunned" : ""));
            sweep.Tap(pixel);
            sweep.Run(isPostponed ? 2 : 0.1f);
            if (hero->isDead || hero->IsStunned()) return;
            if ((Vec2(hero->movementModule->rallyPoint) - place).Length() > 0.1f)
                sweep.Report(*hero, "does not get the order to go where the player taps");
        });
    });
}
