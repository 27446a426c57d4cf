#include "battle/camera_controller.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/units/health_bar_module.h"
#include "battle_run.h"
#include "ids/enemy_id.h"
#include "picture/camera.h"
#include "picture/health_bar.h"

#include <gtest/gtest.h>

struct SelectionListener : Engine::Tracked {
    const BaseUnit* selected = nullptr;
    void OnSelected(BaseUnit* unit) { selected = unit; }
};

TEST(CrowdSpacing, OverlappingUnitsAreDrawnApartWithoutMoving) {
    PlayerProfile::Unload();
    LocalStorage settings;
    BattleRun run(0);
    const LaneRef lane = Battle::Current().map->GateLane(0, LANE::MID);
    const Vec3 spot = lane->PositionAt(0.2f);
    std::vector<BaseEnemy*> crowd;
    constexpr size_t kMany = 5;
    for (size_t i = 0; i < kMany; ++i) {
        crowd.push_back(EnemySpawner::Instance->GetEnemy(EnemyId::SNUFFER_GOBLIN));
        crowd[i]->Init(lane);
        crowd[i]->NotifySpawned();
        crowd[i]->aiState = AI_STATE::NONE;
        crowd[i]->GetNode().SetPosition(spot);
        crowd[i]->myAnim->Play("idle");
        crowd[i]->ReceiveDamage({1, DamageType::DIRECT, AttackType::AOE, nullptr});  // shows the health bar
    }
    const Vec2& drawOffset = crowd[0]->myAnim->drawOffset;
    float fastest = 0;
    const auto watch = [&](int frames) {
        for (; frames > 0; --frames) {
            const Vec2 before = drawOffset;
            run.program.RunFrame(1 / 60.0f);
            fastest = std::max(fastest, (drawOffset - before).Length());
        }
    };
    watch(300);
    for (size_t i = 0; i < kMany; ++i) {
        const Vec2 own = crowd[i]->myAnim->drawOffset;
        for (size_t k = 0; k < i; ++k) EXPECT_GT((own - crowd[k]->myAnim->drawOffset).Length(), 0.25f);
        EXPECT_EQ(crowd[i]->healthBarModule->Get<HealthBar>()->drawOffset, own);
        EXPECT_EQ(crowd[i]->Position(), spot);
    }
    HealthBarModule& bar = *crowd[0]->healthBarModule;
    bar.Hide(), bar.SetHp(1, 2);  // as after a wound late in the frame
    run.program.Redraw();
    EXPECT_EQ(bar.Get<HealthBar>()->drawOffset, drawOffset) << "a bar appears at its unit";
    SelectionListener chooser;
    BattleEvents::SelectUnit.Add<&SelectionListener::OnSelected>(&chooser);
    const BaseEnemy* front = *std::ranges::min_element(crowd, {}, [](auto* one) { return one->myAnim->drawOffset.y; });
    for (const float thickFinger : {0.0f, 0.3f}) {
        chooser.selected = nullptr;
        const Vec2 tap = Vec2(spot) + front->myAnim->drawOffset - Vec2{0, thickFinger};
        CameraController::Instance->SimulateTap(Camera::Main()->ToScreen(tap));
        EXPECT_EQ(chooser.selected, front) << "a unit is tapped where it is drawn";
    }

    const Vec2 offsetBefore = drawOffset;
    BaseEnemy* walker = EnemySpawner::Instance->GetEnemy(EnemyId::SNUFFER_GOBLIN);
    walker->Init(lane);
    walker->NotifySpawned();
    walker->PlaceOnLane(lane->PositionAt(0.2f - 1 / lane->length));
    watch(240);
    EXPECT_GT((walker->Position() - spot).Length(), 0.5f) << "the walker has passed the crowd";
    EXPECT_LT((drawOffset - offsetBefore).Length(), 0.02f) << "standing units keep their offset";

    for (size_t i = 1; i < kMany; ++i)
        crowd[i]->ReceiveDamage({BaseUnit::kKnockOutDamage, DamageType::KO, AttackType::AOE, nullptr});
    watch(240);
    EXPECT_LT(drawOffset.Length(), 0.02f) << "there is room again";
    EXPECT_LT(fastest, 0.02f) << "no unit jumps";
    PlayerProfile::Unload();
}
