#include "base/content_check.h"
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
});
