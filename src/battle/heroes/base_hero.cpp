#include "base_hero.h"

#include "base/build_settings.h"
#include "base/kest_analytics.h"
#include "base/layer_constants.h"
#include "base/random.h"
#include "base/sound/sound_manager.h"
#include "base/types/names.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/effects/effect_spawner.h"
#include "battle/enemies/base_enemy.h"
#include "battle/ground_position.h"
#include "battle/map_controller.h"
#include "battle/statuses/anti_debuff_effect.h"
#include "battle/statuses/damage_taken_effect.h"
#include "design/units/stat_limits.h"
#include "ids/effect_id.h"
#include "picture/health_bar.h"
#include "player/profile.h"
#include "player/progress.h"

REGISTER_COMPONENT(BaseHero)

BaseHero::BaseHero() = default;
BaseHero::BaseHero(const BaseHero&) = default;
BaseHero::~BaseHero() = default;

void BaseHero::OnCreate() {
    BaseUnit::OnCreate();
    soundModule = Get<BaseHeroSoundModule>();
    movementModule = Get<BaseHeroMovementModule>();
    onTakeDamage.Add<&BaseHero::HandleOnTakeDamageSound>(this);
    onHeroAttackHit.Add<&BaseHero::HandleOnHeroAttackHit>(this);
    if (DetectionRange* range = shootingRange) {
        range->unitEntered.Set<&BaseHero::OnEnemyInShootingRange>(this);
        range->unitLeft.Set<&BaseHero::OnEnemyLeftShootingRange>(this);
    }
}

void BaseHero::OnEnable() { UpdateManager::Instance().Register(*this); }

void BaseHero::OnDisable() {
    UpdateManager::Instance().Unregister(*this);
    BaseUnit::OnDisable();
}

std::string BaseHero::MyName() const { return Ui::Get().texts.Get("hero/hero_name" + std::to_string(id)); }

void BaseHero::InitHero(bool isFirst) {
    if (isFirst) {
        LoadData();
        const BaseHeroSkill* skill = skillModule.PlayerSkill();
        skillModule.charges.Reset(skill ? skill->GetChargeRules() : ChargeRules{});
    }
    movementModule->limitX = Battle::Current().heroLimitX;
    movementModule->limitY = Battle::Current().heroLimitY;
    Init();
    InitSkills();
}

void BaseHero::LoadData() {
    dataModule.LoadBaseData(id, *this);
    skillModule.LoadSkills(GetNode());
    dataModule.LoadSkillData(id, *this);
    if (shootingRange) shootingRange->SetRadius(maxAttackRange);
    UpdateAttackAnimationSpeed();
    RegisterPurpleUpgrades();
}

void BaseHero::InitSkills() {
    for (BaseHeroSkill* skill : skillModule.AllSkills())
        if (ISpawnListener* listener = skill->As<ISpawnListener>()) listener->OnSpawn();
}

void BaseHero::Init() {
    BaseUnit::Init();
    const Vec3 position = Position();
    GetNode().SetPosition(GroundPosition(position));
    BaseHeroMovementModule& movement = *movementModule;
    movement.SetDestination(position);
    movement.SetRallyPoint(position);
    movement.idleTime = 0;
    movement.acceptsOrders = movement.allowsMoves = true;
    movement.hasPendingMove = false;
    myState = HeroState::IDLE;
    isReadyToAttack = canAcquireTarget = canFight = true;
    isInPosition = false;
    skillModule.canCast = skillModule.isSkillFinished = true;
    skillModule.hasPendingSkill = false;

    SetDetecting(true);
    SetLayer(LayerConstants::ALLY);
    SetHealth(maxHealth);
    SetAnimation("idle0");
    SetHealthBarVisible(true);
    SetAuraVisible(true);
    if (grave) grave->SetActive(false);
}

void BaseHero::UpdateManually() {
    movementModule->UpdateMove();
    if (IsStunned() && !isDead) return;
    switch (myState) {
        case HeroState::IDLE:
            UpdateIdle();
            if (myAnim->IsTag("idle")) LookForEnemy();
            break;
        case HeroState::MOVE:
            if (target && target->isDead) CancelCombat();
            else if (IsBlockerNeeded()) myState = HeroState::ATTACK;  // the unit that it was going to help has left
            else LookForEnemy();
            break;
        case HeroState::RALLY:
            UpdateResting();
            break;
        case HeroState::ATTACK:
            UpdateAttack();
            break;
        case HeroState::DIE:
            UpdateDead();
            break;
        default:
            break;
    }
}

