#include "item_picture.h"

#include "design/goods/gifts.h"
#include "player/profile.h"
#include "player/progress.h"
#include "screens/picture_names.h"

REGISTER_COMPONENT(ItemPicture)

static bool IsHero(ItemType type) {
    return type == ItemType::Hero || type == ItemType::EventNewYearHeroPiece || type == ItemType::TournamentHeroBanned;
}

void ItemPicture::Show(const BaseItem& item) {
    const int star = RuneStarOf(item);
    Show(IsHero(item.ItemType()) ? PictureNames::HeroIcon(item.id, Profile<Progress>().GetSelectedSkin(item.id))
                                 : PictureNames::GetIcon(item.ItemType(), item.id));
    if (Image* frame = Get<Image>())
        frame->sprite = PictureNames::GetFrame(star < 0 ? item.ItemType() : ItemType::Rune, star);
    if (!rim || star < 0) return;
    rim->sprite = PictureNames::RuneRim(star);
    rim->GetNode().SetActive(true);
}

void ItemPicture::Show(const std::string& sprite) {
    icon->sprite = sprite;
    if (rim) rim->GetNode().SetActive(false);
}
