#include "hero_lesson.h"

#include "design/units/stat_limits.h"
#include "player/heroes/hero_item.h"
#include "player/profile.h"
#include "player/progress.h"
#include "screens/picture_names.h"

REGISTER_COMPONENT(HeroLesson)

void HeroLesson::SetData(const BattleResult::Hero& hero) {
    m_hero = hero;
    const HeroItem* own = Profile<Progress>().GetHeroItem(hero.id);
    face->sprite = PictureNames::HeroIcon(hero.id, own ? own->GetSkinSelectedId() : 0);
    level->WritePlain(std::to_string(hero.levelBefore));
    experience->Set(StatLimits::PartOfLevel(hero.levelBefore, hero.expBefore), true);
    risen->SetActive(false);
}

void HeroLesson::Play() {
    const bool hasRisen = m_hero.level > m_hero.levelBefore;
    if (hasRisen) experience->Set(0, true);
    experience->Set(StatLimits::PartOfLevel(m_hero.level, m_hero.exp));
    if (!hasRisen) return;
    level->WritePlain(std::to_string(m_hero.level));
    risen->SetActive(true);
    Ui::Get().tweens.Scale(*risen, 1, 0.3f).From(0).With(Easing::OUT_BACK).InRealTime();
}
