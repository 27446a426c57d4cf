#include "promises.h"

#include "../accepted_findings.h"
#include "battle/enemies/base_enemy.h"
#include "battle/heroes/base_hero.h"
#include "battle/towers/base_tower.h"
#include "battle/units/base_skill.h"
#include "battle_files.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "picture/animator.h"
#include "picture/motion.h"
#include "picture/scene_assets.h"

static bool Intersect(const Promises::Names& a, const Promises::Names& b) {
    return std::ranges::any_of(a, [&](const std::string& one) { return b.contains(one); });
}

static constexpr const char* kClip = "its clip";

void Promises::ReadTemplates() {
    const bool isFirst = m_all.empty();
    for (const std::string& name : m_sources.Names()) {
        const Node& original = *World::Get().templates.Get(name);
        AddPart(original, name,
                original.Get<BaseEnemy>() || original.Get<BaseHero>() || original.Get<BaseTower>() ||
                    original.Get<BaseSkill>());
    }
    if (!isFirst) return;
    MarkAmbiguous();
    AddFiles();
    const AcceptedFindings exceptions(TESTS "/game/shown/exceptions.txt");
    for (const auto& [text, promise] : m_all)
        if (exceptions.Contains(text)) m_kept.insert(text);
}

Promises::Promise& Promises::Add(const std::string& name, const Component& component, const std::string& field,
                                 const std::string& what) {
    const std::string type(component.GetType().name);
    const std::string origin = m_sources.FindOrigin(name, type, field);
    // A class of its own may override what shows or plays it. Clips are started from outside.
    const bool isHeir = what != kClip && origin != "default" && !origin.ends_with(" " + type);
    Promise& promise = m_all[origin + " " + field + (isHeir ? " of " + type : "") + ": " + what];
    promise.templates.insert(name);
    promise.components.insert(type);
    return promise;
}

void Promises::AddPart(const Node& part, const std::string& name, bool onlyWhileActing) {
    const EffectTable& effects = SceneAssets::Get()->effects;
    for (Component* component : part.Components()) {
        const auto idIn = [&]<class T>(const Engine::Field& field, T) {
            const char* member = reinterpret_cast<const char*>(component) + field.offset;
            return field.write == &Engine::WriteField<T> ? int(*reinterpret_cast<const T*>(member)) : -1;
        };
        const auto addPicture = [&](const Engine::Field& field, const std::string& picture) {
            Promise& promise = Add(name, *component, field.name, picture);
            promise.names = {picture};
            promise.onlyWhileActing = onlyWhileActing;
        };
        for (const Engine::Field& field : component->GetType().fields) {
            if (!field.write) continue;  // a list of records
            const int effect = idIn(field, EffectId::Value()), missile = idIn(field, BulletId::Value());
            if (HasPicture(effects.FindEffect(effect))) addPicture(field, ShownRecorder::NameOfEffect(effect));
            if (HasPicture(effects.FindMissile(missile))) addPicture(field, ShownRecorder::NameOfMissile(missile));
            AddSounds(*component, field, name);
            const std::string text = field.write(reinterpret_cast<const char*>(component) + field.offset);
            if (field.write == &Engine::WriteField<std::string> && World::Get().templates.Has(text))
                m_summoned[name].insert(text);
            if (text.starts_with("Figures/")) m_figureUsers[text].insert(name);
        }
        if (const auto* figure = component->As<Animator>(); figure && !figure->figure.empty())
            for (const Animator::Clip& clip : figure->clip)
                Add(name, *component, clip.name, kClip).names.merge(ShownRecorder::NamesOfClip(*figure, clip.name));
    }
    for (const Node* child : part.Children()) AddPart(*child, name, onlyWhileActing);
}

