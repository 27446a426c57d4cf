#include "clip_check.h"

#include "base_unit.h"

bool IsCalledByClip(const Node& unit, const Component& component, const Engine::Operation& operation) {
    std::vector<Animator*> animators;
    unit.GetAll(animators);
    for (const Animator* animator : animators)
        for (const Animator::Clip& clip : animator->clip)
            for (const Animator::ClipEvent& event : clip.event)
                if (event.call.target == &component && event.call.operation == &operation) return true;
    return false;
}

void CheckClip(ContentCheck::Faults& faults, const BaseUnit& unit, std::string_view clip, std::string_view operation) {
    const auto* animation = unit.GetNode().GetInChildren<UnitAnimation>();
    if (!animation) return faults.Add(unit.GetNode(), "has no figure");
    for (const Animator::Clip& record : animation->clip)
        if (record.name == clip)
            for (const Animator::ClipEvent& event : record.event)
                if (event.call.operation && event.call.operation->name == operation) return;
    faults.Add(unit.GetNode(), "its clip \"" + std::string(clip) + "\" does not call " + std::string(operation));
}
