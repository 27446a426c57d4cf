#include "battle/camera_controller.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/units/health_bar_module.h"
#include "battle_run.h"
#include "ids/enemy_id.h"
#include "picture/camera.h"
#include "picture/health_bar.h"

#include <gtest/gtest.h>

struct Chooser : Engine::Tracked {
    const BaseUnit* chosen = nullptr;
    void Choose(BaseUnit* unit) { chosen = unit; }
};

TEST(ElbowRoom, WhoWouldHideEachOtherAreSeenApartThoughNobodyMoves) {
    PlayerProfile::Forget();
    Settings settings;
    BattleRun run(0);
    const WayPointRef lane = Battle::Now().map->GetWayPoint(0, LANE::MID);
    const Vec3 spot = lane->GetPositionByPercent(0.2f);
    std::vector<BaseEnemy*> crowd;
    constexpr size_t kMany = 5;
    for (size_t i = 0; i < kMany; ++i) {
        crowd.push_back(EnemySpawner::Instance->GetEnemy(EnemyId::SNUFFER_GOBLIN));
        crowd[i]->Init(lane);
        crowd[i]->Announce();
        crowd[i]->aiState = AI_STATE::NONE;
        crowd[i]->GetNode().SetPosition(spot);
        crowd[i]->myAnim->Play("idle");
        crowd[i]->EventTakeDamage({1, DamageType::DIRECT, AttackType::AOE, nullptr});  // his bar is seen
    }
    const Vec2& beside = crowd[0]->myAnim->beside;
    float fastest = 0;
    const auto watch = [&](int frames) {
        for (; frames > 0; --frames) {
            const Vec2 before = beside;
            run.program.Frame(1 / 60.0f);
            fastest = std::max(fastest, (beside - before).Length());
        }
    };
    watch(300);
    for (size_t i = 0; i < kMany; ++i) {
        const Vec2 own = crowd[i]->myAnim->beside;
        for (size_t k = 0; k < i; ++k) EXPECT_GT((own - crowd[k]->myAnim->beside).Length(), 0.25f);
        EXPECT_EQ(crowd[i]->healthBarModule->Get<HealthBar>()->beside, own);
        EXPECT_EQ(crowd[i]->Position(), spot);
    }
    Chooser chooser;
    BattleNews::SelectUnit.Add<&Chooser::Choose>(&chooser);
    const BaseEnemy* front = *std::ranges::min_element(crowd, {}, [](auto* one) { return one->myAnim->beside.y; });
    for (const float thickFinger : {0.0f, 0.3f}) {
        chooser.chosen = nullptr;
        const Vec2 tap = Vec2(spot) + front->myAnim->beside - Vec2{0, thickFinger};
        CameraController::Instance->SelectPointTutorial(Camera::Main()->ToScreen(tap));
        EXPECT_EQ(chooser.chosen, front) << "he is tapped where he is seen";
    }

    const Vec2 calm = beside;
    BaseEnemy* walker = EnemySpawner::Instance->GetEnemy(EnemyId::SNUFFER_GOBLIN);
    walker->Init(lane);
    walker->Announce();
    walker->PutDown(lane->GetPositionByPercent(0.2f - 1 / lane->length));
    watch(240);
    EXPECT_GT((walker->Position() - spot).Length(), 0.5f) << "he has passed them";
    EXPECT_LT((beside - calm).Length(), 0.02f) << "those who stand keep still";

    for (size_t i = 1; i < kMany; ++i)
        crowd[i]->EventTakeDamage({BaseUnit::kKnockOut, DamageType::KO, AttackType::AOE, nullptr});
    watch(240);
    EXPECT_LT(beside.Length(), 0.02f) << "there is room again";
    EXPECT_LT(fastest, 0.02f) << "nobody jumps";
    PlayerProfile::Forget();
}
