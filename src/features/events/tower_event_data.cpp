#include "tower_event_data.h"

#include "base/types/item_type.h"
#include "battle/battle_result.h"

void TowerEventData::DescribeSaved(SavedFields& saved) {
    LiveEventData::DescribeSaved(saved);
    saved("00", balance), earnings.DescribeSaved(saved), saved("03", packs), saved("04", tower);
}

// Tokens that the player has won but not collected are kept for the next run.
void TowerEventData::ResetRun() {
    TokenEarnings kept = earnings;
    InitData();
    kept.BeginDay();
    earnings = kept;
}

// The archived record still contains the tokens that the player may have collected in another run.
void TowerEventData::Resume(const std::string& record) {
    const int uncollected = earnings.Uncollected();
    LiveEventData::Resume(record);
    earnings.SetUncollected(uncollected);
}

void TowerEventData::BeginDay() {
    earnings.BeginDay();
    packs.BeginDay();
    SaveSoon();
}

void TowerEventData::AddBattleTokens(BattleResult& battle) {
    if (SecondsLeftForBattle() <= 0 || earnings.IsDailyLimitReached()) return;
    const int tokens = TokenEarnings::TokensFor(battle, m_config->mapGroups.All(), m_config->drops.All());
    if (tokens < 1) return;
    earnings.AddBattle(tokens + BonusTokens());
    SaveSoon();
    battle.eventItems.push_back(BaseItem(0, tokens + BonusTokens(), int(m_config->token)).Clone());
}

BaseItem TowerEventData::CollectTokens() {
    const BaseItem collected(0, earnings.Collect(), int(m_config->token));
    balance += collected.quantity;
    SaveSoon();
    return collected;
}

int TowerEventData::CountFreePacks() const {
    return int(std::ranges::count_if(Packs(), [this](const auto& pack) {
        return pack->ItemType() == ItemType::FREE_BUNDLE_REWARD && packs.CanTake(*pack);
    }));
}
