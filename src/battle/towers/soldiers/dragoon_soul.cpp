#include "dragoon_soul.h"

#include "battle/towers/avenge_skill.h"
#include "design/units/tower_data.h"
#include "design/units/tower_tables.h"

REGISTER_COMPONENT(DragoonSoul)

void DragoonSoul::OnCreate() {
    DragoonSoldier::OnCreate();
    for (const UnitSkill& unitSkill : mySkills)
        if (unitSkill.skill) unitSkill.skill->ReadSkillData();  // barracks do this for their own soldiers only
}

void DragoonSoul::Init(const Vec3& rallyPoint, int index, int purpleLevel) {
    DragoonSoldier::Init(nullptr, rallyPoint, index);
    if (const auto row = Tables::barracks[kTableRow])
        m_stunningBlows = StunningBlows::FromUpgrade(*row->purpleData, purpleLevel);
    avengeSkill->PlaySkill();
}

std::string DragoonSoul::MyName() const { return Ui::Get().texts.Get("tower/tower_name_1_5"); }
