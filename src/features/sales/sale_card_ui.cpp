#include "sale_card_ui.h"

#include "design/goods/hero_skin_items.h"
#include "design/texts/phrases.h"
#include "player/rewards.h"
#include "player/shop/purchases.h"
#include "screens/picture_names.h"
#include "screens/popups.h"
#include "screens/price_on_button.h"
#include "screens/rewards/reward_texts.h"

REGISTER_COMPONENT(SaleCardUI)

std::string SaleCardUI::PictureOf(const Gifts& gifts) {
    for (const auto& gift : gifts) {
        const ItemType type = gift->ItemType();
        if (type == ItemType::Hero) return PictureNames::HeroLargeIcon(gift->id);
        if (IsHeroSkin(type)) return PictureNames::HeroLargeIcon(int(HeroOfSkin(type)), gift->id);
        if (type == ItemType::UnlockTowerPurple) return PictureNames::GetIcon(type, gift->id);
    }
    return gifts.empty() ? "" : PictureNames::GetIcon(gifts[0]->ItemType(), gifts[0]->id);
}

void SaleCardUI::Show(const Pack& pack) {
    m_pack = pack;
    const ShopItemData& row = *pack.row;
    const Gifts contents = Purchases::GiftsOf(row);
    GetNode().name = "Pack_" + std::to_string(row.id);
    if (title) title->SetText(pack.title);
    image->sprite = pack.picture.empty() ? PictureOf(contents) : pack.picture;
    if (runeBorder) {
        const int star = contents.empty() ? -1 : RuneStarOf(*contents[0]);
        runeBorder->GetNode().SetActive(star >= 0);
        if (star >= 0) runeBorder->sprite = PictureNames::RuneRim(star);
    }
    if (gifts) gifts->SetData(contents);
    if (quantity && !contents.empty()) quantity->SetPlainText(std::to_string(CountItems(*contents[0])));
    if (infoButton) infoButton->SetActive(!pack.details.empty());

    if (badge) {
        badge->GetNode().Parent()->SetActive(!pack.badge.empty());
        badge->SetText(pack.badge);
    }
    if (oldPrice) {
        oldPrice->GetNode().SetActive(row.previousPrice > 0);
        oldPrice->SetPlainText(row.GetPreviousLocalPrice());
    }
    if (limitText) {
        limitText->GetNode().SetActive(pack.boughtCount >= 0);
        limitText->SetText(Phrases::GetTakenCount(pack.boughtCount, row.totalLimit));
    }

    PriceOnButton::Show(buy->GetNode(), row);
    buy->interactable = Purchases::CanBuy(row);
    soldOut->SetActive(!buy->interactable);
    soldOut->Find("Words")->Get<Text>()->SetText(Phrases::GetTakenButtonText(contents));
}

void SaleCardUI::Buy() { Pay(m_pack.row); }

void SaleCardUI::Pay(const std::shared_ptr<const ShopItemData>& row) {
    Purchases::Buy(row, Purchases::IfBought(this, [](const Gifts& got) { Popups::ShowGifts(got); }));
}

void SaleCardUI::Explain() {
    if (infoButton) Popups::ShowMessage(m_pack.details, m_pack.title);
    else RewardTexts::ShowDetails(*Purchases::GiftsOf(*m_pack.row).at(0));  // a single item
}
