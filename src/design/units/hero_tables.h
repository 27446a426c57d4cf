#pragma once
#include "base_hero_data.h"
#include "design/design_table.h"
#include "hero_skin_data.h"
#include "trial_hero_data.h"

namespace Tables {
inline const DesignTable<BaseHeroData> heroes("HeroDataLoader/heroes", nullptr);  // set by LoadHeroes
inline const DesignTable heroSkins("HeroSkinDataLoader/_heroSkinDataCSV", EachLine<HeroSkinData>());
extern const DesignTable<UnlockableSkin> unlockableSkins;  // sorted by hero
extern const DesignTable<TrialHeroData> trialHeroes;       // sorted by day
}  // namespace Tables