void BaseHero::UpdateIdle() {
    if (isDead) myState = HeroState::DIE;
    BaseHeroMovementModule& movement = *movementModule;
    if (movement.hasPendingMove) return OrderMove(movement.destination);  // the postponed order
    if (skillModule.hasPendingSkill && CanUseSkill()) return OrderSkill(skillModule.targetPosition);
    if (skillModule.hasPendingSkill || target || !skillModule.isSkillFinished) return;
    constexpr float kReturnDelay = 1;
    movement.idleTime += World::Get().clock.delta;
    if (movement.idleTime >= restDelay) {
        myState = HeroState::RALLY;
        canAttack = true;
        movement.idleTime = 0;
        SetAnimation("idle0");
        // Walking back from a fight has turned the hero's back on the next enemies.
        if (const MapController* map = Battle::Current().map)
            movement.Face(Position() - Vec3(map->WalkingDirection(Position())));
    } else if (movement.idleTime >= kReturnDelay) {
        canAttack = true;
        ReturnToRallyPoint();
    }
}

void BaseHero::ReturnToRallyPoint() {
    const MapController* map = Battle::Current().map;
    const Vec3 rallyPoint = movementModule->rallyPoint;
    // A skill may have moved the hero into a tunnel, and heroes that die in flight may fall into water.
    if (map && !map->IsWalkable(rallyPoint)) movementModule->SetRallyPoint(map->NearestOnRoad(rallyPoint));
    if (movementModule->ShouldReturnToRallyPoint() && !isDead)
        Move(movementModule->rallyPoint, PathType::AROUND_OBSTACLES);
}

void BaseHero::LookForEnemy() {
    if (!canAcquireTarget) return;
    canAcquireTarget = false;
    if (TryFindEnemy()) myState = HeroState::ATTACK;
    else canAcquireTarget = !myRange->units.empty() || FindRangedTarget();
}

void BaseHero::UpdateResting() {
    if (canAcquireTarget) LookForEnemy();
    else ReturnToRallyPoint();
    if (myState != HeroState::RALLY) return;
    const float delta = World::Get().clock.delta;
    m_idleAnimationDelay -= delta;
    if (m_idleAnimationDelay <= 0) {
        m_idleAnimationDelay = Random::Range(10.0f, 15.0f);
        SetAnimation("idle1");
    }
    if (health >= maxHealth) return;
    constexpr float kFirstHealDelay = 2, kHealInterval = 1;
    float& time = movementModule->idleTime;
    time += delta;
    if (time < kFirstHealDelay) return;
    time = kFirstHealDelay - kHealInterval;
    Heal(regenRate);
}

// ---- Orders

void BaseHero::SelectUnit() {
    if (isDead) return;
    heroSelected.Raise();  // the hero's button closes other open cards first
    BattleEvents::SelectUnit.Raise(this);
}

void BaseHero::OrderMove(const Vec3& place) {
    const Vec3 position = GroundPosition(place);
    if (isDead) return SetState(HeroState::DIE);
    movementModule->hasPendingMove = true;
    if (!movementModule->acceptsOrders) return movementModule->SetDestination(position);
    onHeroMove.Raise(position);
    if (skillModule.hasPendingSkill) {
        skillCancelled.Raise();
        CancelSkill();
    }
    movementModule->SetRallyPoint(position);
    movementModule->SetDestination(position);
    if (IsStunned()) return;
    CancelCombat();
    canAttack = false;
    Move(position, PathType::AROUND_OBSTACLES);
    PlaySound(SoundType::VOICE_HERO);
    movementModule->hasPendingMove = false;
}

void BaseHero::Move(const Vec3& position, PathType type) {
    movementModule->CancelMove();
    movementModule->Move(position, movementModule->kDefaultSpeed, type, Bind<&BaseHero::HandleOnMoveComplete>(this));
    SetAnimation(movementModule->MoveClip());
    movementModule->idleTime = 0;
    myState = HeroState::MOVE;
}

void BaseHero::HandleOnMoveComplete(const Vec3&) {
    SetAnimation("idle0");
    if (BaseUnit* enemy = target) movementModule->Face(enemy->Position());
    myState = HeroState::IDLE;
    canAttack = true;
    canAcquireTarget = true;
    movementModule->idleTime = 0;
    if (isDead || !skillModule.hasPendingSkill) return;
    skillModule.hasPendingSkill = false;
    CastPlayerSkill(skillModule.targetPosition, {});  // now in range
}

void BaseHero::OrderSkill(const Vec3& place) {
    const Vec3 position = GroundPosition(place);
    if (isDead) return SetState(HeroState::DIE);
    if (!skillModule.canCast) return;
    skillModule.targetPosition = position;
    skillModule.hasPendingSkill = true;
    movementModule->hasPendingMove = false;  // the skill replaces a postponed move
    if (!CanUseSkill()) return;              // after a stun, RemoveStun repeats the order
    CancelCombat();
    if (skillModule.IsInSkillRange(Position(), position)) {
        skillModule.hasPendingSkill = false;
        StopWalking();  // the skill's clip then returns to "idle0"
        return CastPlayerSkill(position, {});
    }
    canAttack = false;
    Move(skillModule.CastPosition(Position(), position), PathType::AROUND_OBSTACLES);
}

