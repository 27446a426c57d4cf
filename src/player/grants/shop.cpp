#include "design/base_data.h"
#include "player/base_user.h"
#include "player/days/daily.h"
#include "player/grant_table.h"
#include "player/shop/shop_data.h"

// A second card that is paid for late adds its days to those that are left.
static void GiveCard(const Grant& grant, MonthlyCard card) {
    Profile<ShopData>().MonthlyCards().AddDays(card, grant.item.quantity);
    grant.Log(1), grant.Save(Profile<ShopData>()), grant.Save(Profile<Daily>());
}

static const GrantTable shop[] = {
    {ItemType::RuneResetTimeFree,
     [](const Grant& grant) {
         Profile<ShopData>().ResetTimeFreeOpenRune();
         grant.Save(Profile<ShopData>());
     }},
    {ItemType::Invest,
     [](const Grant& grant) {
         ShopData& data = Profile<ShopData>();
         data.SetNumberInvestRemain(data.NumberInvestRemain() + grant.item.quantity);
         Profile<Daily>().SetCanReceiveInvest(true);
         grant.Log(1), grant.Save(data), grant.Save(Profile<Daily>());
     }},
    {ItemType::TimeEndSalebundleChampion,
     [](const Grant& grant) {
         Profile<ShopData>().SetTimeRemainSalebundleChampion(grant.item.quantity);
         grant.Save(Profile<ShopData>());
     }},
    {ItemType::UnlockTowerPurple,
     [](const Grant& grant) {
         const auto row =
             BaseData::Instance().GetLocalData<ShopItemData>(LocalDataType::ShopUnlockPurpleTower, grant.item.id);
         if (!row) return;
         Profile<ShopData>().SetUnlockTowerPurple(UnlockTowerPurpleType(row->id));
         Profile<ShopData>().SaveSoon();
         grant.Log();
     }},
    {ItemType::MINI_MONTHLY_CARD, [](const Grant& grant) { GiveCard(grant, MonthlyCard::MINI); }},
    {ItemType::SUPER_MONTHLY_CARD, [](const Grant& grant) { GiveCard(grant, MonthlyCard::SUPER); }},
    {ItemType::ResetNewDay,
     [](const Grant& grant) {
         Profile<Daily>().RefreshNewDay();
         grant.Save(Profile<Daily>());
     }},
    {ItemType::ResetBackupRestore,
     [](const Grant&) {
         Profile<Daily>().backupRestore.InitData();
         Profile<Daily>().SaveSoon();
     }},
};
