#include "item_picture.h"

#include "design/goods/rune_item.h"
#include "player/base_user.h"
#include "player/info.h"
#include "screens/path_utils.h"

REGISTER_COMPONENT(ItemPicture)

static bool IsHero(ItemType type) {
    return type == ItemType::Hero || type == ItemType::EventNewYearHeroPiece || type == ItemType::TournamentHeroBanned;
}

void ItemPicture::Show(const BaseItem& item) {
    const auto* rune = dynamic_cast<const Data::RuneItem*>(&item);
    Show(IsHero(item.ItemType()) ? PathUtils::HeroIcon(item.Id, Profile<Info>().GetHeroSkinSelectedId(item.Id))
                                 : PathUtils::GetIcon(item.ItemType(), item.Id));
    if (Image* frame = Get<Image>()) frame->sprite = PathUtils::GetFrame(item.ItemType(), rune ? rune->Star : 0);
    if (!rim || !rune) return;
    rim->sprite = PathUtils::RuneBg(rune->Star);
    rim->GetNode().SetActive(true);
}

void ItemPicture::Show(const std::string& sprite) {
    icon->sprite = sprite;
    if (rim) rim->GetNode().SetActive(false);
}
