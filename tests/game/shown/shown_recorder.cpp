#include "shown_recorder.h"

#include "base/sound/sound_manager.h"
#include "battle/effects/battle_effect.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "picture/animator.h"
#include "picture/effect.h"

REGISTER_COMPONENT(ShownRecorder)

std::string ShownRecorder::NameOfEffect(int id) { return "effect " + Engine::WriteText(EffectId::Value(id)); }
std::string ShownRecorder::NameOfMissile(int id) { return "missile " + Engine::WriteText(BulletId::Value(id)); }

// By template and by figure, since units may change their figure and scenery its name. Members of a tower's crew have
// the tower's name, too.
ShownRecorder::Names ShownRecorder::NamesOfClip(const Animator& figure, const std::string& clip) {
    const Node& node = figure.GetNode();
    const std::string tower = figure.hostMark.empty() || !node.Parent() ? "" : node.Parent()->name + "/";
    return {"clip " + tower + node.name + " " + clip, "clip " + figure.figure + " " + clip};
}

void ShownRecorder::OnCreate() { SoundManager::requested.Add<&ShownRecorder::OnSound>(this); }

void ShownRecorder::OnSound(std::string_view name) {
    m_names.insert(NameOfSound(name));
    m_names.insert(NameOfSound(name.substr(0, name.find('#'))));  // see TemplatePromises
}

void ShownRecorder::OnUpdate() {
    for (const Drawable* drawable : Drawable::All()) {
        if (const auto* figure = drawable->As<Animator>()) {
            Add(*figure);
        } else if (const auto* effect = drawable->As<Effect>()) {
            if (effect->opacity > 0 && effect->size > 0)
                (effect->isMissile ? m_missiles : m_effects).insert(effect->id);
        } else if (const auto* other = drawable->Get<BattleEffect>()) {  // a speech bubble
            m_effects.insert(other->id);
        }
    }
}

void ShownRecorder::Add(const Animator& figure) {
    if (figure.opacity <= 0) return;
    Pose pose{figure.CurrentClip(), figure.CurrentMotion(), figure.OverlayMotion()};
    if (Pose& last = m_poses[&figure]; last != pose) {
        last = pose;
        m_names.merge(NamesOfClip(figure, pose.clip));
        for (const Motion* motion : {pose.motion, pose.overlay})
            if (motion) m_names.insert("motion " + figure.figure + " " + motion->name);
    }
    // A tower draws its crew.
    for (const Node* child : figure.GetNode().Children())
        if (const auto* member = child->Get<Animator>(); member && member->IsActive() && !member->hostMark.empty())
            Add(*member);
}

ShownRecorder::Names ShownRecorder::TakeNames() {
    m_poses.clear();
    for (const int id : std::exchange(m_effects, {})) m_names.insert(NameOfEffect(id));
    for (const int id : std::exchange(m_missiles, {})) m_names.insert(NameOfMissile(id));
    return std::exchange(m_names, {});
}
