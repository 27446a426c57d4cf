#include "hero_skills.h"

#include "daruredi_skills.h"
#include "dedar_skills.h"
#include "devuzuru_skills.h"
#include "dezize_skills.h"
#include "lyna_skills.h"
#include "riro_skills.h"
#include "rivav_skills.h"
#include "ruzidi_skills.h"
#include "ruzudad_skills.h"
#include "veduv_skills.h"
#include "vezora_skills.h"
#include "vudezed_skills.h"
#include "zelos_skills.h"
#include "zozaduv_skills.h"

template<class T>
static std::shared_ptr<ISkillData> Make() {
    return std::make_shared<T>();
}

std::shared_ptr<ISkillData> GetSkillHero(HeroType hero, int index) {
    static constexpr std::shared_ptr<ISkillData> (*skills[][4])() = {
        {Make<VezoraSkillData0>, Make<VezoraSkillData1>, Make<VezoraSkillData2>, Make<VezoraSkillData3>},
        {Make<DedarSkillData0>, Make<VezoraSkillData1>},
        {Make<RivavSkillData0>, Make<RivavSkillData1>, Make<RivavSkillData2>, Make<RivavSkillData3>},
        {Make<RuzidiSkillData0>, Make<RuzidiSkillData1>, Make<RuzidiSkillData2>, Make<RuzidiSkillData3>},
        {Make<ZelosSkillData0>, Make<ZelosSkillData1>, Make<ZelosSkillData2>, Make<ZelosSkillData3>},
        {Make<VeduvSkillData0>, Make<VeduvSkillData1>, Make<VeduvSkillData2>, Make<VeduvSkillData3>},
        {Make<DevuzuruSkillData0>, Make<DevuzuruSkillData1>, Make<DevuzuruSkillData2>, Make<DevuzuruSkillData3>},
        {Make<RiroSkillData0>, Make<RiroSkillData1>, Make<RiroSkillData2>, Make<RiroSkillData3>},
        {Make<DarurediSkillData0>, Make<DarurediSkillData1>, Make<DarurediSkillData2>, Make<DarurediSkillData3>},
        {Make<LynaSkillData0>, Make<LynaSkillData1>, Make<LynaSkillData2>, Make<LynaSkillData3>},
        {Make<DezizeSkillData0>, Make<DezizeSkillData1>, Make<DezizeSkillData2>, Make<DezizeSkillData3>},
        {Make<RuzudadSkillData0>, Make<RuzudadSkillData1>, Make<RuzudadSkillData2>, Make<RuzudadSkillData3>},
        {Make<ZozaduvSkillData0>, Make<ZozaduvSkillData1>, Make<ZozaduvSkillData2>, Make<ZozaduvSkillData3>},
        {Make<VudezedSkillData0>, Make<VudezedSkillData1>, Make<VudezedSkillData2>, Make<VudezedSkillData3>},
    };
    if (hero < HeroType::Duvi || hero >= HeroType::None || index < 0 || index > 3 || !skills[int(hero)][index])
        return nullptr;
    return skills[int(hero)][index]();
}
