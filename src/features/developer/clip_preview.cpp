#include "clip_preview.h"

#include "base/sound/sound_manager.h"
#include "battle/battle.h"
#include "battle/camera_controller.h"
#include "battle/effects/effect_spawner.h"
#include "battle/enemies/base_enemy_skill.h"
#include "battle/enemies/base_ranged_enemy.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/heroes/base_hero.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/towers/soldiers/ranged_soldier.h"
#include "battle/units/health_events.h"
#include "picture/scene_assets.h"
#include "screens/cells.h"
#include "ui/button.h"

#include <set>

REGISTER_COMPONENT(ClipPreview)

static constexpr float kGround = -0.5f;  // the height at which the units stand

// Makes a button for each entry, from its label and the text that it passes on.
static void FillList(const Node& model, const std::vector<std::pair<std::string, std::string>>& entries) {
    const auto buttons = GetCells<Button>(*model.Parent(), model, entries.size());
    for (size_t i = 0; i < entries.size(); ++i) {
        const auto& [label, text] = entries[i];
        buttons[i]->GetNode().name = label;  // for scripts
        buttons[i]->GetNode().Find("Label")->Get<Text>()->SetPlainText(label);
        buttons[i]->click.text = text;
    }
}

void ClipPreview::OnEnable() {
    constexpr float kPixelsPerUnit = 200;  // figures are drawn larger here than in a battle
    m_battlePixelsPerUnit = std::exchange(SceneAssets::Get()->pixelsPerUnit, kPixelsPerUnit);
}

void ClipPreview::OnDisable() { SceneAssets::Get()->pixelsPerUnit = m_battlePixelsPerUnit; }

void ClipPreview::OnOpen() {
    CameraController::Instance->Setup(0.6f, 1.8f, 2, -2, -3.6f, 3.6f);
    Battle::Current().setup.mode = GameMode::HERO_TRIAL;  // heroes know all their skills
    EnemySpawner::Instance->LoadEnemyData();
    SoundManager::requested.Add<&ClipPreview::WriteSound>(this);
    HealthEvents::DamageTaken.Add<&ClipPreview::WriteHit>(this);

    const std::string folder = "Figures/";
    std::vector<std::pair<std::string, std::string>> figures;  // with the templates that show them
    for (const std::string& name : World::Get().templates.Names()) {
        const Node& unit = *World::Get().templates.Get(name);
        const auto* animation = unit.Get<BaseUnit>() ? unit.Get<UnitAnimation>() : nullptr;
        if (animation && animation->figure.starts_with(folder))
            figures.emplace_back(animation->figure.substr(folder.size()), name);
    }
    std::ranges::sort(figures);
    FillList(*unitButton, figures);
    ShowUnit(figures.at(0).second);
}

void ClipPreview::ShowUnit(const std::string& templateName) {
    m_template = templateName;
    PlayClip("idle");
    std::set<std::string> names;
    for (const Animator::Clip& clip : m_unit->myAnim->clip) names.insert(clip.name);
    for (const Figure::Clip& clip : SceneAssets::Get()->FindFigure(m_unit->myAnim->figure)->Clips())
        names.insert(clip.motion->name);
    std::vector<std::pair<std::string, std::string>> entries;
    for (const std::string& name : names) entries.emplace_back(name, name);
    FillList(*clipButton, entries);
}

void ClipPreview::ToggleSpeed() {
    constexpr float kSlow = 0.2f;
    float& scale = World::Get().clock.scale;
    scale = scale < 1 ? 1 : kSlow;
    speed->GetInChildren<Text>()->SetPlainText(scale < 1 ? "Slow" : "Normal speed");
}

// ---- The stage

void ClipPreview::ClearStage() {
    BulletSpawner::RemoveAllActive();
    EffectSpawner::RemoveAllActive();
    std::vector<BaseUnit*> found;
    GetNode().GetAll(found);
    for (const Ref<BaseUnit>& unit : std::vector<Ref<BaseUnit>>(found.begin(), found.end()))
        if (unit && unit->IsActive()) unit->GetNode().Destroy();  // the others are in their pools
}

BaseUnit& ClipPreview::Place(const Node& original, float x) {
    Node& node = Instantiate(original, &GetNode());
    const Vec3 place{x, kGround, 0};
    node.SetPosition(place);
    BaseUnit& unit = *node.Get<BaseUnit>();
    UnitStats stats;  // for units without a row in the tables
    stats.health = 10000;
    stats.minDamage = stats.maxDamage = stats.minRangedDamage = stats.maxRangedDamage = 10;
    unit.SetStats(stats);
    const size_t number = original.name.find('_') + 1;  // as in Heros/hero_4_1
    const int id = number > 0 ? std::atoi(original.name.c_str() + number) : -1;
    if (auto* hero = unit.As<BaseHero>()) {
        hero->id = id;
        hero->InitHero(id >= 0);  // summoned heroes have no row in the tables
        hero->canFight = false;
        hero->SetState(HeroState::SKILL);  // does nothing by itself, but a skill can move it
    } else if (auto* enemy = unit.As<BaseEnemy>()) {
        const auto road = std::make_shared<Lane>();  // for skills that need one
        for (const float end : {5, -5}) road->AddPoint({end, kGround});
        enemy->SetData(EnemySpawner::Instance->FindData(id));
        enemy->Init(road);
        enemy->PlaceOnLane(place);
    } else if (auto* trooper = unit.As<Soldier>()) {
        trooper->Init(nullptr, place, -1);
        for (size_t i = 0; i < trooper->mySkills.size(); ++i) trooper->UpgradeSkill(int(i), kSkillLevels - 1);
    } else {
        unit.Init();
    }
    if (auto* updatable = unit.As<IUpdatable>(); updatable && !unit.As<BaseHero>())
        UpdateManager::Instance().Unregister(*updatable);
    unit.health = unit.maxHealth = std::max(unit.maxHealth, stats.health);
    unit.myAnim->Play("idle");
    return unit;
}

