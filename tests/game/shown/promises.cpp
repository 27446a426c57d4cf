#include "promises.h"

#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "picture/animator.h"
#include "picture/effect_table.h"
#include "picture/scene_assets.h"

static bool IsVisible(const EffectConfig* config) {
    return config && (!config->particles.empty() || !config->trailParticles.empty() ||
                      std::ranges::any_of(config->pictures, [](const std::string& one) { return !one.empty(); }));
}

template<class T>
static const T* ReadAs(const Component& component, const Engine::Field& field) {
    if (field.write != &Engine::WriteField<T>) return nullptr;
    return reinterpret_cast<const T*>(reinterpret_cast<const char*>(&component) + field.offset);
}

void Promises::Add(Node& original) {
    if (m_actors.insert(&original).second) AddPart(original, original);
}

void Promises::AddPart(const Node& part, const Node& actor) {
    const EffectTable& effects = SceneAssets::Get()->effects;
    for (Component* component : part.Components()) {
        const Engine::Type& type = component->GetType();
        const auto add = [&](const char* field, std::string name) {
            m_open.push_back({&actor, &type, field, std::move(name)});
        };
        for (const Engine::Field& field : type.fields) {
            if (const auto* effect = ReadAs<EffectId::Value>(*component, field);
                effect && IsVisible(effects.FindEffect(*effect)))
                add(field.name, "effect " + Engine::WriteText(*effect));
            if (const auto* missile = ReadAs<BulletId::Value>(*component, field);
                missile && IsVisible(effects.FindMissile(*missile)))
                add(field.name, "missile " + Engine::WriteText(*missile));
            if (field.write) AddSounds(*component, field, actor);
        }
        if (const auto* figure = component->As<Animator>())
            for (const Animator::Clip& clip : figure->clip) add("clip", "clip " + figure->figure + " " + clip.name);
    }
    for (const Node* child : part.Children()) AddPart(*child, actor);
}

void Promises::AddSounds(Component& component, const Engine::Field& field, const Node& actor) {
    struct : Engine::ReferenceResolver {
        Node* FindNode(std::string_view) override { return nullptr; }
        bool BindAction(Engine::Action&, std::string_view) override { return false; }
    } noReferences;
    char* member = reinterpret_cast<char*>(&component) + field.offset;
    const std::string before = field.write(member);
    std::string after;
    std::string_view rest = before;
    if (const size_t percent = rest.find("% "); percent != rest.npos) rest.remove_prefix(percent + 2);
    while (!rest.empty()) {
        std::string sound(Engine::TakeItem(rest, ','));
        if (!sound.starts_with("battle/") && !sound.starts_with("voices/")) return;
        sound += "#" + std::to_string(++m_soundCount);
        m_open.push_back({&actor, &component.GetType(), field.name, "sound " + sound});
        Engine::AddItem(after, sound);
    }
    if (!after.empty()) field.read(member, after, noReferences);
}

void Promises::Keep(const ShownRecorder::Names& shown, const Actors& actors, const Idle& idle) {
    std::erase_if(m_open, [&](const Promise& one) {
        const bool isOwnSound = one.name.find('#') != one.name.npos;
        return shown.contains(one.name) &&
               (isOwnSound || (actors.contains(one.actor) && !idle.contains(one.component)));
    });
}

bool Promises::AreKept(const Actors& actors) const {
    return std::ranges::none_of(m_open, [&](const Promise& one) { return actors.contains(one.actor); });
}

std::vector<std::string> Promises::Broken() const {
    std::vector<std::string> all;
    for (const Promise& one : m_open)
        all.push_back(one.actor->name + " " + std::string(one.component->name) + " " + one.field + ": " +
                      one.name.substr(0, one.name.find('#')));
    return all;
}
