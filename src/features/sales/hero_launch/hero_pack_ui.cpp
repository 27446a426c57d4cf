#include "hero_pack_ui.h"

#include "base/types/hero_type.h"
#include "design/texts/phrases.h"
#include "features/sales/customized_pack.h"
#include "player/can_acquire.h"
#include "player/item_choice.h"
#include "player/profile.h"
#include "player/progress.h"
#include "screens/screen_stack.h"
#include "screens/sell_pack.h"

REGISTER_COMPONENT(HeroPackUI)

static std::shared_ptr<const ShopItemData> FindHeroChoice(const ShopItemData& row) {
    if (const auto* bundle = dynamic_cast<const SaleBundleItemData*>(&row))
        for (const auto& item : bundle->itemList)
            if (item->ItemType() == ItemType::SpecialItem && item->id == int(SpecialItemType::SelectedHeroTavishLaunch))
                return item;
    return nullptr;
}

void HeroPackUI::Buy() {
    const auto heroChoice = FindHeroChoice(*m_pack.row);
    if (!heroChoice) return SaleCardUI::Buy();
    const auto pack = std::static_pointer_cast<const SaleBundleItemData>(m_pack.row);
    ItemChoice choice{.scene = "ZozaduvLaunchSelectHeroScene"};
    choice.count = heroChoice->quantity;
    choice.isEachOnce = true;
    choice.text = Phrases::GetText("shop/salebundle_condition_13", {choice.count});
    choice.price = pack->GetLocalPrice();
    choice.others = Purchases::GiftsOf(CustomizedPack(pack, {}));
    for (const HeroItem* hero : Profile<Progress>().GetHeroesForSale({int(HeroType::Tavish)}))
        AddGift(choice.items, hero->id, 1, ItemType::Hero);
    choice.onChosen = WhileAlive(this, [this, pack, scene = choice.scene](const Gifts& heroes) {
        Screen& popup = *ScreenStack::Instance().FindScreen(scene);
        if (CanAcquireAll(heroes)) return SellPack(popup, std::make_shared<CustomizedPack>(pack, heroes));
        popup.Close();  // a chosen hero was unlocked meanwhile
        Buy();
    });
    ScreenStack::Instance().PopUp(choice);
}
