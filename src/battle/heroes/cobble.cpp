#include "cobble.h"

#include "base/chance.h"
#include "base/layer_constants.h"
#include "battle/battle.h"
#include "battle/battle_news.h"
#include "battle/camera_controller.h"
#include "battle/map_controller.h"
#include "battle/on_ground.h"
#include "battle/statuses/afflict.h"
#include "design/upgrades/power_up_item_data.h"
#include "hero_spawner.h"

REGISTER_COMPONENT(Cobble)

void Cobble::OnCreate() {
    BaseHero::OnCreate();
    heroSelected.Add<&Cobble::HandleOnHeroSelected>(this);
    onDealDamage.Add<&Cobble::StunSometimes>(this);
}

void Cobble::Show(const Vec3& position, std::shared_ptr<const CobbleItemData> upgrades) {
    m_data = std::move(upgrades);
    GetNode().SetPosition(position);
    InitHero(true);
    ApplyUpgrade();
    SetFlip(true);
    Start(Landing(position));
}

void Cobble::ApplyUpgrade() {
    maxLifeSteal += m_data->lifeSteal;
    lifeSteal = maxLifeSteal;
    health = maxHealth += m_data->hp;
    armor = maxArmor += m_data->armor;
    resistance = maxResistance += m_data->resistance;
    for (Stat* damage : {&minDamage, &maxDamage}) *damage = damage->Base() + m_data->damage;
    constexpr float kPercent = 100;
    attackSpeed = maxAttackSpeed / (1 + m_data->attackSpeed / kPercent);
}

Routine Cobble::Landing(Vec3 place) {
    constexpr float kInTheAir = 0.5f, kUntilHeLands = 0.2f, kUntilHeStands = 0.7f;
    SetActiveHealthBar(false);
    PlaySound(SoundType::SKILL0);
    SetDetectRange(false);
    SetLayer(LayerConstants::DEFAULT);
    SetState(HeroState::SKILL);
    myAnim->opacity = 0;
    co_await Seconds(kInTheAir);

    Invoke<&Cobble::Hide>(cooldown);
    myAnim->opacity = 1;
    SetTriggerAnim("skill0");
    co_await Seconds(kUntilHeLands);

    PlaySkillActive(place, {});
    PlaySkillSound(1);
    SetActiveHealthBar(true);
    if (CameraController* camera = CameraController::Instance) camera->Shake(0.7f, {0, 0.3f});
    co_await Seconds(kUntilHeStands);

    if (isDead) co_return;
    SetDetectRange(true);
    SetLayer(LayerConstants::ALLY);
    SetState(HeroState::IDLE);
    movementModule->timeRallyCurrent = 0;
}

void Cobble::StunSometimes(const Hit& hit) {
    if (m_data && hit.victim && Chance::Range(0.f, 1.f) < m_data->stunRatio)
        Afflict::Stun(*hit.victim, m_data->stunTime);
}

void Cobble::HandleOnHeroSelected() {
    HandleOnUIStateChanged();  // chosen twice, he still listens once
    BattleNews::PlaceWanted.Raise();
    // After the change of state, which would end it at once.
    BattleNews::TargetDone.Add<&Cobble::HandleOnTargetDone>(this);
    BattleNews::UIStateChanged.Add<&Cobble::HandleOnUIStateChanged>(this);
}

void Cobble::HandleOnTargetDone(const Vec3& point, bool isSuccess) {
    const Vec2 place = Position(), near = Battle::Now().map->NearestWalkable(point, place);
    if (isSuccess) HandleOnSelectPosition(point);
    else if (near != place) return BattleNews::TargetDone.Raise(OnGround(near), true);  // as near as he can get
    BattleNews::DeselectUnit.Raise(this);
}

void Cobble::HandleOnUIStateChanged() {
    BattleNews::TargetDone.Remove<&Cobble::HandleOnTargetDone>(this);
    BattleNews::UIStateChanged.Remove<&Cobble::HandleOnUIStateChanged>(this);
}

void Cobble::Hide() {
    if (isDead) return;
    SetImmortal(false);
    EventGetAttacked({kKnockOut, DamageType::KO, AttackType::DAMAGE_OVER_TIME});
}

void Cobble::Dead() {
    constexpr float kCrumbles = 0.278f;
    OnCancelCombat();
    isDead = true;
    SetDetectRange(false);
    SetLayer(LayerConstants::DEFAULT);
    movementModule->moveReady = movementModule->canControl = false;
    movementModule->StopMoveIgnoreCallback();
    skillModule.skillActiveReady = false;
    SetState(HeroState::NONE);
    SetHealth(0);
    SetTriggerAnim("die0");
    CancelInvoke<&Cobble::Hide>();
    Invoke<&Cobble::Inactive>(kCrumbles);
}

void Cobble::Inactive() { HeroSpawner::PushHero(this); }
