#include "skill.h"

void Skill::ApplyStored(const BaseItem* stored) {
    BaseItem::ApplyStored(stored);
    if (const auto* skill = dynamic_cast<const Skill*>(stored)) level = std::max(skill->level, 0);
}
