#include "base/random.h"
#include "battle/battle.h"
#include "battle/camera_controller.h"
#include "battle/effects/effect_spawner.h"
#include "battle/enemies/base_enemy_skill.h"
#include "battle/map_controller.h"
#include "battle/statuses/healing_effect.h"
#include "battle/units/health_bar_module.h"
#include "ids/effect_id.h"
#include "king_dormund.h"

// When the King has lost enough health, he teleports, kills the units where he lands, and heals. Nothing can hurt the
// King before he walks again.
class KingDormundSkill4 : public BaseEnemySkill {
public:
    struct Landing {
        float progress = 0;  // percent of the middle lane
        int gate = 0;
        RECORD_FIELDS(progress, gate)
    };
    std::vector<Landing> landings;      // used in order
    EffectId::Value departure{};        // where the King vanishes
    EffectId::Value warning{}, bolt{};  // where he will land, and when he does
    FIELDS(BaseEnemySkill, landings, departure, warning, bolt)

    void SetData(const EnemySkillData& numbers) override {
        BaseEnemySkill::SetData(numbers);
        m_teleportCount = 0;
        m_hasSkippedCooldown = false;
    }
    // One teleport may ignore the cooldown.
    bool CanPlay() override {
        return enemy->CanUseSkill() && (isReady || !m_hasSkippedCooldown) && enemy->lane && !landings.empty() &&
               float(m_teleportCount) < data.stack &&
               enemy->health < enemy->maxHealth * ValueForTeleport(data.value, data.value1, data.value2) / 100;
    }
    void PlaySkill() override {
        if (!isReady) m_hasSkippedCooldown = true;
        ++m_teleportCount;
        StartCooldown(ValueForTeleport(data.cooldown, data.cooldown1, data.cooldown2));
        enemy->RemoveAllEffects();
        enemy->SetImmortalFor(kSkillTime);
        enemy->DelayAttack(kSkillTime);
        enemy->myAnim->SetTrigger("skill4");
        enemy->PlaySkillSound(2);
        Start(Teleporting());
    }

private:
    static constexpr float kSkillTime = 7.3f;

    Routine Teleporting() {
        const Landing destination =
            landings.empty() ? Landing() : landings[size_t(m_teleportCount - 1) % landings.size()];
        const MapController* map = Battle::Current().map;
        const LaneRef lane = map ? map->GateLane(destination.gate, false) : enemy->lane;
        const Vec3 landing = lane->PositionAt(destination.progress / 100);
        Effect::Show(departure, enemy->Position());
        PooledRef<Effect> marker = &Effect::Show(warning, landing).FillCircle(data.radius1);
        co_await Seconds(2.4f);

        // invisible until the landing
        enemy->BreakFree();
        enemy->aiState = AI_STATE::NONE;
        enemy->SetDetectable(false);
        if (enemy->healthBarModule) enemy->healthBarModule->GetNode().SetActive(false);
        if (map) enemy->gate = destination.gate;
        enemy->lane = lane;
        enemy->PlaceOnLane(landing);
        enemy->myAnim->opacity = 0;
        Effect::Show(EffectId::DORMUND_END_TELEPORT, landing);
        co_await Seconds(1);

        if (Effect* shown = marker) shown->End();
        Land(landing);
        co_await Seconds(2.7f);
        enemy->SetDetectable(true);
        enemy->CancelCombat();  // walks on
    }

    void Land(const Vec3& landing) {
        enemy->FaceNextPoint();  // the clip of his departure has kept him from it
        enemy->myAnim->opacity = 1;
        enemy->myAnim->Play("skill4_ready");
        enemy->PlaySkillSound(1);
        if (enemy->healthBarModule) enemy->healthBarModule->GetNode().SetActive(true);
        Effect::Show(EffectId::DORMUND_LIGHTNING_STAND_UP_EXPLODE, landing).FillCircle(data.radius1);
        FlashAround(landing);
        for (BaseUnit* unit : BaseEnemy::OpponentsWithin(landing, data.radius1))
            unit->ReceiveAttack({BaseUnit::kKnockOutDamage, DamageType::KO, AttackType::AOE, enemy});
        auto* healing = EffectSpawner::GetEffect<HealingEffect>(EffectId::DORMUND_HEALING_BUFF);
        const float healthFraction = ValueForTeleport(data.ratio, data.ratio1, data.ratio2) / 100;
        healing->SetHealingData(enemy, enemy->maxHealth * healthFraction / std::max(data.time, 1.f), data.time);
        healing->Init();
        if (CameraController* camera = CameraController::Instance) camera->Shake(0.3f, {0, 0.4f});
        if (auto* king = enemy->As<KingDormund>()) king->onTeleport.Raise();
    }
    // Bolts on all units nearby; if these are few, more around the King. Decoration only.
    void FlashAround(const Vec3& landing) {
        constexpr int kMinBolts = 5;
        const std::vector<BaseUnit*> units = BaseEnemy::OpponentsWithin(landing, data.range);
        for (const BaseUnit* unit : units) Start(Flashing(unit->DrawnPosition()));
        for (int i = int(units.size()); i < kMinBolts; ++i) {
            const float angle = float(i) * 2 * std::numbers::pi_v<float> / kMinBolts;
            const float distance = Random::Range(0.5f, 1.f) * data.range;
            Start(Flashing(landing + Vec3(std::cos(angle), std::sin(angle)) * distance));
        }
    }
    Routine Flashing(Vec3 place) {
        co_await Seconds(Random::Range(0.f, 0.3f));
        Effect::Show(bolt, place);
        enemy->PlaySkillSound(4);
    }

    // The third and the fourth teleport have numbers of their own. The health that triggers a teleport is an exception:
    // CanPlay runs before the count grows, so it differs for the fourth and the fifth.
    float ValueForTeleport(float usual, float third, float fourth) const {
        if (m_teleportCount == 3) return third;
        return m_teleportCount == 4 ? fourth : usual;
    }
    int m_teleportCount = 0;
    bool m_hasSkippedCooldown = false;
};
REGISTER_COMPONENT(KingDormundSkill4)
