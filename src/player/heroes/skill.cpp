#include "skill.h"

void Skill::InsertData(const BaseItem* stored) {
    BaseItem::InsertData(stored);
    if (const auto* skill = dynamic_cast<const Skill*>(stored)) level = std::max(skill->level, 0);
}
