#include "currency_header.h"

#include "player/dialogue.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/progress.h"

void CurrencyHeader::OnEnable() {
    Money::Changed.Add<&CurrencyHeader::LoadData>(this);
    LoadData();
}
void CurrencyHeader::OnDisable() { Money::Changed.Remove<&CurrencyHeader::LoadData>(this); }

void CurrencyHeader::LoadData() {
    const Money& money = Profile<Money>();
    const auto show = [](Text* label, int64_t number, const std::string& rest = "") {
        if (label) label->WritePlain(std::to_string(number) + rest);
    };
    show(lbGem, int64_t(money.Gem()));
    show(crystalLb, int64_t(money.Crystal()));
    show(runeKeyLb, int64_t(money.RuneKeyNumber()));
    show(vipPointLb, int64_t(money.VipPoint()));
    show(ancientCoinLb, money.AncientCoin());
    const std::string ofAll = "/" + std::to_string(money.maxStar);
    show(lbStar, money.Star(), ofAll);
    show(lbStarHard, money.NightmareStar(), ofAll);
    show(starHellLb, money.HellStar(), ofAll);
    for (size_t i = 0; i < powerUpLbs.size(); ++i)
        if (const BaseItem* item = Profile<Progress>().GetItem(int(i))) show(powerUpLbs[i], item->quantity);
}

void CurrencyHeader::GoToShop(int index) { Dialogue::Now().GoToShop(index); }

REGISTER_COMPONENT(CurrencyHeader)
