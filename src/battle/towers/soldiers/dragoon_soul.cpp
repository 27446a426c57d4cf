#include "dragoon_soul.h"

#include "battle/towers/avenge_skill.h"
#include "design/units/tower_data.h"
#include "design/units/tower_tables.h"

REGISTER_COMPONENT(DragoonSoul)

void DragoonSoul::OnCreate() {
    DragoonSoldier::OnCreate();
    for (const UnitSkill& one : mySkills)
        if (one.skill) one.skill->ReadSkillData();  // no barracks has done it
}

void DragoonSoul::Init(const Vec3& firstPos, int variation, int levelUpgradeStarPurple) {
    DragoonSoldier::Init(nullptr, firstPos, variation);
    constexpr int kDragoons = 5;
    if (const auto row = Tables::barracks[kDragoons])
        m_stunningBlows = StunningBlows::FromUpgrade(*row->purpleData, levelUpgradeStarPurple);
    avengeSkill->PlaySkill();
}

std::string DragoonSoul::MyName() const { return Ui::Get().texts.Get("tower/tower_name_1_5"); }
