#include "trial_day_ui.h"

#include "design/texts/localize_utils.h"
#include "design/units/trial_hero_data.h"
#include "player/base_user.h"
#include "player/heroes/accessory.h"
#include "screens/path_utils.h"
#include "trial_heroes.h"

REGISTER_COMPONENT(TrialDayUI)

void TrialDayUI::Show(const TrialHeroData& trial, int number) {
    day->Write(LocalizeUtils::GetDay(number + 1));
    const int skin = Profile<Accessory>().GetSkinIdCurrent(trial.HeroId);
    portrait->sprite = isLarge ? PathUtils::HeroLargeIcon(trial.HeroId, skin) : PathUtils::HeroIcon(trial.HeroId, skin);
    gifts->SetData(TrialHeroes::GiftsOf(trial));
}
