#include "base/content_check.h"
#include "base/types/hero_type.h"
#include "design/config_statics.h"
#include "design/design_tables.h"
#include "design/units/hero_skin_data.h"
#include "design/units/hero_tables.h"
#include "screens/picture_names.h"

// The game hides skins without a template, so only this check finds a missing template.
static const ContentCheck skins("skins", [](ContentCheck::Faults& faults) {
    const DesignTables tables = DesignTables::LoadIgnoringFaults();
    for (const auto& skin : Tables::heroSkins.RowsIn(tables)) {
        const std::string location = "HeroSkinDataLoader/_heroSkinDataCSV.csv, id " + std::to_string(skin->id);
        const std::string templateName = TemplateNames::Hero(skin->heroId, skin->skinId);
        const std::string textKey =
            "hero/hero_skin_" + std::to_string(skin->heroId) + "_" + std::to_string(skin->skinId);
        if (!World::Get().templates.Has(templateName)) faults.Add(location, "no template " + templateName);
        if (!Ui::Get().texts.Has(textKey)) faults.Add(location, "no text " + textKey);
    }
    for (int hero = 0; hero < int(HeroType::None); ++hero)
        for (int skin = 0; World::Get().templates.Has(TemplateNames::Hero(hero, skin)); ++skin) {
            const auto isThis = [&](const auto& row) { return row->heroId == hero && row->skinId == skin; };
            if (hero != ConfigStatics::SUMMONED_HERO_ID &&
                std::ranges::none_of(Tables::heroSkins.RowsIn(tables), isThis))
                faults.Add("HeroSkinDataLoader/_heroSkinDataCSV.csv", "no row for " + TemplateNames::Hero(hero, skin));
        }
});
