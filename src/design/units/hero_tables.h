#pragma once
#include "base_hero_data.h"
#include "design/design_table.h"
#include "hero_skin_data.h"
#include "trial_hero_data.h"

namespace Tables {
inline const DesignTable<BaseHeroData> heroes("HeroDataLoader/heroes", nullptr);  // filled by LoadHeroes
inline const DesignTable heroSkins("HeroSkinDataLoader/_heroSkinDataCSV", EachLine<HeroSkinData>());
extern const DesignTable<UnlockableSkin> unlockableSkins;  // those that can be won or bought, hero by hero
extern const DesignTable<TrialHeroData> trialHeroes;       // by their day
}  // namespace Tables
