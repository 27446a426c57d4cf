#include "hero_pack_ui.h"

#include "base/types/hero_type.h"
#include "features/sales/customized_pack.h"
#include "player/can_acquire.h"
#include "player/item_choice.h"
#include "player/profile.h"
#include "player/progress.h"
#include "screens/screen_stack.h"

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
    ItemChoice choice{.scene = "ZozaduvLaunchSelectHeroScene"};
    choice.count = heroChoice->quantity;
    choice.isEachOnce = true;
    choice.price = m_pack.row->GetLocalPrice();
    for (const HeroItem* hero : Profile<Progress>().GetHeroesForSale({int(HeroType::Tavish)}))
        AddGift(choice.items, hero->id, 1, ItemType::Hero);
    choice.onChosen = WhileAlive(this, [this](const Gifts& heroes) {
        if (!CanAcquireAll(heroes)) return Buy();  // a chosen hero was unlocked meanwhile
        Pay(std::make_shared<CustomizedPack>(std::dynamic_pointer_cast<const SaleBundleItemData>(m_pack.row), heroes));
    });
    ScreenStack::Instance().PopUp(choice);
}
