#include "buy_back_hero.h"

#include "battle/battle.h"
#include "battle/heroes/base_hero.h"
#include "battle/rules/orders.h"
#include "ui/button.h"

#include <cmath>

REGISTER_COMPONENT(BuyBackHero)

static constexpr float kRefreshSeconds = 0.1f, kPriceSeconds = 0.5f;

void BuyBackHero::OnStart() {
    activeGo->SetActive(false);
    if (Battle::Current().setup.mode == GameMode::TOURNAMENT)
        InvokeRepeating<&BuyBackHero::RefreshData>(0, kRefreshSeconds);
    else GetNode().SetActive(false);
}

void BuyBackHero::RefreshData() {
    if (!hero->MyHero() || Battle::Current().IsDecided()) return activeGo->SetActive(false);
    const bool isDead = hero->MyHero()->isDead;
    const int boughtBack = Battle::Current().buyBackCount;
    const bool hasPriceRisen = std::exchange(m_buyBackCount, boughtBack) != boughtBack;
    if (isDead && (hasPriceRisen || !activeGo->IsActiveSelf()))
        Ui::Get().input.IgnoreBriefly(*activeGo->GetInChildren<Button>());
    activeGo->SetActive(isDead);
    const float price = Orders::BuyBackPrice(*hero->MyHero());
    const bool canBuyBack = hero->RemainingReviveTime() > 0 && price < float(Battle::Current().resources.Gold());
    blockGo->SetActive(!canBuyBack);
    m_time += kRefreshSeconds;
    if (hasPriceRisen || (canBuyBack && !m_couldBuyBack) || m_time > kPriceSeconds) {
        goldLb->SetText(std::to_string(int(std::nearbyint(price))));
        m_time = 0;
    }
    m_couldBuyBack = canBuyBack;
}

void BuyBackHero::OnClickBtn() {
    if (hero->MyHero() && Orders::BuyBack(*hero->MyHero()) == Orders::Result::DONE) RefreshData();
}
