#include "base_hero.h"

#include "base/build_settings.h"
#include "base/chance.h"
#include "base/kest_analytics.h"
#include "base/layer_constants.h"
#include "base/sound/sound_manager.h"
#include "base/types/names.h"
#include "battle/battle.h"
#include "battle/battle_news.h"
#include "battle/effects/effect_spawner.h"
#include "battle/enemies/base_enemy.h"
#include "battle/map_controller.h"
#include "battle/on_ground.h"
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
    onHeroDealDamageAttack.Add<&BaseHero::HandleOnHeroDealDamageAttack>(this);
    if (Range* range = myDetectRange) {
        range->enemyInRange.Set<&BaseHero::OnEnemyInRange>(this);
        range->enemyOutRange.Set<&BaseHero::OnEnemyOutRange>(this);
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
        const BaseHeroSkill* skill = skillModule.GetSkillCurrent();
        skillModule.charges.Begin(skill ? skill->GetChargeRules() : ChargeRules{});
    }
    movementModule->limitWidth = Battle::Now().limitWidth, movementModule->limitHeight = Battle::Now().limitHeight;
    Init();
    InitSkill();
}

void BaseHero::LoadData() {
    dataModule.LoadBaseData(id, *this);
    skillModule.LoadSkill(GetNode());
    dataModule.LoadSkillData(id, *this);
    if (myDetectRange) myDetectRange->SetRadius(maxAttackRange);
    UpdateAttackAnimationSpeed();
    RegisterEventUpgradePurple();
}

void BaseHero::InitSkill() {
    for (BaseHeroSkill* skill : skillModule.AllSkills())
        if (IInitializable* one = skill->As<IInitializable>()) one->Initialize();
}

void BaseHero::Init() {
    BaseUnit::Init();
    const Vec3 at = Position();
    GetNode().SetPosition(OnGround(at));
    BaseHeroMovementModule& movement = *movementModule;
    movement.SetNextPoint(at), movement.SetRallyPoint(at);
    movement.timeRallyCurrent = 0;
    movement.canControl = movement.canMove = true;
    movement.moveReady = false;
    myState = HeroState::IDLE;
    readyToAttack = canListenAttack = canFight = true;
    isClose = false;
    skillModule.canSkill = skillModule.isPlaySkillFinish = true;
    skillModule.skillActiveReady = false;

    SetDetectRange(true);
    SetLayer(LayerConstants::ALLY);
    SetHealth(maxHealth);
    SetTriggerAnim("idle0");
    SetActiveHealthBar(true);
    SetActiveAura(true);
    if (graveGo) graveGo->SetActive(false);
    if (rebornEffect >= 0) EffectSpawner::GetEffect(rebornEffect)->Init(Position());
}