// Fields with sounds have several types, so this works on their text: "60% battle/die_orc_1, battle/die_orc_2".
void Promises::AddSounds(Component& component, const Engine::Field& field, const std::string& name) {
    struct : Engine::ReferenceResolver {
        Node* FindNode(std::string_view) override { return nullptr; }
        bool BindAction(Engine::Action&, std::string_view) override { return false; }
    } noReferences;
    char* member = reinterpret_cast<char*>(&component) + field.offset;
    const std::string text = field.write(member);
    std::string_view rest = text;
    if (const size_t chance = rest.find("% "); chance != rest.npos) rest.remove_prefix(chance + 2);
    std::string numbered;
    for (int place = 1; !rest.empty(); ++place) {
        const std::string sound(Engine::TakeItem(rest, ','));
        if (!sound.starts_with("battle/") && !sound.starts_with("voices/")) return;
        const std::string ordinal = place > 1 ? " (number " + std::to_string(place) + ")" : "";
        Promise& promise = Add(name, component, field.name, ShownRecorder::NameOfSound(sound) + ordinal);
        if (promise.names.empty())
            promise.names = {ShownRecorder::NameOfSound(sound) + "#" + std::to_string(++m_soundCount)};
        Engine::AddItem(numbered, promise.names.begin()->substr(ShownRecorder::NameOfSound("").size()));
    }
    if (!numbered.empty()) field.read(member, numbered, noReferences);
}

void Promises::MarkAmbiguous() {
    for (auto& [text, promise] : m_all)
        promise.isAmbiguous = std::ranges::any_of(m_all, [&](const auto& other) {
            return &promise != &other.second && Intersect(promise.names, other.second.names) &&
                   Intersect(promise.templates, other.second.templates);
        });
}

void Promises::AddFiles() {
    Names named;
    for (const auto& [text, promise] : m_all) named.insert(promise.names.begin(), promise.names.end());
    for (const auto& [text, names] : ListBattleFiles()) {
        if (Intersect(names, named)) continue;
        Promise& promise = m_all[text];
        promise.names = names;
        constexpr size_t kClothes = 2;  // clips of more figures are shown by one or the other
        if (names.size() <= kClothes)
            for (const std::string& motion : names)
                if (const auto users = m_figureUsers.find(SplitWords(motion)[1]); users != m_figureUsers.end())
                    promise.templates.insert(users->second.begin(), users->second.end());
    }
}

Promises::Names Promises::WithSummoned(Names templates) const {
    for (const std::string& one : Names(templates))
        if (const auto summoned = m_summoned.find(one); summoned != m_summoned.end())
            templates.insert(summoned->second.begin(), summoned->second.end());
    return templates;
}

void Promises::Keep(const ShownRecorder::Names& shown, const Names& acting, const Names& idle) {
    for (const auto& [text, promise] : m_all) {
        const bool isActing = !promise.onlyWhileActing || Intersect(promise.templates, acting);
        const bool isIdle = promise.onlyWhileActing && promise.isAmbiguous && Intersect(promise.components, idle);
        if (isActing && !isIdle && Intersect(promise.names, shown)) m_kept.insert(text);
    }
}

bool Promises::AreKept(const Names& templates) const {
    return std::ranges::all_of(m_all, [&](const auto& entry) {
        const Names& makers = entry.second.templates;
        const bool isMeant = templates.empty() ? makers.empty() : Intersect(makers, templates);
        return !isMeant || m_kept.contains(entry.first);
    });
}

bool Promises::SharesEffects(const std::string& name, const Names& templates) const {
    Names pictures;
    for (const auto& [text, promise] : m_all)
        if (promise.onlyWhileActing && promise.templates.contains(name))
            pictures.insert(promise.names.begin(), promise.names.end());
    return std::ranges::any_of(m_all, [&](const auto& entry) {
        const Promise& promise = entry.second;
        return promise.onlyWhileActing && Intersect(promise.templates, templates) && Intersect(promise.names, pictures);
    });
}

std::vector<std::string> Promises::Broken() const {
    std::vector<std::string> all;
    for (const auto& [text, promise] : m_all)
        if (!m_kept.contains(text)) all.push_back(text);
    return all;
}
