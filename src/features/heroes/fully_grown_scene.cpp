#include "fully_grown_scene.h"

#include "player/heroes/hero_item.h"
#include "player/runes/rune_bag.h"
#include "screens/picture_names.h"

REGISTER_COMPONENT(FullyGrownScene)

void FullyGrownScene::OnSet(const FullyGrown& ones) {
    std::vector<std::pair<std::string, std::string>> pictures;  // with their rims
    for (const HeroItem& hero : ones.heroes)
        pictures.emplace_back(PictureNames::HeroIcon(hero.id, hero.GetSkinSelectedId()), "UI/frame_square");
    for (const auto& rune : ones.runes)
        pictures.emplace_back(PictureNames::RuneIcon(rune->id), PictureNames::RuneBg(rune->star));
    for (size_t i = 0; i < itemsUI.size(); ++i) {
        const bool isTaken = i < pictures.size();
        itemsUI[i]->GetNode().SetActive(isTaken);
        if (!isTaken) continue;
        itemsUI[i]->sprite = pictures[i].first;
        runesUI[i]->sprite = pictures[i].second;
    }
}