void BaseHero::CancelSkill() {
    if (!skillModule.hasPendingSkill) return;
    skillModule.hasPendingSkill = false;
    if (myState == HeroState::MOVE) SetAnimation("idle0");
    movementModule->SetRallyPoint(Position());
    CancelCombat();
    movementModule->CancelMove();
}

void BaseHero::CastPlayerSkill(const Vec3& position, const std::vector<BaseUnit*>& targets) {
    if (isPlayerControlled) {
        skillModule.charges.Spend();
        skillCast.Raise();
        if (skillModule.charges.Count() < 1) OnLastChargeSpent();
    }
    movementModule->SetRallyPoint(Position());
    movementModule->Face(position);
    DelayAttack(attackInterval);
    myState = HeroState::SKILL;
    // Stop waiting for the clip of an interrupted automatic skill: its end would finish this skill.
    for (BaseHeroSkill* skill : skillModule.AllSkills()) skill->StopAwaitingClip();
    skillModule.isSkillFinished = true;
    if (BaseHeroSkill* skill = skillModule.PlayerSkill()) skill->PlaySkill(position, targets);
}

void BaseHero::BeginProtectedCast() {
    if (!m_isCastProtected) AddDebuffImmunity();
    m_isCastProtected = true;
    movementModule->acceptsOrders = false;
}

void BaseHero::EndProtectedCast() {
    if (!m_isCastProtected) return;
    m_isCastProtected = false;
    movementModule->acceptsOrders = !isDead;
    RemoveDebuffImmunity();
    if (movementModule->hasPendingMove && myState != HeroState::SKILL) OrderMove(movementModule->destination);
}

// ---- Stuns

void BaseHero::Stun(float time) {
    BaseUnit::Stun(time);
    if (!isDead) {
        movementModule->CancelMove();
        const bool isApproaching = target && !isShooting && !isInPosition;  // a skill may delay the fight on arrival
        const bool isWalking = myState == HeroState::MOVE || myAnim->IsTag("move");  // perhaps just into shooting range
        if (isWalking || isApproaching) {
            CancelCombat();
            SetAnimation("idle0");
        }
    }
    m_stun.Stop();
    m_stun = Start(StayingStunned(time));
}

// Ends the stun after a time limit, in case its cause does not.
Routine BaseHero::StayingStunned(float seconds) {
    constexpr float kGracePeriod = 0.2f, kMaxDuration = 10;
    co_await Seconds((seconds > 0 ? seconds : kMaxDuration) + kGracePeriod);
    BaseUnit::RemoveStun();
}

void BaseHero::RemoveStun() {
    BaseUnit::RemoveStun();
    m_stun.Stop();
    if (isDead) return;
    if (skillModule.hasPendingSkill) OrderSkill(skillModule.targetPosition);
    else if (movementModule->hasPendingMove) OrderMove(movementModule->destination);
    else if (myState == HeroState::MOVE) Move(movementModule->destination, PathType::AROUND_OBSTACLES);
}

void BaseHero::SetDetectable(bool isSeen) {
    SetLayer(isSeen && !isDead ? LayerConstants::ALLY : LayerConstants::DEFAULT);
}

Vec3 BaseHero::GetFuturePosition(float time) const {
    const bool isWalking = movementModule->isMoving && movementModule->CanMove();  // not stunned on the way
    return isWalking ? Position() + movementModule->Direction() * (movementModule->Speed() * time) : Position();
}

// ---- Health, death, experience

void BaseHero::SetHealth(float value) {
    health = value;
    ShowHealthBar();
}

void BaseHero::ShowHealthBar() {
    if (!healthBar) return;
    healthBar->value = maxHealth > 0 ? health / maxHealth : 0;
    healthBar->GetNode().SetActive(health > 0 && !m_isHealthBarHidden);  // also hides its child, the gauge
}

void BaseHero::SetHealthBarVisible(bool isVisible) {
    m_isHealthBarHidden = !isVisible;
    ShowHealthBar();
}

void BaseHero::SetAuraVisible(bool isVisible) {
    if (aura) aura->SetActive(isVisible);
}

void BaseHero::HandleOnTakeDamageSound(const Hit& hit) {
    if (hit.damage > 0) PlaySound(SoundType::TAKEDAMAGE);
}

void BaseHero::HandleOnGetKilled(const Hit& hit) {
    BaseUnit::HandleOnGetKilled(hit);
    PlaySound(SoundType::DIE);
    Die();
}

