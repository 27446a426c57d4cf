#include "hero_skills.h"

#include "bram_skills.h"
#include "celandine_skills.h"
#include "cobble_skills.h"
#include "garrick_skills.h"
#include "humphrey_skills.h"
#include "isolde_skills.h"
#include "mortimer_skills.h"
#include "nimbus_skills.h"
#include "ottoline_skills.h"
#include "percy_skills.h"
#include "rory_skills.h"
#include "sable_skills.h"
#include "tavish_skills.h"
#include "wren_skills.h"

template<class T>
static std::shared_ptr<ISkillData> Make() {
    return std::make_shared<T>();
}

std::shared_ptr<ISkillData> MakeHeroSkill(HeroType hero, int index) {
    static constexpr std::shared_ptr<ISkillData> (*skills[][4])() = {
        {Make<BramSkillData0>, Make<BramSkillData1>, Make<BramSkillData2>, Make<BramSkillData3>},
        {Make<CobbleSkillData0>, Make<BramSkillData1>},
        {Make<WrenSkillData0>, Make<WrenSkillData1>, Make<WrenSkillData2>, Make<WrenSkillData3>},
        {Make<PercySkillData0>, Make<PercySkillData1>, Make<PercySkillData2>, Make<PercySkillData3>},
        {Make<MortimerSkillData0>, Make<MortimerSkillData1>, Make<MortimerSkillData2>, Make<MortimerSkillData3>},
        {Make<OttolineSkillData0>, Make<OttolineSkillData1>, Make<OttolineSkillData2>, Make<OttolineSkillData3>},
        {Make<HumphreySkillData0>, Make<HumphreySkillData1>, Make<HumphreySkillData2>, Make<HumphreySkillData3>},
        {Make<RorySkillData0>, Make<RorySkillData1>, Make<RorySkillData2>, Make<RorySkillData3>},
        {Make<NimbusSkillData0>, Make<NimbusSkillData1>, Make<NimbusSkillData2>, Make<NimbusSkillData3>},
        {Make<CelandineSkillData0>, Make<CelandineSkillData1>, Make<CelandineSkillData2>, Make<CelandineSkillData3>},
        {Make<SableSkillData0>, Make<SableSkillData1>, Make<SableSkillData2>, Make<SableSkillData3>},
        {Make<GarrickSkillData0>, Make<GarrickSkillData1>, Make<GarrickSkillData2>, Make<GarrickSkillData3>},
        {Make<TavishSkillData0>, Make<TavishSkillData1>, Make<TavishSkillData2>, Make<TavishSkillData3>},
        {Make<IsoldeSkillData0>, Make<IsoldeSkillData1>, Make<IsoldeSkillData2>, Make<IsoldeSkillData3>},
    };
    if (hero < HeroType::Bram || hero >= HeroType::None || index < 0 || index > 3 || !skills[int(hero)][index])
        return nullptr;
    return skills[int(hero)][index]();
}
