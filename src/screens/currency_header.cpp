#include "currency_header.h"

#include "player/money.h"
#include "player/player_dialogs.h"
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
        if (label) label->SetPlainText(std::to_string(number) + rest);
    };
    show(lbGem, int64_t(money.Gems()));
    show(crystalLb, int64_t(money.Crystals()));
    show(runeKeyLb, int64_t(money.RuneKeys()));
    show(vipPointLb, int64_t(money.VipPoints()));
    show(ancientCoinLb, money.AncientCoins());
    const std::string maximum = "/" + std::to_string(money.maxStars);
    show(lbStar, money.NormalStars(), maximum);
    show(lbStarHard, money.NightmareStars(), maximum);
    show(starHellLb, money.HellStars(), maximum);
    for (size_t i = 0; i < powerUpLbs.size(); ++i)
        if (const BaseItem* item = Profile<Progress>().GetPowerItem(int(i))) show(powerUpLbs[i], item->quantity);
}

void CurrencyHeader::GoToShop(int index) { PlayerDialogs::Get().OpenShop(index); }

REGISTER_COMPONENT(CurrencyHeader)
