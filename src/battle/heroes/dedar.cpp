#include "dedar.h"

#include "base/layer_constants.h"
#include "base/random_utils.h"
#include "battle/battle_news.h"
#include "battle/camera_controller.h"
#include "battle/statuses/afflict.h"
#include "design/power_up_item_data.h"
#include "hero_spawner.h"

REGISTER_COMPONENT(Dedar)

void Dedar::OnCreate() {
    BaseHero::OnCreate();
    HeroSelected.Add<&Dedar::HandleOnHeroSelected>(this);
    OnDealDamage.Add<&Dedar::DedarHandleOnDealDamage>(this);
}

void Dedar::Show(const Vec3& position, std::shared_ptr<const DedarItemData> upgrades) {
    m_data = std::move(upgrades);
    GetNode().SetPosition(position);
    InitHero(true);
    ApplyUpgrade();
    SetFlip(true);
    Start(IELand(position));
}

void Dedar::ApplyUpgrade() {
    MaxLifeSteal += m_data->LifeSteal;
    lifeSteal = MaxLifeSteal;
    health = maxHealth += m_data->Hp;
    armor = maxArmor += m_data->Armor;
    resistance = maxResistance += m_data->Resistance;
    for (Stat* damage : {&minDamage, &maxDamage}) *damage = damage->Base() + m_data->Damage;
    constexpr float kPercent = 100;
    attackSpeed = maxAttackSpeed / (1 + m_data->AttackSpeed / kPercent);
}

Routine Dedar::IELand(Vec3 place) {
    constexpr float kInTheAir = 0.5f, kUntilHeLands = 0.2f, kUntilHeStands = 0.7f;
    SetActiveHealthBar(false);
    PlaySound(SoundType::SKILL0);
    attackModule->SetDetectRange(false);
    SetLayer(LayerConstants::DEFAULT);
    SetState(StateUnit::SKILL);
    myAnim->opacity = 0;
    co_await Seconds(kInTheAir);

    Invoke<&Dedar::Hide>(cooldown);
    myAnim->opacity = 1;
    SetTriggerAnim("skill0");
    co_await Seconds(kUntilHeLands);

    PlaySkillActive(place, {});
    SetActiveHealthBar(true);
    if (CameraController* camera = CameraController::Instance) camera->Shake(0.7f, {0, 0.3f});
    co_await Seconds(kUntilHeStands);

    if (isDead) co_return;
    attackModule->SetDetectRange(true);
    SetLayer(LayerConstants::ALLY);
    SetState(StateUnit::IDLE);
    movementModule->timeRallyCurrent = 0;
}

void Dedar::DedarHandleOnDealDamage(float, DamageType, AttackType, BaseUnit*, BaseUnit* victim) {
    if (m_data && victim && RandomUtils::Range(0.f, 1.f) < m_data->StunRatio) Afflict::Stun(*victim, m_data->StunTime);
}

void Dedar::HandleOnHeroSelected() {
    HandleOnUIStateChanged();  // chosen twice, he still listens once
    BattleNews::PlaceWanted.Raise();
    // After the change of state, which would end it at once.
    BattleNews::TargetDone.Add<&Dedar::HandleOnTargetDone>(this);
    BattleNews::UIStateChanged.Add<&Dedar::HandleOnUIStateChanged>(this);
}

void Dedar::HandleOnTargetDone(const Vec3& point, bool isSuccess) {
    if (isSuccess) HandleOnSelectPosition({point.x, point.y, point.y / 10});
    BattleNews::DeselectUnit.Raise(this);
}

void Dedar::HandleOnUIStateChanged() {
    BattleNews::TargetDone.Remove<&Dedar::HandleOnTargetDone>(this);
    BattleNews::UIStateChanged.Remove<&Dedar::HandleOnUIStateChanged>(this);
}

void Dedar::Hide() {
    if (isDead) return;
    SetImportal(false);
    EventGetAttacked(kKnockOut, DamageType::KO, AttackType::DAMAGE_OVER_TIME, nullptr, this);
}

void Dedar::Dead() {
    constexpr float kCrumbles = 0.278f;
    OnCancelCombat();
    isDead = true;
    attackModule->SetDetectRange(false);
    SetLayer(LayerConstants::DEFAULT);
    movementModule->MoveReady = movementModule->CanControl = false;
    movementModule->StopMoveIgnoreCallback();
    skillModule.skillActiveReady = false;
    SetState(StateUnit::NONE);
    SetHealth(0, 0);
    SetTriggerAnim("die0");
    CancelInvoke<&Dedar::Hide>();
    Invoke<&Dedar::Inactive>(kCrumbles);
}

void Dedar::Inactive() { HeroSpawner::PushHero(this); }
