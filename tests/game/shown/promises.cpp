#include "promises.h"

#include "base/content_check.h"
#include "battle/enemies/base_enemy.h"
#include "battle/heroes/base_hero.h"
#include "battle/towers/base_tower.h"
#include "battle/units/base_skill.h"
#include "battle_files.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "picture/animator.h"
#include "picture/effect_table.h"
#include "picture/scene_assets.h"

#include <pugixml.hpp>

static bool Intersect(const Promises::Names& a, const Promises::Names& b) {
    return std::ranges::any_of(a, [&](const std::string& one) { return b.contains(one); });
}

bool Promises::IsVisible(const EffectConfig* config) {
    return config && (!config->particles.empty() || !config->trailParticles.empty() ||
                      std::ranges::any_of(config->pictures, [](const std::string& one) { return !one.empty(); }));
}

Promises::Promises() {
    for (const std::string& path : ContentCheck::ListFiles(CONTENT "/templates", ".xml")) {
        m_files.push_back(std::make_unique<pugi::xml_document>());
        m_files.back()->load_file(path.c_str());
        for (const pugi::xml_node& object : m_files.back()->child("templates").children("object"))
            m_objects[object.attribute("name").value()] = object;
    }
}
Promises::~Promises() = default;

void Promises::ReadTemplates() {
    const bool isFirst = m_all.empty();
    for (const auto& [name, object] : m_objects) {
        const Node* original = World::Get().templates.Get(name);
        if (!original) continue;
        AddPart(*original, name,
                original->Get<BaseEnemy>() || original->Get<BaseHero>() || original->Get<BaseTower>() ||
                    original->Get<BaseSkill>());
    }
    if (isFirst) AddFiles();
}

// Returns the template and component that set the field: those of this object, or inherited ones. Empty for a default
// in the code.
std::string Promises::FindOrigin(const pugi::xml_node& object, const std::string& component,
                                 const std::string& field) const {
    const auto isSetBy = [&](const pugi::xml_node& element) {
        const std::string_view name = element.name();
        return name == "clip" ? field == element.attribute("name").value()
                              : name != "object" && element.attribute(field.c_str());
    };
    pugi::xml_node found =
        object.find_node([&](const pugi::xml_node& one) { return isSetBy(one) && component == one.name(); });
    if (!found) found = object.find_node(isSetBy);
    if (found) return std::string(object.attribute("name").value()) + " " + found.name();
    std::string origin;
    const auto isInherited = [&](const pugi::xml_node& element) {
        const auto base = m_objects.find(std::string_view(element.attribute("base").value()));
        if (base != m_objects.end()) origin = FindOrigin(base->second, component, field);
        return !origin.empty();
    };
    if (!isInherited(object)) object.find_node(isInherited);
    return origin;
}

Promises::Promise& Promises::Add(const Component& component, const std::string& field, const std::string& what,
                                 const std::string& actor) {
    const std::string type(component.GetType().name);
    const std::string origin = FindOrigin(m_objects.find(actor)->second, type, field);
    Promise& promise = m_all[(origin.empty() ? "default" : origin) + " " + field + ": " + what];
    promise.actors.insert(actor);
    promise.component.insert(type);
    return promise;
}

void Promises::AddPart(const Node& part, const std::string& actor, bool needsTurn) {
    const EffectTable& effects = SceneAssets::Get()->effects;
    for (Component* component : part.Components()) {
        const auto valueOf = [&]<class T>(const Engine::Field& field, T) {
            return field.write == &Engine::WriteField<T>
                       ? reinterpret_cast<const T*>(reinterpret_cast<const char*>(component) + field.offset)
                       : nullptr;
        };
        const auto addPicture = [&](const Engine::Field& field, const std::string& name) {
            Promise& promise = Add(*component, field.name, name, actor);
            promise.names = {name};
            promise.needsTurn = needsTurn;
        };
        for (const Engine::Field& field : component->GetType().fields) {
            if (const auto* id = valueOf(field, EffectId::Value()); id && IsVisible(effects.FindEffect(*id)))
                addPicture(field, "effect " + Engine::WriteText(*id));
            if (const auto* id = valueOf(field, BulletId::Value()); id && IsVisible(effects.FindMissile(*id)))
                addPicture(field, "missile " + Engine::WriteText(*id));
            if (field.write) AddSounds(*component, field, actor);
        }
        if (const auto* figure = component->As<Animator>(); figure && !figure->figure.empty())
            for (const Animator::Clip& clip : figure->clip)
                Add(*component, clip.name, "its clip", actor)
                    .names.merge(Names{ShownRecorder::NameOfClip(*figure, clip.name),
                                       "clip " + figure->figure + " " + clip.name});
    }
    for (const Node* child : part.Children()) AddPart(*child, actor, needsTurn);
}

void Promises::AddSounds(Component& component, const Engine::Field& field, const std::string& actor) {
    struct : Engine::ReferenceResolver {
        Node* FindNode(std::string_view) override { return nullptr; }
        bool BindAction(Engine::Action&, std::string_view) override { return false; }
    } noReferences;
    char* member = reinterpret_cast<char*>(&component) + field.offset;
    const std::string text = field.write(member);
    std::string_view rest = text;
    if (const size_t percent = rest.find("% "); percent != rest.npos) rest.remove_prefix(percent + 2);
    std::string numbered;
    for (int place = 1; !rest.empty(); ++place) {
        const std::string sound(Engine::TakeItem(rest, ','));
        if (!sound.starts_with("battle/") && !sound.starts_with("voices/")) return;
        const std::string number = place > 1 ? " (number " + std::to_string(place) + ")" : "";
        Promise& promise = Add(component, field.name, "sound " + sound + number, actor);
        if (promise.names.empty()) promise.names = {"sound " + sound + "#" + std::to_string(++m_soundCount)};
        Engine::AddItem(numbered, promise.names.begin()->substr(6));
    }
    if (!numbered.empty()) field.read(member, numbered, noReferences);
}

void Promises::AddFiles() {
    Names named;
    for (const auto& [text, promise] : m_all) named.insert(promise.names.begin(), promise.names.end());
    for (const auto& [text, names] : ListBattleFiles())
        if (!Intersect(names, named)) m_all[text].names = names;
}

void Promises::Keep(const ShownRecorder::Names& shown, const Names& actors, const Names& idle) {
    for (const auto& [text, promise] : m_all)
        if (Intersect(promise.names, shown) &&
            (!promise.needsTurn || (Intersect(promise.actors, actors) && !Intersect(promise.component, idle))))
            m_kept.insert(text);
}

bool Promises::AreKept(const Names& actors) const {
    return std::ranges::all_of(m_all, [&](const auto& entry) {
        return m_kept.contains(entry.first) || !Intersect(entry.second.actors, actors);
    });
}

std::vector<std::string> Promises::Broken() const {
    std::vector<std::string> all;
    for (const auto& [text, promise] : m_all)
        if (!m_kept.contains(text)) all.push_back(text);
    return all;
}
