#include "base/random.h"
#include "battle/battle.h"
#include "battle/enemies/bite_skill.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/enemies/lane_geometry.h"
#include "battle/map_controller.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/spider_egg.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "ids/enemy_id.h"

// Throws eggs onto the road behind the boss. Spiders hatch from them while the boss lives. Some of the boss's bites are
// poisonous.
class GrannySpindleSkill1 : public BaseEnemySkill {
public:
    std::vector<EnemyId::Value> spiderIds;  // one is chosen at random for each egg
    Vec2 firePoint;                         // where the eggs start; for a figure that faces left
    float distanceBack = 2;                 // from the boss to where the eggs land, roughly
    SoundChoice eggSound, eggExplodeSound;
    FIELDS(BaseEnemySkill, spiderIds, firePoint, distanceBack, eggSound, eggExplodeSound)
    OPERATIONS(BaseEnemySkill, ThrowEggs)

    void SetData(const EnemySkillData& numbers) override {
        BaseEnemySkill::SetData(numbers);
        StartCooldown();  // so that the player sees the boss before the first eggs
    }
    void PlaySkill() override { StartClip("skill1"); }
    void ThrowEggs() { Start(ThrowingEggs()); }

protected:
    void OnCreate() override {
        BaseEnemySkill::OnCreate();
        enemy->onDealDamage.Add<&GrannySpindleSkill1::HandleOnDealDamage>(this);
    }

private:
    void HandleOnDealDamage(const Hit& hit) {
        if (hit.damage > 0 && hit.attackType == AttackType::MELEE && hit.victim && !hit.victim->isDead &&
            Random::Roll(data.Ratio()))
            Afflict::Poison(*hit.victim, data.valuePerTime, data.time, enemy);
    }

    Routine ThrowingEggs() {
        for (int i = 0; i < data.value && !enemy->isDead; ++i) {
            const Vec3 from = enemy->FigurePoint(firePoint);
            const Vec3 to = LaneGeometry::PositionBetween(*enemy->lane, PointBehind(), enemy->SegmentProgress(), 0.3f);
            eggSound.Play();
            Effect::Show(EffectId::EGGING_INIT, from);
            if (auto* egg = BulletSpawner::GetBullet<SpiderEgg>(BulletId::ENEMY_EGG_SPIDER, from))
                egg->Init(0.5f, to, Bind<&GrannySpindleSkill1::Hatch>(this));
            co_await Seconds(0.2f);
        }
    }

    int PointBehind() const {
        const int current = enemy->currentPoint;
        for (int i = current; i >= 1 && current >= 2; --i)
            if (Vec2(enemy->lane->points[size_t(i)] - enemy->Position()).Length() > distanceBack) return i;
        return current;
    }

    void Hatch(const Vec3& place) {
        eggExplodeSound.Play();
        Effect::Show(EffectId::EGGING_END, place, 2);
        EnemySpawner* spawner = EnemySpawner::Instance;
        MapController* map = Battle::Current().map;
        if (enemy->isDead || Battle::Current().IsDecided() || !spawner || !map || spiderIds.empty()) return;
        const int id = Random::Pick(spiderIds);
        if (BaseEnemy* spider = spawner->Summon(id, *enemy, map->GateLane(enemy->gate, true))) {
            spider->PlaceOnLane(place);
            spider->PauseMove(0.5f);
        }
    }
};
REGISTER_COMPONENT(GrannySpindleSkill1)
