#include "sale_card_ui.h"

#include "design/goods/hero_skin_items.h"
#include "design/texts/phrases.h"
#include "player/rewards.h"
#include "player/shop/purchases.h"
#include "screens/picture_names.h"
#include "screens/popups.h"
#include "screens/price_on_button.h"
#include "screens/rewards/reward_words.h"

REGISTER_COMPONENT(SaleCardUI)

std::string SaleCardUI::PictureOf(const Gifts& gifts) {
    for (const auto& gift : gifts) {
        const ItemType type = gift->ItemType();
        if (type == ItemType::Hero) return PictureNames::HeroLargeIcon(gift->id);
        if (IsHeroSkin(type)) return PictureNames::HeroLargeIcon(int(HeroOfSkin(type)), gift->id);
        if (type == ItemType::UnlockTowerPurple) return PictureNames::GuideTowerIcon(gift->id, 3, 2);
    }
    return gifts.empty() ? "" : PictureNames::GetIcon(gifts[0]->ItemType(), gifts[0]->id);
}

void SaleCardUI::Show(const Pack& pack) {
    m_pack = pack;
    const ShopItemData& row = *pack.row;
    const Gifts inside = Purchases::GiftsOf(row);
    GetNode().name = "Pack_" + std::to_string(row.id);
    if (title) title->Write(pack.title);
    image->sprite = pack.picture.empty() ? PictureOf(inside) : pack.picture;
    if (rim) {
        const int star = inside.empty() ? -1 : StarOf(*inside[0]);
        rim->GetNode().SetActive(star >= 0);
        if (star >= 0) rim->sprite = PictureNames::RuneRim(star);
    }
    if (gifts) gifts->SetData(inside);
    if (quantity && !inside.empty()) quantity->WritePlain(std::to_string(CountThings(*inside[0])));
    if (explain) explain->SetActive(!pack.details.empty());

    if (badge) {
        badge->GetNode().Parent()->SetActive(!pack.badge.empty());
        badge->Write(pack.badge);
    }
    if (before) {
        before->GetNode().SetActive(row.pricePrevious > 0);
        before->WritePlain(row.GetPreviousLocalPrice());
    }
    if (left) {
        left->GetNode().SetActive(pack.count >= 0);
        left->Write(Phrases::GetText("worldmap/limit_format_name",
                                     {std::to_string(pack.count) + "/" + std::to_string(row.limitTotalNumber)}));
    }

    PriceOnButton::Show(buy->GetNode(), row);
    buy->interactable = Purchases::CanBuy(row);
    soldOut->SetActive(!buy->interactable);
    soldOut->Find("Words")->Get<Text>()->Write(Phrases::GetButtonNameReceived(inside));
}

void SaleCardUI::Buy() { Pay(m_pack.row); }

void SaleCardUI::Pay(const std::shared_ptr<const ShopItemData>& row) {
    Purchases::Buy(row, Purchases::IfBought(this, [](const Gifts& got) { Popups::ShowGifts(got); }));
}

void SaleCardUI::Explain() {
    if (explain) Popups::Explain(m_pack.details, m_pack.title);
    else RewardWords::Explain(*Purchases::GiftsOf(*m_pack.row).at(0));  // a single thing
}
