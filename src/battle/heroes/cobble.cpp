#include "cobble.h"

#include "base/layer_constants.h"
#include "base/random.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/camera_controller.h"
#include "battle/ground_position.h"
#include "battle/map_controller.h"
#include "battle/statuses/afflict.h"
#include "design/upgrades/power_item_data.h"
#include "hero_spawner.h"

REGISTER_COMPONENT(Cobble)

void Cobble::OnCreate() {
    BaseHero::OnCreate();
    heroSelected.Add<&Cobble::HandleOnHeroSelected>(this);
    onDealDamage.Add<&Cobble::TryStun>(this);
}

void Cobble::Summon(const Vec3& position, std::shared_ptr<const CobbleItemData> upgrades) {
    m_data = std::move(upgrades);
    const Vec3 place = GroundBeside(position, {});  // the player may aim at a flyer, where nobody can stand
    GetNode().SetPosition(place);
    InitHero(true);
    ApplyUpgrade();
    SetFacingRight(true);
    Start(Landing(place));
}

void Cobble::ApplyUpgrade() {
    maxLifeSteal += m_data->lifeSteal;
    lifeSteal = maxLifeSteal;
    health = maxHealth += m_data->hp;
    armor = maxArmor += m_data->armor;
    resistance = maxResistance += m_data->resistance;
    for (Stat* damage : {&minDamage, &maxDamage}) *damage = damage->Base() + m_data->damage;
    constexpr float kPercent = 100;
    attackInterval = maxAttackInterval / (1 + m_data->attackSpeed / kPercent);
}

Routine Cobble::Landing(Vec3 place) {
    constexpr float kAppearDelay = 0.5f, kLandingTime = 0.2f, kStandUpTime = 0.7f;
    SetHealthBarVisible(false);
    PlaySound(SoundType::SKILL0);
    SetDetecting(false);
    SetLayer(LayerConstants::DEFAULT);
    SetState(HeroState::SKILL);
    movementModule->acceptsOrders = false;
    myAnim->opacity = 0;
    co_await Seconds(kAppearDelay);

    Invoke<&Cobble::EndLife>(lifeTime);
    myAnim->opacity = 1;
    SetAnimation("skill0");
    co_await Seconds(kLandingTime);

    CastPlayerSkill(place, {});
    PlaySkillSound(1);
    SetHealthBarVisible(true);
    if (CameraController* camera = CameraController::Instance) camera->Shake(0.7f, {0, 0.3f});
    co_await Seconds(kStandUpTime);

    if (isDead) co_return;
    SetDetecting(true);
    SetLayer(LayerConstants::ALLY);
    SetState(HeroState::IDLE);
    movementModule->idleTime = 0;
    movementModule->acceptsOrders = true;
    // Before an enemy beside him can start a fight.
    if (movementModule->hasPendingMove) OrderMove(movementModule->destination);
}

void Cobble::TryStun(const Hit& hit) {
    if (m_data && hit.victim && Random::Roll(m_data->stunRatio)) Afflict::Stun(*hit.victim, m_data->stunTime);
}

void Cobble::HandleOnHeroSelected() {
    HandleOnUIStateChanged();  // prevents a second subscription when selected twice
    BattleEvents::PositionRequested.Raise();
    // Subscribe last: PositionRequested changes the UI state, and HandleOnUIStateChanged would unsubscribe at once.
    BattleEvents::TargetChosen.Add<&Cobble::HandleOnTargetChosen>(this);
    BattleEvents::UIStateChanged.Add<&Cobble::HandleOnUIStateChanged>(this);
}

void Cobble::HandleOnTargetChosen(const Vec3& point, bool isAllowed) {
    const Vec2 place = Position(), walkable = Battle::Current().map->NearestWalkable(point, place);
    if (isAllowed) OrderMove(point);
    else if (walkable != place)
        return BattleEvents::TargetChosen.Raise(GroundPosition(walkable), true);  // the nearest reachable position
    BattleEvents::DeselectUnit.Raise(this);
}

void Cobble::HandleOnUIStateChanged() {
    BattleEvents::TargetChosen.Remove<&Cobble::HandleOnTargetChosen>(this);
    BattleEvents::UIStateChanged.Remove<&Cobble::HandleOnUIStateChanged>(this);
}

void Cobble::Die() {
    constexpr float kCrumbleTime = 0.278f;
    CancelCombat();
    isDead = true;
    SetDetecting(false);
    SetLayer(LayerConstants::DEFAULT);
    movementModule->hasPendingMove = movementModule->acceptsOrders = false;
    movementModule->CancelMove();
    skillModule.hasPendingSkill = false;
    SetState(HeroState::NONE);
    SetHealth(0);
    SetAnimation("die0");
    CancelInvoke<&Cobble::EndLife>();
    Invoke<&Cobble::ReturnToPool>(kCrumbleTime);
}

void Cobble::ReturnToPool() { HeroSpawner::ReturnHero(this); }
