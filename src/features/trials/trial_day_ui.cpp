#include "trial_day_ui.h"

#include "design/texts/phrases.h"
#include "design/units/trial_hero_data.h"
#include "player/heroes/hero_equipment.h"
#include "player/profile.h"
#include "screens/picture_names.h"
#include "trial_heroes.h"

REGISTER_COMPONENT(TrialDayUI)

void TrialDayUI::Show(const TrialHeroData& trial, int index, int times) {
    day->SetText(Phrases::GetDay(index + 1));
    const int skin = Profile<HeroEquipment>().SelectedSkin(trial.heroId);
    portrait->sprite =
        isLarge ? PictureNames::HeroLargeIcon(trial.heroId, skin) : PictureNames::HeroIcon(trial.heroId, skin);
    const Gifts all = TrialHeroes::GiftsOf(trial);
    for (const auto& gift : all) gift->quantity *= times;
    gifts->SetData(all);
}
