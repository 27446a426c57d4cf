#include "player/dust_and_ratings.h"
#include "player/grant_handler.h"
#include "player/money.h"
#include "player/profile.h"

static void AddDust(int& balance, const Grant& grant) {
    balance = std::max(balance + grant.item.quantity, 0);
    grant.LogAndSave(Profile<DustAndRatings>());
}
[[maybe_unused]] static const bool dust[] = {
    Money::RegisterBalance(ItemType::SILVER_DUST, [] { return float(Profile<DustAndRatings>().dust.silver); }),
    Money::RegisterBalance(ItemType::GOLD_DUST, [] { return float(Profile<DustAndRatings>().dust.gold); }),
};

static const GrantHandler currencies[] = {
    {ItemType::Gem,
     [](const Grant& grant) {
         Money& money = Profile<Money>();
         money.SetGems(money.Gems() + float(grant.item.quantity));
         grant.LogAndSave(money);
     }},
    {ItemType::Crystal,
     [](const Grant& grant) {
         Money& money = Profile<Money>();
         money.SetCrystals(money.Crystals() + float(grant.item.quantity));
         grant.LogAndSave(money);
     }},
    {ItemType::RuneKeyOpen,
     [](const Grant& grant) {
         Money& money = Profile<Money>();
         money.SetRuneKeys(money.RuneKeys() + float(grant.item.quantity));
         grant.LogAndSave(money);
     }},
    {ItemType::ANCIENT_COIN,
     [](const Grant& grant) {
         Profile<Money>().AddAncientCoins(grant.item.quantity);
         grant.LogAndSave(Profile<Money>());
     }},
    {ItemType::VipPoint,
     [](const Grant& grant) {
         Money& money = Profile<Money>();
         money.SetVipPoints(money.VipPoints() + float(grant.item.quantity));
         grant.LogAndSave(money);
     }},
    {ItemType::Vip,
     [](const Grant& grant) {
         Money& money = Profile<Money>();
         const int risen = grant.item.quantity - int(money.VipLevel());
         money.SetVipLevel(float(grant.item.quantity));
         grant.Log(std::max(risen, 0));
         grant.Save(money);
     }},
    {ItemType::SILVER_DUST, [](const Grant& grant) { AddDust(Profile<DustAndRatings>().dust.silver, grant); }},
    {ItemType::GOLD_DUST, [](const Grant& grant) { AddDust(Profile<DustAndRatings>().dust.gold, grant); }},
};
