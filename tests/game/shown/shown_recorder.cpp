#include "shown_recorder.h"

#include "base/sound/sound_manager.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "picture/animator.h"
#include "picture/effect.h"

REGISTER_COMPONENT(ShownRecorder)

void ShownRecorder::OnCreate() { SoundManager::requested.Add<&ShownRecorder::OnSound>(this); }

void ShownRecorder::OnSound(std::string_view name) {
    m_names.insert("sound " + std::string(name));
    m_names.insert("sound " + std::string(name.substr(0, name.find('#'))));  // see Promises::ReadTemplates
}

void ShownRecorder::OnUpdate() {
    for (const Drawable* drawable : Drawable::All()) {
        if (const auto* figure = drawable->As<Animator>()) Add(*figure);
        const auto* effect = drawable->As<Effect>();
        if (!effect || effect->opacity <= 0 || effect->size <= 0) continue;
        m_names.insert(effect->isMissile ? "missile " + Engine::WriteText(BulletId::Value(effect->id))
                                         : "effect " + Engine::WriteText(EffectId::Value(effect->id)));
    }
}

// A unit may change its figure. The crew of a tower has names of its own.
std::string ShownRecorder::NameOfClip(const Animator& figure, const std::string& clip) {
    const Node& node = figure.GetNode();
    return "clip " + (figure.hostMark.empty() || !node.Parent() ? "" : node.Parent()->name + "/") + node.name + " " +
           clip;
}

void ShownRecorder::Add(const Animator& figure) {
    if (figure.opacity <= 0) return;
    m_names.insert(NameOfClip(figure, figure.CurrentClip()));
    m_names.insert("clip " + figure.figure + " " + figure.CurrentClip());
    for (const Motion* motion : {figure.CurrentMotion(), figure.OverlayMotion()})
        if (motion) m_names.insert("motion " + figure.figure + " " + motion->name);
    // A tower draws its crew.
    for (const Node* child : figure.GetNode().Children())
        if (const auto* member = child->Get<Animator>(); member && member->IsActive() && !member->hostMark.empty())
            Add(*member);
}
