#include "base/content_check.h"
#include "base_hero.h"
#include "battle/units/clip_check.h"
#include "design/design_tables.h"
#include "design/units/base_hero_data.h"
#include "design/units/hero_tables.h"
#include "picture/scene_assets.h"

using Faults = ContentCheck::Faults;

// A skill with a sound in one form of the hero needs one in every form.
static void CheckForms(const Node& hero, Faults& faults) {
    std::vector<BaseHeroSoundModule*> forms;
    hero.GetAll(forms);
    for (const auto sounds : {&BaseHeroSoundModule::skillSound0, &BaseHeroSoundModule::skillSound1,
                              &BaseHeroSoundModule::skillSound2, &BaseHeroSoundModule::skillSound3})
        for (const BaseHeroSoundModule* form : forms)
            if ((form->*sounds).sounds.empty() != (forms[0]->*sounds).sounds.empty())
                faults.Add(hero, "has a skill sound in some of its forms only");
}

// Clip events trigger attacks and skills: without its event, an attack deals no damage.
static void CheckHero(const BaseHero& hero, Faults& faults) {
    const Node& node = hero.GetNode();
    const auto* animation = node.Get<UnitAnimation>();
    if (!animation) return faults.Add(node, "has no figure");
    if (const auto* sounds = node.Get<BaseHeroSoundModule>(); !sounds || sounds->orderVoices.empty())
        faults.Add(node, "has no order voices");
    CheckForms(node, faults);
    const bool isRanged = hero.shootingRange;
    for (const Component* component : node.Components()) {
        if (!component->As<BaseHero>() && !component->As<BaseHeroSkill>()) continue;
        for (const Engine::Operation& operation : component->GetType().operations) {
            const std::string_view name = operation.name;
            const bool isOptional = name == "EndSkill" || (name == "RangedAttack" && !isRanged);
            if (!isOptional && !IsCalledByClip(node, *component, operation))
                faults.Add(node, std::string("no clip calls ") + operation.name);
        }
    }
    for (const char* clip : {"attack", "attack1"}) CheckClip(faults, hero, clip, "Attack");
    for (const Animator::Clip& clip : animation->clip)
        if (clip.name.starts_with("attack") && clip.event.empty())
            faults.Add(node, "its clip \"" + clip.name + "\" has no event that deals damage");
    const auto figure = SceneAssets::Get()->FindFigure(animation->figure);
    for (const char* clip : {"idle", "idle1", "move", "die"})
        if (figure && !animation->HasClip(clip) && !figure->FindClip(clip))
            faults.Add(node, animation->figure + " has no clip " + clip);
}

static const ContentCheck heroes("heroes", [](Faults& faults) {
    const DesignTables tables = DesignTables::LoadIgnoringFaults();
    const size_t count = Tables::heroes.RowsIn(tables).size();
    for (size_t id = 0; id < count; ++id)
        for (int skin = 0;; ++skin) {
            const std::string name = "Heros/hero_" + std::to_string(id) + "_" + std::to_string(skin);
            if (skin > 0 && !World::Get().templates.Has(name)) break;
            if (const auto* hero = World::Get().templates.Get<BaseHero>(name)) CheckHero(*hero, faults);
            else faults.Add("content/templates/heroes.xml", "no " + name);
        }
});
