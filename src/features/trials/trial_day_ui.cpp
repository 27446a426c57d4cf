#include "trial_day_ui.h"

#include "design/localize_utils.h"
#include "design/trial_hero_data.h"
#include "player/accessory.h"
#include "player/base_user.h"
#include "screens/path_utils.h"
#include "trial_heroes.h"

REGISTER_COMPONENT(TrialDayUI)

void TrialDayUI::Show(const TrialHeroData& trial, int number) {
    day->Write(LocalizeUtils::GetDay(number + 1));
    const int skin = Profile<Accessory>().GetSkinIdCurrent(trial.HeroId);
    portrait->sprite = isLarge ? PathUtils::HeroLargeIcon(trial.HeroId, skin) : PathUtils::HeroIcon(trial.HeroId, skin);
    gifts->SetData(TrialHeroes::GiftsOf(trial));
}
