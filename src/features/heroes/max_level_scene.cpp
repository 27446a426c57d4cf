#include "max_level_scene.h"

#include "base/sound/sound_manager.h"
#include "player/heroes/hero_item.h"
#include "player/runes/rune_bag.h"
#include "screens/picture_names.h"

REGISTER_COMPONENT(MaxLevelScene)

void MaxLevelScene::OnOpenWith(const MaxLevelItems& items) {
    SoundManager::PlayUISound(UiSound::PURCHASE);
    size_t count = 0;
    const auto add = [&](const std::string& picture, const std::string& rim) {
        if (count == icons.size()) return;
        icons[count]->sprite = picture;
        borders[count++]->sprite = rim;
    };
    for (const HeroItem& hero : items.heroes)
        add(PictureNames::HeroIcon(hero.id, hero.SelectedSkin()), "UI/frame_square");
    for (const auto& rune : items.runes) add(PictureNames::RuneIcon(rune->id), PictureNames::RuneRim(rune->star));
    for (size_t i = 0; i < icons.size(); ++i) icons[i]->GetNode().SetActive(i < count);
}
