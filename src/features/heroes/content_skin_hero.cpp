#include "content_skin_hero.h"

#include "design/units/hero_tables.h"
#include "screens/picture_names.h"

REGISTER_COMPONENT(ContentSkinHero)

void ContentSkinHero::SetData(int heroId) {
    Rows<HeroSkinData> skins = Tables::heroSkins.All();
    std::erase_if(skins, [&](const auto& skin) {
        return skin->heroId != heroId || !World::Get().templates.Has(TemplateNames::Hero(heroId, skin->skinId));
    });
    std::ranges::sort(skins, {}, [](const auto& skin) { return skin->skinId; });
    std::vector<SkinItemUI*> cards;
    container->GetAll(cards);
    if (std::exchange(m_hero, heroId) != heroId) {
        container->DestroyChildren();
        cards.clear();
        for (const auto& skin : skins) {
            Node& card = Instantiate(*skinCell, container);
            card.name = "Skin_" + std::to_string(skin->skinId);
            cards.push_back(card.Get<SkinItemUI>());
        }
    }
    for (size_t i = 0; i < std::min(cards.size(), skins.size()); ++i) cards[i]->SetData(skins[i]);
}