// ---- Clips

void ClipPreview::PlayClip(const std::string& name) {
    ClearStage();
    m_unit = &Place(*World::Get().templates.Get(m_template), 0);
    m_clip = name;
    m_startTime = World::Get().clock.now;
    m_walked = 0;
    m_lines.clear();
    ShowLog();

    UnitAnimation& figure = *m_unit->myAnim;
    const auto record = std::ranges::find(figure.clip, name, &Animator::Clip::name);
    std::vector<Animator::ClipEvent> events;
    if (record != figure.clip.end()) events = record->event;
    const bool canAct = m_unit->As<MeleeUnit>();  // the others need their tower
    if (canAct && (!events.empty() || name.starts_with("skill"))) StartFight(events);
    if (!events.empty()) record->event = WithLog(events, canAct);
    if (!figure.IsPlaying(name)) figure.Play(name);
}

// Lets the unit aim at an opponent at its left, which does not fight back.
void ClipPreview::StartFight(const std::vector<Animator::ClipEvent>& events) {
    constexpr float kShootingDistance = 1.2f;
    const bool isShooting = std::ranges::any_of(events, [](const Animator::ClipEvent& event) {
        return std::string_view(event.call.operation->name) == "RangedAttack";
    });
    const Node& original = m_unit->As<BaseEnemy>() ? *soldier : *enemy;
    const float reach = m_unit->meleeDistance + original.Get<BaseUnit>()->meleeDistance;
    BaseUnit& opponent = Place(original, isShooting ? -kShootingDistance : -reach);
    opponent.SetFacingRight(true);
    m_unit->target = &opponent;
    if (auto* shooter = m_unit->As<BaseRangedEnemy>()) shooter->rangedTarget = shooter->shotTarget = &opponent;
    if (auto* shooter = m_unit->As<RangedSoldier>()) shooter->rangedTarget = &opponent;

    // Skills choose their victims before they start their clip.
    for (const Animator::ClipEvent& event : events) {
        auto* skill = event.call.target ? event.call.target->As<BaseEnemySkill>() : nullptr;
        if (skill && skill->CanPlay()) return skill->PlaySkill();
    }
    auto* hero = m_unit->As<BaseHero>();
    if (!hero) return;
    const std::string start = "skill";
    BaseHeroSkill* skill =
        m_clip.starts_with(start) ? hero->skillModule.GetSkill(std::atoi(m_clip.c_str() + start.size())) : nullptr;
    hero->isShooting = isShooting;
    if (!skill) hero->BeginAttack();
    else if (skill == hero->skillModule.PlayerSkill()) hero->CastPlayerSkill(opponent.Position(), {});
    else if (skill->CanPlay()) skill->PlaySkill();
}

// Walking figures move their feet only as fast as they cover ground. So the unit crosses the picture again and again.
void ClipPreview::OnUpdate() {
    const UnitAnimation* figure = m_unit ? m_unit->myAnim.Get() : nullptr;
    if (!figure || figure->CurrentClip() != m_clip || figure->GroundSpeed() <= 0) return;
    constexpr float kWay = 3;
    m_walked = std::fmod(m_walked + figure->GroundSpeed() * World::Get().clock.delta, kWay);
    const float place = m_walked - kWay / 2;
    const bool isUp = m_clip.ends_with("_up"), isDown = m_clip.ends_with("_down");
    m_unit->GetNode().SetPosition(isUp ? Vec3{0, place, 0} : isDown ? Vec3{0, -place, 0} : Vec3{-place, kGround, 0});
}

// ---- The log

// Writes each event to the log just before it happens. If it must not happen, only writes it.
std::vector<Animator::ClipEvent> ClipPreview::WithLog(const std::vector<Animator::ClipEvent>& events, bool canAct) {
    const auto write = std::ranges::find_if(
        GetType().operations, [](const Engine::Operation& one) { return std::string_view(one.name) == "Write"; });
    std::vector<Animator::ClipEvent> all;
    for (const Animator::ClipEvent& event : events) {
        all.push_back({event.time, {this, &*write, 0, event.call.operation->name}});
        if (canAct) all.push_back(event);
    }
    return all;
}

void ClipPreview::WriteHit(const Hit& hit) { Write("hit " + std::to_string(int(hit.damage))); }

void ClipPreview::Write(const std::string& line) {
    constexpr size_t kLines = 9;
    char time[16];
    std::snprintf(time, sizeof time, "%.2f  ", World::Get().clock.now - m_startTime);
    m_lines.push_back(time + line);
    if (m_lines.size() > kLines) m_lines.erase(m_lines.begin());
    ShowLog();
}

void ClipPreview::ShowLog() {
    std::string text = m_template + " " + m_clip;
    for (const std::string& line : m_lines) text += "\n" + line;
    log->SetPlainText(text);
}
