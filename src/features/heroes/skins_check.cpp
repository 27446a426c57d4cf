#include "base/content_check.h"
#include "base/types/hero_type.h"
#include "design/config_statics.h"
#include "design/design_tables.h"
#include "design/units/base_hero_data.h"
#include "design/units/hero_skin_data.h"
#include "design/units/hero_tables.h"
#include "screens/picture_names.h"

// The game hides skins without a template, and shows an empty button for a skill without a picture. So only this check
// finds them.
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
    for (const auto& hero : Tables::heroes.RowsIn(tables))
        for (size_t skill = 0; skill < hero->skills.size(); ++skill) {
            const std::string picture = PictureNames::HeroSkillIcon(hero->id, int(skill));
            if (!Ui::Get().pictures.Has(picture)) faults.Add("content/icons/skills", "no picture " + picture);
        }
    for (int hero = 0; hero < int(HeroType::None); ++hero)
        for (int skin = 0; World::Get().templates.Has(TemplateNames::Hero(hero, skin)); ++skin) {
            const auto isThis = [&](const auto& row) { return row->heroId == hero && row->skinId == skin; };
            const auto count = std::ranges::count_if(Tables::heroSkins.RowsIn(tables), isThis);
            if (hero != ConfigStatics::SUMMONED_HERO_ID && count != 1)
                faults.Add("HeroSkinDataLoader/_heroSkinDataCSV.csv",
                           (count ? "more than one row for " : "no row for ") + TemplateNames::Hero(hero, skin));
        }
});
