#include "clip_check.h"

#include "base_unit.h"

void CheckClip(ContentCheck::Faults& faults, const BaseUnit& unit, std::string_view clip, std::string_view operation) {
    const auto* animation = unit.GetNode().GetInChildren<UnitAnimation>();
    if (!animation) return faults.Add(unit.GetNode().name, "has no figure");
    for (const Animator::Clip& record : animation->clip)
        if (record.name == clip)
            for (const Animator::ClipEvent& event : record.event)
                if (event.call.operation && event.call.operation->name == operation) return;
    faults.Add(unit.GetNode().name, "its clip \"" + std::string(clip) + "\" does not call " + std::string(operation));
}
