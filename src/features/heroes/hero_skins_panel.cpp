#include "hero_skins_panel.h"

#include "design/units/hero_tables.h"
#include "screens/cells.h"
#include "screens/picture_names.h"

REGISTER_COMPONENT(HeroSkinsPanel)

void HeroSkinsPanel::SetData(int heroId) {
    Rows<HeroSkinData> skins = Tables::heroSkins.All();
    std::erase_if(skins, [&](const auto& skin) {
        return skin->heroId != heroId || !World::Get().templates.Has(TemplateNames::Hero(heroId, skin->skinId));
    });
    std::ranges::sort(skins, {}, [](const auto& skin) { return skin->skinId; });
    const auto cards = GetCells<SkinItemUI>(*container, *skinCell, skins.size());
    for (size_t i = 0; i < cards.size(); ++i) {
        cards[i]->GetNode().name = "Skin_" + std::to_string(skins[i]->skinId);
        cards[i]->SetData(skins[i]);
    }
}
