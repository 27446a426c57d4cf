#include "buy_back_hero.h"

#include "battle/battle.h"
#include "battle/game_play_utils.h"
#include "battle/heroes/base_hero.h"
#include "battle/start_game_data.h"

#include <cmath>

REGISTER_COMPONENT(BuyBackHero)

static constexpr float kRefresh = 0.1f, kRewrite = 0.5f;  // seconds

void BuyBackHero::OnStart() {
    s_buyBackNumber = 0;
    activeGo->SetActive(false);
    if (StartGameData::selectedMode == GameMode::TOURNAMENT) InvokeRepeating<&BuyBackHero::RefreshData>(0, kRefresh);
    else GetNode().SetActive(false);
}

float BuyBackHero::Price() const {
    return GamePlayUtils::GetGoldSpentBuyBack(hero->MyHero()->level, s_buyBackNumber, hero->GetCooldownDeadRemain());
}

bool BuyBackHero::CheckCanBuyBack() const {
    return hero->MyHero()->isDead && hero->GetCooldownDeadRemain() > 0 && Price() < float(Battle::Now().purse.Gold());
}

void BuyBackHero::RefreshData() {
    if (!hero->MyHero() || Battle::Now().IsDecided()) return activeGo->SetActive(false);
    activeGo->SetActive(hero->MyHero()->isDead);
    const bool canBuyBack = CheckCanBuyBack();
    blockGo->SetActive(!canBuyBack);
    m_time += kRefresh;
    if ((canBuyBack && !m_couldBuyBack) || m_time > kRewrite) {
        goldLb->Write(std::to_string(int(std::nearbyint(Price()))));
        m_time = 0;
    }
    m_couldBuyBack = canBuyBack;
}

void BuyBackHero::OnClickBtn() {
    if (!hero->MyHero() || Battle::Now().IsDecided() || !CheckCanBuyBack()) return;
    const int price = int(Price());  // he pays for the time that is left now
    hero->MyHero()->Revive();
    Battle::Now().purse.SetGold(Battle::Now().purse.Gold() - price);
    ++s_buyBackNumber;
    RefreshData();
}
