#include "battle/event_manager.h"
#include "design/base_data.h"
#include "player/base_user.h"
#include "player/daily.h"
#include "player/grant_table.h"
#include "player/shop/shop_data.h"

static const GrantTable shop[] = {
    {ItemType::RuneResetTimeFree,
     [](const Grant& grant) {
         Profile<ShopData>().ResetTimeFreeOpenRune();
         grant.Save(Profile<ShopData>());
     }},
    {ItemType::Invest,
     [](const Grant& grant) {
         Profile<ShopData>().SetNumberInvestRemain(grant.item.Quantity);
         grant.Log(1), grant.Save(Profile<ShopData>());
     }},
    {ItemType::TimeEndSalebundleChampion,
     [](const Grant& grant) {
         Profile<ShopData>().SetTimeRemainSalebundleChampion(grant.item.Quantity);
         grant.Save(Profile<ShopData>());
     }},
    {ItemType::UnlockTowerPurple,
     [](const Grant& grant) {
         const auto row =
             BaseData::Instance().GetLocalData<ShopItemData>(LocalDataType::ShopUnlockPurpleTower, grant.item.Id);
         if (!row) return;
         Profile<ShopData>().SetUnlockTowerPurple(UnlockTowerPurpleType(row->Id));
         Profile<ShopData>().AddStackSaveData();
         grant.Log();
     }},
    {ItemType::MINI_MONTHLY_CARD,
     [](const Grant& grant) {
         Profile<ShopData>().MonthlyCards().SetNumberMiniCardRemain(grant.item.Quantity);
         Profile<Daily>().SetCanReceiveMiniCard(true);
         grant.Log(1), grant.Save(Profile<ShopData>()), grant.Save(Profile<Daily>());
     }},
    {ItemType::SUPER_MONTHLY_CARD,
     [](const Grant& grant) {
         Profile<ShopData>().MonthlyCards().SetNumberSuperCardRemain(grant.item.Quantity);
         Profile<Daily>().SetCanReceiveSuperCard(true);
         grant.Log(1), grant.Save(Profile<ShopData>()), grant.Save(Profile<Daily>());
     }},
    {ItemType::ResetNewDay,
     [](const Grant& grant) {
         Profile<Daily>().RefreshNewDay();
         grant.Save(Profile<Daily>());
         EventManager::NewDay();
     }},
    {ItemType::ResetBackupRestore,
     [](const Grant&) {
         Profile<Daily>().BackupRestore.InitData();
         Profile<Daily>().AddStackSaveData();
     }},
};
