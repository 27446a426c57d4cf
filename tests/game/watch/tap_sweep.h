#pragma once
#include "base/types/upgrade_type.h"
#include "battle/camera_controller.h"
#include "battle/ground_position.h"
#include "battle/heroes/cobble.h"
#include "battle/towers/barrack_tower.h"
#include "battle/towers/soldiers/soldier.h"
#include "battle_sweep.h"
#include "hud/inventory_button.h"
#include "picture/camera.h"

// A sweep with a display that builds crowds of towers, heroes and enemies, and taps them.
class TapSweep : public BattleSweep, public Tracked {
public:
    // The map of the seed, or another one.
    explicit TapSweep(unsigned seed, std::optional<int> map = {})
        : BattleSweep(
              seed,
              [seed, map](BattleSetup& battle) {
                  battle.mapId = map.value_or(battle.mapId);
                  battle.heroes.clear();
                  for (size_t i = 0; i < 3; ++i) battle.heroes.push_back(kHeroes[(seed * 5 + i * 4) % kHeroes.size()]);
              },
              kScreens[seed / 40 % std::size(kScreens)]) {
        BattleEvents::SelectUnit.Add<&TapSweep::HandleSelectUnit>(this);
        TowerSlot::Pressed.Add<&TapSweep::HandleSlotPressed>(this);
    }

    // Builds towers around a random slot, lets units stand between them, and looks there from a random distance.
    void MakeCrowd() { MakeCrowdAround(PickOne(Map().Slots())->GetNode().Position()); }
    void MakeCrowdAround(const Vec3& middle) {
        BattleHud::Instance->DeselectAll();
        const std::vector<Ref<TowerSlot>>& slots = Map().Slots();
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

    BaseHero& SummonCobble() {
        InventoryButton::Instance->itemButtons[size_t(PowerType::Cobble)]->myItem->Use(PickRoadPlace().Position());
        Run(0.6f + float(Roll(8)) / 10);  // until the player sees him land
        return *Living<Cobble>().at(0);
    }

    // The pixel where the player sees this unit's body, or none if it is outside the picture or under a button.
    static std::optional<Vec2> FindPixel(const BaseUnit& unit) {
        if (unit.myAnim->opacity <= 0 || !unit.myAnim->IsActive()) return std::nullopt;  // cursed heroes
        const Camera& camera = *Camera::Main();
        return FindPixel(unit.EffectPoint() + camera.DrawOffsetOf(*unit.myAnim));
    }
    static std::optional<Vec2> FindPixel(const Vec3& place) {
        const Vec2 pixel = Camera::Main()->ToScreen(place), screen = Ui::Get().Pixels();
        const bool isOutside = pixel.x < 0 || pixel.y < 0 || pixel.x >= screen.x || pixel.y >= screen.y;
        return isOutside || Ui::Get().FindNodeAt(pixel) ? std::nullopt : std::optional(pixel);
    }
    // A unit in front may get the tap, since the game judges pictures by their boxes.
    static bool Covers(const TapTarget* other, const BaseUnit& unit, Vec2 pixel) {
        const Camera& camera = *Camera::Main();
        const float unitY = unit.Position().y + camera.DrawOffsetOf(*unit.myAnim).y;
        const auto* slot = dynamic_cast<const TowerSlot*>(other);
        if (slot && !slot->myTower) return slot->GetNode().Position().y <= unitY;
        if (slot)  // its soldiers at the door stand for it, too
            for (const Soldier* soldier : Living<Soldier>())
                if (WithoutTower(soldier) == slot && Covers(soldier, unit, pixel)) return true;
        const auto* front = slot ? slot->myTower.Get() : dynamic_cast<const BaseUnit*>(other);
        if (!front || !front->myAnim) return false;
        const Vec2 offset = camera.DrawOffsetOf(*front->myAnim), place = camera.ToScene(pixel) - offset;
        const Drawable::Box box = front->myAnim->RestBounds();
        const float y = front->Position().y + offset.y;
        const bool isInFront =
            front->myAnim->layer != unit.myAnim->layer ? front->myAnim->layer > unit.myAnim->layer : y <= unitY;
        constexpr float kMargin = 0.3f;  // it may have moved since the tap
        return isInFront && place.x >= box.from.x - kMargin && place.x <= box.to.x + kMargin &&
               place.y >= box.from.y - kMargin && place.y <= box.to.y + kMargin;
    }

    // While a boss speaks, the player cannot tap the map.
    static bool IsScene() { return CameraController::Instance->cameraState == CAMERA_STATE::LOCK; }

    const TapTarget* selected = nullptr;  // since the last tap
    void Tap(Vec2 pixel) {
        selected = nullptr;
        CameraController::Instance->SimulateTap(pixel);  // not ignored after a cutscene, unlike a finger
    }
    // A tap on a tower opens the ring of its slot, and so does one on its soldiers at the door.
    static const TapTarget* WithoutTower(const TapTarget* target) {
        const auto* soldier = dynamic_cast<const Soldier*>(target);
        if (soldier && soldier->IsAtTheDoor()) return soldier->myBarracks->mySlot;
        const auto* tower = dynamic_cast<const BaseTower*>(target);
        return tower ? tower->mySlot.Get() : target;
    }

private:
    static constexpr Vec2 kScreens[]{{640, 360}, {800, 360}, {480, 360}, {576, 360}};
    void HandleSelectUnit(BaseUnit* unit) { selected = WithoutTower(unit); }
    void HandleSlotPressed(TowerSlot* slot) { selected = slot; }
};
