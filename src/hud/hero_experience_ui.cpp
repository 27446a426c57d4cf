#include "hero_experience_ui.h"

#include "design/units/stat_limits.h"
#include "player/heroes/hero_item.h"
#include "player/profile.h"
#include "player/progress.h"
#include "screens/picture_names.h"

REGISTER_COMPONENT(HeroExperienceUI)

void HeroExperienceUI::SetData(const BattleResult::Hero& hero) {
    m_hero = hero;
    const HeroItem* own = Profile<Progress>().GetHeroItem(hero.id);
    face->sprite = PictureNames::HeroIcon(hero.id, own ? own->SelectedSkin() : 0);
    level->SetPlainText(std::to_string(hero.levelBefore));
    experience->Set(StatLimits::LevelProgress(hero.levelBefore, hero.expBefore), true);
    levelUpMark->SetActive(false);
}

void HeroExperienceUI::Play() {
    const bool hasRisen = m_hero.level > m_hero.levelBefore;
    if (hasRisen) experience->Set(0, true);
    experience->Set(StatLimits::LevelProgress(m_hero.level, m_hero.exp));
    if (!hasRisen) return;
    level->SetPlainText(std::to_string(m_hero.level));
    levelUpMark->SetActive(true);
    Ui::Get().tweens.Scale(*levelUpMark, 1, 0.3f).From(0).WithEasing(Easing::OUT_BACK).InRealTime();
}