void BaseHero::Die() {
    CancelCombat();
    isDead = true;
    SetDetecting(false);
    SetLayer(LayerConstants::DEFAULT);
    remainingReviveTime = reviveTime;
    EndProtectedCast();  // the skill itself might not end the protection before the revival
    movementModule->hasPendingMove = movementModule->acceptsOrders = false;
    movementModule->CancelMove();
    skillModule.hasPendingSkill = false;
    myState = HeroState::DIE;
    SetHealth(0);
    SetAnimation("die0");
    if (IsRealHero()) BattleEvents::HeroKilled.Raise(this);
    skillModule.charges.RefillAfter(reviveTime);
    SetAuraVisible(false);
    constexpr float kGraveDelay = 3;
    Invoke<&BaseHero::ShowGrave>(kGraveDelay);
}

void BaseHero::ShowGrave() {
    if (!grave || !isDead) return;
    grave->SetActive(true);
    myAnim->opacity = 1;  // attacks that throw a hero hide the figure
}

void BaseHero::UpdateDead() {
    remainingReviveTime -= World::Get().clock.delta;
    if (remainingReviveTime <= 0) Revive();
}

void BaseHero::Revive() {
    if (!isDead) return;
    remainingReviveTime = 0;
    myAnim->opacity = 1;  // attacks that throw a hero hide the figure
    InitHero(false);
    myAnim->PlayBackwards("die");
    Effect::Show(EffectId::REGEN_2, Position()).Follow(GetNode());
    PlaySound(SoundType::VOICE_HERO);
    onHeroRevive.Raise(this);
    skillModule.charges.RefillAfter(0);
}

void BaseHero::GainKillExp(const BaseEnemy* enemy) {
    if (isDead) return;
    if (enemy) exp += float(enemy->expGain);
    const int levelBefore = level;
    while (exp > nextLevelExp && level < BuildSettings::Instance().limitMaxLevelHero) {
        ++level;
        nextLevelExp = StatLimits::GetLevelUpExp(level);
    }
    if (level > levelBefore) LevelUp(level - levelBefore);
    onExpChange.Raise();
}

void BaseHero::LevelUp(int gainedLevels) {
    SetHealth(maxHealth);
    Effect::Show(EffectId::HERO_LEVEL_UP, Position()).Follow(GetNode());
    SoundManager::PlaySound("battle/hero_level_up");
    const HeroItem* saved = Profile<Progress>().GetHeroItem(id);
    if (!saved) return;
    HeroItem item(id, int(ItemType::Hero));
    item.exp = saved->exp;
    item.level = level;
    for (int i = 0; i < gainedLevels; ++i) {
        KestAnalytics::LogHeroLevelUp(level, NameInRange<HeroType, int(HeroType::None)>(item.GetHeroType()));
        HeroItem::LevelledUp.RaiseGuarded(item);
    }
}

// ---- Purple upgrades

void BaseHero::RegisterPurpleUpgrades() {
    constexpr int kShorterDebuffsLevel = 3, kReviveProtectionLevel = 5;
    const bool isTrial = Battle::Current().setup.mode == GameMode::HERO_TRIAL;  // the player's upgrades do not count
    const int purpleLevel = isTrial ? 0 : Profile<Progress>().GetPurpleTowerUpgradeLevel(UpgradeType::Hero);
    onNewEffectAdded.Remove<&BaseHero::ShortenDebuff>(this);
    onHeroRevive.Remove<&BaseHero::HandleOnHeroRevive>(this);
    if (purpleLevel >= kShorterDebuffsLevel) onNewEffectAdded.Add<&BaseHero::ShortenDebuff>(this);
    if (purpleLevel >= kReviveProtectionLevel) onHeroRevive.Add<&BaseHero::HandleOnHeroRevive>(this);
}

void BaseHero::ShortenDebuff(StatusEffect* effect) {
    if (!effect->isAccepted || effect->IsBuff() || effect->duration <= 0) return;
    if (effect->duration <= 1) effect->isAccepted = false;
    else effect->duration = std::max(effect->duration - dataModule.debuffTimeReduction, 0.1f);
}

void BaseHero::HandleOnHeroRevive(BaseHero*) {
    auto* shield = EffectSpawner::GetEffect<DamageTakenEffect>(int(EffectId::REDUCE_TAKE_DAMAGE_ATTACK));
    shield->SetDamageTakenChange(this, -dataModule.reviveDamageReduction, dataModule.reviveProtectionTime);
    shield->Init();
    auto* guard = EffectSpawner::GetEffect<AntiDebuffEffect>(int(EffectId::EFFECT_ANTI_DEBUFF_UPGRADE_PURPLE_HERO));
    guard->SetData(this, dataModule.reviveProtectionTime);
    guard->Init();
}

void BaseHero::PlaySkillSound(int skill, int index) {
    if (skill >= 0 && skill < 4) PlaySound(SoundType(int(SoundType::SKILL0) + skill), index);
}
