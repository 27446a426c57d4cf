#include "player/event_data.h"
#include "player/grant_table.h"
#include "player/money.h"
#include "player/profile.h"

static void Gave(const Grant& grant) { grant.Log(), grant.Save(Profile<Money>()); }

static void AddDust(int& balance, const Grant& grant) {
    balance = std::max(balance + grant.item.quantity, 0);
    grant.Log(), grant.Save(Profile<EventData>());
}
[[maybe_unused]] static const bool dust[] = {
    Money::RegisterBalance(ItemType::SILVER_DUST, [] { return float(Profile<EventData>().dust.silver); }),
    Money::RegisterBalance(ItemType::GOLD_DUST, [] { return float(Profile<EventData>().dust.gold); }),
};

static const GrantTable currencies[] = {
    {ItemType::Gem,
     [](const Grant& grant) {
         Money& money = Profile<Money>();
         money.SetGem(money.Gem() + float(grant.item.quantity));
         Gave(grant);
     }},
    {ItemType::Crystal,
     [](const Grant& grant) {
         Money& money = Profile<Money>();
         money.SetCrystal(money.Crystal() + float(grant.item.quantity));
         Gave(grant);
     }},
    {ItemType::RuneKeyOpen,
     [](const Grant& grant) {
         Money& money = Profile<Money>();
         money.SetRuneKeyNumber(money.RuneKeyNumber() + float(grant.item.quantity));
         Gave(grant);
     }},
    {ItemType::ANCIENT_COIN,
     [](const Grant& grant) {
         Profile<Money>().AddAncientCoin(grant.item.quantity);
         Gave(grant);
     }},
    {ItemType::VipPoint,
     [](const Grant& grant) {
         Money& money = Profile<Money>();
         money.SetVipPoint(money.VipPoint() + float(grant.item.quantity));
         Gave(grant);
     }},
    {ItemType::Vip,
     [](const Grant& grant) {
         Money& money = Profile<Money>();
         const int risen = grant.item.quantity - int(money.VipCurrent());
         money.SetVip(float(grant.item.quantity));
         grant.Log(std::max(risen, 0)), grant.Save(money);
     }},
    {ItemType::SILVER_DUST, [](const Grant& grant) { AddDust(Profile<EventData>().dust.silver, grant); }},
    {ItemType::GOLD_DUST, [](const Grant& grant) { AddDust(Profile<EventData>().dust.gold, grant); }},
};
