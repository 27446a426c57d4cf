#include "item_button.h"

#include "base/build_settings.h"
#include "base/types/upgrade_type.h"
#include "design/goods/shop_item_data.h"
#include "design/goods/shop_tables.h"
#include "design/goods/vip_service.h"
#include "design/upgrades/upgrade_tables.h"
#include "inventory_button.h"
#include "player/money.h"
#include "player/player_dialogs.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/rewards.h"

REGISTER_COMPONENT(ItemButton)

static BaseItem& OwnedItem(int id) { return *Profile<Progress>().GetPowerItem(id); }

void ItemButton::Init() {
    const PowerType type = PowerType(myItem->id);
    myItem->SetData(Tables::UpgradedPowerItem(type, Profile<Progress>().GetPowerItemUpgradeLevel(type)));
    const auto& rows = Tables::itemPrices.All();
    const auto row = std::ranges::find_if(rows, [&](const auto& item) { return item->id == myItem->id; });
    m_itemShop = row != rows.end() ? *row : nullptr;
    if (m_itemShop)
        m_priceCrystal = int(
            std::nearbyint(VipService::WithBuff(std::trunc(m_itemShop->price), VipBuffType::ReducePriceBuyPowerItem)));
    myImage->sprite = myItem->myIcon;
    selectedImage->SetActive(false);
    Refresh();
}

void ItemButton::Refresh() {
    const int stock = OwnedItem(myItem->id).quantity;
    quantity->SetText(std::to_string(stock));
    // The shop unlocks the land mine. Without a shop, the land mine is never locked, or its upgrades would be useless.
    const bool isHidden = myItem->id == int(PowerType::LandMine) && !Profile<Progress>().isLandMineUnlocked &&
                          PlayerDialogs::Get().HasShop();
    const bool isForSale = m_itemShop && !isHidden && Profile<Money>().Crystals() >= float(m_priceCrystal);
    buyBtn->SetActive(stock < 1 && isForSale);
    imgLock->SetActive(stock < 1 && !isForSale);
    labelPrice->SetText(std::to_string(m_priceCrystal));
    myImage->grey = stock < 1;
}

void ItemButton::OnPressed() {
    InventoryButton::Instance->CancelAutoClose();
    if (myItem->SecondsLeft() <= 0 && OwnedItem(myItem->id).quantity > 0)
        InventoryButton::Instance->OnItemSelected(*this);
}

void ItemButton::OnClickBtnBuy() {
    InventoryButton::Instance->CancelAutoClose();
    if (!m_itemShop || Profile<Money>().Crystals() < float(m_priceCrystal)) return;
    const BaseItem price(0, m_priceCrystal, int(ItemType::Crystal));
    const auto item = std::make_shared<BaseItem>(myItem->id, 1, int(ItemType::Power));
    if (Rewards::Buy(price, {item}, "shop_power_item", std::to_string(item->id))) Refresh();
}

void ItemButton::ShowUsed() {
    selectedImage->SetActive(false);
    Refresh();
}

void ItemButton::OnUpdate() {
    const float seconds = myItem->SecondsLeft();
    mask->fillAmount = myItem->cooldown > 0 ? seconds / myItem->cooldown : 0;
    const bool isExact = seconds > 0 && BuildSettings::Instance().isTest;
    cooldownLb->SetText(isExact ? Texts::FormatNumber(seconds, "0.00") : "");
}
