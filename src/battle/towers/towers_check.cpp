#include "battle/units/clip_check.h"
#include "casting_golem_tower.h"
#include "high_elf_archer.h"
#include "hunter_moon_archer.h"
#include "night_elf_archer.h"
#include "picture/scene_assets.h"
#include "tower_spawner.h"

static void CheckArcher(ContentCheck::Faults& faults, const Archer& archer) {
    CheckClip(faults, archer, "attack", "Attack");
    if (!World::Get().templates.Has("Bullets/bullet_" + std::to_string(archer.arrow)))
        faults.Add(archer.GetNode(), "there is no bullet " + std::to_string(archer.arrow));
    if (archer.As<HighElfArcher>()) {
        CheckClip(faults, archer, "attack_dead", "ResistanceAttack");
        CheckClip(faults, archer, "skill", "QuickAttack");
    }
    if (archer.As<NightElfArcher>()) CheckClip(faults, archer, "attack_sleep", "SleepAttack");
    if (archer.As<HunterMoonArcher>()) CheckClip(faults, archer, "skill0", "LobExplosiveArrow");

    // Players must see that a shot is a special one before the arrow leaves.
    const auto* animation = archer.Get<UnitAnimation>();
    const auto figure = SceneAssets::Get()->FindFigure(animation->figure);
    for (const Animator::Clip& shot : animation->clip)
        if (figure && shot.name != "attack" &&
            figure->FindClip(shot.figureClip.empty() ? shot.name : shot.figureClip) == figure->FindClip("attack"))
            faults.Add(archer.GetNode(), shot.name + " looks like a normal shot");
}

static void CheckShooter(ContentCheck::Faults& faults, const TowerShooter& shooter) {
    const auto figure = SceneAssets::Get()->FindFigure(shooter.Get<UnitAnimation>()->figure);
    if (!figure) return;
    if (figure->FindPart(shooter.firePart) < 0)
        faults.Add(shooter.GetNode(), "its figure has no part \"" + shooter.firePart + "\", from which it shoots");
    for (const char* direction : {"_up", "_down"})
        if (figure->FindClip("attack", direction) == figure->FindClip("attack"))
            faults.Add(shooter.GetNode(), "its figure has no clip for attack" + std::string(direction));
}

static const ContentCheck towers("towers", [](ContentCheck::Faults& faults) {
    for (BaseTower* tower : TowerSpawner::Templates()) {
        std::vector<Archer*> archers;
        tower->GetNode().GetAll(archers);
        for (const Archer* archer : archers) CheckArcher(faults, *archer);
        std::vector<TowerShooter*> shooters;
        tower->GetNode().GetAll(shooters);
        for (const TowerShooter* shooter : shooters) CheckShooter(faults, *shooter);
        if (tower->As<GolemTower>()) CheckClip(faults, *tower, "attack", "Attack");
        if (tower->buildTowerVoices.sounds.empty()) faults.Add(tower->GetNode(), "has no build voices");
        if (tower->As<CastingGolemTower>())
            for (const UnitSkill& unitSkill : tower->mySkills)
                if (unitSkill.skill && !unitSkill.skill->castClip.empty())
                    CheckClip(faults, *tower, unitSkill.skill->castClip, "EndAttackCooldown");
        for (const BaseTower* next : tower->nextLevelTowers)
            if (!next || next->id != tower->id || next->level != tower->level + 1)
                faults.Add(tower->GetNode(), "cannot be upgraded to " + (next ? next->GetNode().name : "nothing"));
        for (const UnitSkill& unitSkill : tower->mySkills)
            if (!unitSkill.skill) faults.Add(tower->GetNode(), "a skill is missing");
            else unitSkill.skill->ReadSkillData();
    }
});