void BaseHero::UpdateManually() {
    movementModule->UpdateMove();
    if (IsStun() && !isDead) return;
    switch (myState) {
        case HeroState::IDLE:
            UpdateIdle();
            if (myAnim->IsTag("idle")) LookForEnemy();
            break;
        case HeroState::MOVE:
            LookForEnemy();
            break;
        case HeroState::RALLY:
            UpdateRally();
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
    if (movement.moveReady) return HandleOnSelectPosition(movement.nextPoint);  // the postponed order
    if (skillModule.skillActiveReady || target) return;
    constexpr float kUntilHeGoesBack = 1;
    movement.timeRallyCurrent += World::Get().clock.delta;
    if (movement.timeRallyCurrent >= timeCooldownRally) {
        myState = HeroState::RALLY;
        canAttack = true;
        movement.timeRallyCurrent = 0;
        SetTriggerAnim("idle0");
    } else if (movement.timeRallyCurrent >= kUntilHeGoesBack) {
        canAttack = true;
        ReturnToPost();
    }
}

void BaseHero::ReturnToPost() {
    const MapController* map = Battle::Now().map;
    const Vec3 post = movementModule->rallyPoint;
    if (map && map->IsHidden(post))  // a skill may have moved the hero into a tunnel
        movementModule->SetRallyPoint(map->NearestOnRoad(post));
    if (movementModule->CheckCanMoveBack() && !isDead) Move(movementModule->rallyPoint, HeroMoveType::AROUND);
}

void BaseHero::LookForEnemy() {
    if (!std::exchange(canListenAttack, false)) return;
    if (FindsEnemy()) myState = HeroState::ATTACK;
    else canListenAttack = !myRange->list.empty();
}

void BaseHero::UpdateRally() {
    if (canListenAttack) LookForEnemy();
    else ReturnToPost();
    if (myState != HeroState::RALLY) return;
    const float delta = World::Get().clock.delta;
    if ((m_timeRandomIdle -= delta) <= 0) {
        m_timeRandomIdle = Chance::Range(10.0f, 15.0f);
        SetTriggerAnim("idle1");
    }
    if (health >= maxHealth) return;
    constexpr float kFirstHeal = 2, kBetweenHeals = 1;
    float& time = movementModule->timeRallyCurrent;
    time += delta;
    if (time < kFirstHeal) return;
    time = kFirstHeal - kBetweenHeals;
    Heal(regenRate);
}

// ---- Orders

void BaseHero::SelectUnit() {
    if (isDead) return;
    heroSelected.Raise();  // the hero's button closes other open cards first
    BattleNews::SelectUnit.Raise(this);
}

void BaseHero::HandleOnSelectPosition(const Vec3& place) {
    const Vec3 position = OnGround(place);
    if (isDead) return SetState(HeroState::DIE);
    movementModule->moveReady = true;
    if (!movementModule->canControl) return movementModule->SetNextPoint(position);
    onHeroMove.Raise(position);
    if (skillModule.skillActiveReady) {
        skillDropped.Raise();
        CancelSkill();
    }
    movementModule->SetRallyPoint(position);
    movementModule->SetNextPoint(position);
    if (IsStun()) return;
    OnCancelCombat();
    canAttack = false;
    Move(position, HeroMoveType::AROUND);
    PlaySound(SoundType::VOICE_HERO);
    movementModule->moveReady = false;
}

void BaseHero::Move(const Vec3& position, HeroMoveType type) {
    movementModule->StopMoveIgnoreCallback();
    movementModule->Move(position, movementModule->kOnFoot, type, Bind<&BaseHero::HandleOnMoveComplete>(this));
    SetTriggerAnim(movementModule->MoveClip());
    movementModule->timeRallyCurrent = 0;
    myState = HeroState::MOVE;
}

void BaseHero::HandleOnMoveComplete(const Vec3&) {
    SetTriggerAnim("idle0");
    if (BaseUnit* enemy = target) movementModule->UpdateDirection(enemy->Position());
    myState = HeroState::IDLE;
    canAttack = true;
    canListenAttack = true;
    movementModule->timeRallyCurrent = 0;
    if (isDead || !std::exchange(skillModule.skillActiveReady, false)) return;
    PlaySkillActive(skillModule.nextPoint, {});  // now in range
}

void BaseHero::Skill(const Vec3& place) {
    const Vec3 position = OnGround(place);
    if (isDead) return SetState(HeroState::DIE);
    if (!skillModule.canSkill) return;
    skillModule.nextPoint = position;
    skillModule.skillActiveReady = true;
    movementModule->moveReady = false;  // the skill replaces a postponed move
    if (!CheckCanUseSkill()) return;    // ExpireStun repeats the order
    OnCancelCombat();
    if (skillModule.CheckUseSkillInRange(Position(), position)) {
        skillModule.skillActiveReady = false;
        movementModule->StopMoveIgnoreCallback();
        return PlaySkillActive(position, {});
    }
    canAttack = false;
    Move(skillModule.GetPointSkill(Position(), position), HeroMoveType::AROUND);
}

void BaseHero::CancelSkill() {
    if (!std::exchange(skillModule.skillActiveReady, false)) return;
    if (myState == HeroState::MOVE) SetTriggerAnim("idle0");
    movementModule->SetRallyPoint(Position());
    OnCancelCombat();
    movementModule->StopMoveIgnoreCallback();
}

void BaseHero::PlaySkillActive(const Vec3& position, const std::vector<BaseUnit*>& targets) {
    if (isCommanded) {
        skillModule.charges.Spend();
        skillCast.Raise();
        if (skillModule.charges.Count() < 1) OnLastChargeSpent();
    }
    movementModule->SetRallyPoint(Position());
    movementModule->UpdateDirection(position);
    HoldAttack(attackSpeed);
    if (myAnim->IsTag("move")) SetTriggerAnim("idle0");  // to stand still after the skill, too
    myState = HeroState::SKILL;
    // The end event of an interrupted automatic skill must not finish this one.
    for (BaseHeroSkill* skill : skillModule.AllSkills()) skill->StopAwaitingClip();
    skillModule.isPlaySkillFinish = true;
    if (BaseHeroSkill* skill = skillModule.GetSkillCurrent()) skill->PlaySkill(position, targets);
}

void BaseHero::ImmuneToSkill() {
    if (!std::exchange(m_isImmuneToSkill, true)) Immune();
    movementModule->canControl = false;
}

void BaseHero::RemoveImmuneToSkill() {
    if (!std::exchange(m_isImmuneToSkill, false)) return;
    movementModule->canControl = !isDead;
    RemoveImmune();
    if (movementModule->moveReady && myState != HeroState::SKILL) HandleOnSelectPosition(movementModule->nextPoint);
}

// ---- Stuns

void BaseHero::Stun(float time) {
    BaseUnit::Stun(time);
    SetStun(time);
}

void BaseHero::RemoveStun() {
    BaseUnit::RemoveStun();
    ExpireStun();
}

void BaseHero::SetStun(float time) {
    if (!isDead) {
        movementModule->StopMoveIgnoreCallback();
        if (myState == HeroState::MOVE) {
            OnCancelCombat();
            SetTriggerAnim("idle0");
        }
    }
    m_stun.Stop();
    m_stun = Start(StayingStunned(time));
}

// Ends the stun even if its cause never does.
Routine BaseHero::StayingStunned(float seconds) {
    constexpr float kLater = 0.2f, kLongest = 10;
    co_await Seconds((seconds > 0 ? seconds : kLongest) + kLater);
    if (IsStun()) SetIsStun(false);
}

void BaseHero::ExpireStun() {
    m_stun.Stop();
    if (isDead) return;
    if (skillModule.skillActiveReady) Skill(skillModule.nextPoint);
    else if (movementModule->moveReady) HandleOnSelectPosition(movementModule->nextPoint);
    else if (myState == HeroState::MOVE) Move(movementModule->nextPoint, HeroMoveType::AROUND);
}

void BaseHero::SetInSight(bool isSeen) { SetLayer(isSeen && !isDead ? LayerConstants::ALLY : LayerConstants::DEFAULT); }

Vec3 BaseHero::GetFuturePosition(float time) const {
    return myState == HeroState::MOVE ? Position() + movementModule->Direction() * (movementModule->Speed() * time)
                                      : Position();
}

// ---- Health, death, experience

void BaseHero::SetHealth(float value) {
    health = value;
    ShowHealthBar();
}

void BaseHero::ShowHealthBar() {
    if (!healthBar) return;
    healthBar->value = maxHealth > 0 ? health / maxHealth : 0;
    healthBar->GetNode().SetActive(health > 0 && !m_hidesHealthBar);  // hides its child, the gauge, too
}

void BaseHero::SetActiveHealthBar(bool isActive) {
    m_hidesHealthBar = !isActive;
    ShowHealthBar();
}

void BaseHero::SetActiveAura(bool isActive) {
    if (aura) aura->SetActive(isActive);
}

void BaseHero::HandleOnTakeDamageSound(const Hit& hit) {
    if (hit.damage > 0) PlaySound(SoundType::TAKEDAMAGE);
}

void BaseHero::HandleOnGetKilled(const Hit& hit) {
    BaseUnit::HandleOnGetKilled(hit);
    PlaySound(SoundType::DIE);
    Dead();
}

void BaseHero::Dead() {
    OnCancelCombat();
    isDead = true;
    SetDetectRange(false);
    SetLayer(LayerConstants::DEFAULT);
    timeReviveCurrent = timeRevive;
    RemoveImmuneToSkill();  // the skill that granted it may outlast the revival
    movementModule->moveReady = movementModule->canControl = false;
    movementModule->StopMoveIgnoreCallback();
    skillModule.skillActiveReady = false;
    myState = HeroState::DIE;
    SetHealth(0);
    SetTriggerAnim("die0");
    if (IsRealHero()) BattleNews::HeroKilled.Raise(this);
    skillModule.charges.Rest(timeRevive);
    SetActiveAura(false);
    constexpr float kUntilGrave = 3;
    Invoke<&BaseHero::ShowGrave>(kUntilGrave);
}

void BaseHero::ShowGrave() {
    if (!graveGo || !isDead) return;
    graveGo->SetActive(true);
    myAnim->opacity = 1;  // a thrown hero was hidden
}

void BaseHero::UpdateDead() {
    timeReviveCurrent -= World::Get().clock.delta;
    if (timeReviveCurrent <= 0) Revive();
}

void BaseHero::Revive() {
    if (!isDead) return;
    timeReviveCurrent = 0;
    myAnim->opacity = 1;  // a thrown hero was hidden
    InitHero(false);
    myAnim->PlayBack("die");
    PlaySound(SoundType::VOICE_HERO);
    onHeroRevive.Raise(this);
    skillModule.charges.Rest(0);
}

void BaseHero::SetExpEnemyKill(const BaseEnemy* enemy) {
    if (isDead) return;
    if (enemy) exp += float(enemy->expGain);
    const int limit = BuildSettings::Instance().limitMaxLevelHero;
    int risen = 0;
    for (; exp > expUpLevel && level < limit; ++risen) expUpLevel = StatLimits::GetExpHeroUpLevel(++level);
    if (risen > 0) LevelUp(risen);
    onExpChange.Raise();
}

void BaseHero::LevelUp(int levels) {
    SetHealth(maxHealth);
    Effect::Show(EffectId::HERO_LEVEL_UP, Position()).Follow(GetNode());
    SoundManager::PlaySound("battle/hero_level_up");
    const HeroItem* saved = Profile<Progress>().GetHeroItem(id);
    if (!saved) return;
    HeroItem risen(id, int(ItemType::Hero));
    risen.exp = saved->exp;
    risen.level = level;
    for (; levels > 0; --levels) {
        KestAnalytics::LogHeroLevelUp(level, NameInRange<HeroType, int(HeroType::None)>(risen.GetHeroType()));
        HeroItem::Risen.RaiseGuarded(risen);
    }
}

// ---- The last upgrades of the heroes' line

void BaseHero::RegisterEventUpgradePurple() {
    constexpr int kShorterDebuffs = 3, kProtectedWhenBack = 5;
    const int steps = Profile<Progress>().GetTowerUpgradeStarPurpleLevel(UpgradeType::Hero);
    onNewEffectAdded.Remove<&BaseHero::HandleOnNewEffectAddUpgradePurple>(this);
    onHeroRevive.Remove<&BaseHero::HandleOnHeroRevive>(this);
    if (steps >= kShorterDebuffs) onNewEffectAdded.Add<&BaseHero::HandleOnNewEffectAddUpgradePurple>(this);
    if (steps >= kProtectedWhenBack) onHeroRevive.Add<&BaseHero::HandleOnHeroRevive>(this);
}

void BaseHero::HandleOnNewEffectAddUpgradePurple(Status* effect) {
    if (!effect->isAcceptable || effect->IsEffectBuff() || effect->liveTime <= 0) return;
    if (effect->liveTime <= 1) effect->isAcceptable = false;
    else effect->liveTime = std::max(effect->liveTime - dataModule.reduceTimeDebuff, 0.1f);
}

void BaseHero::HandleOnHeroRevive(BaseHero*) {
    const BonusAffectItem& less = dataModule.bonusReduceTakenDamageWhenRespawn;
    auto* shield = EffectSpawner::GetEffect<DamageTakenEffect>(int(EffectId::REDUCE_TAKE_DAMAGE_ATTACK));
    shield->SetDamageTakenChange(-less.percent, less.time, this);
    shield->Init();
    auto* guard = EffectSpawner::GetEffect<AntiDebuffEffect>(int(EffectId::EFFECT_ANTI_DEBUFF_UPGRADE_PURPLE_HERO));
    guard->SetData(dataModule.antiDebuffWhenRespawn.time, this);
    guard->Init();
}

void BaseHero::PlaySkillSound(int skill, int index) {
    if (skill >= 0 && skill < 4) PlaySound(SoundType(int(SoundType::SKILL0) + skill), index);
}
