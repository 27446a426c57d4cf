#include "long_watch_data.h"

#include "design/goods/sale_bundle_item_data.h"
#include "features/quests/quest_lists.h"
#include "player/can_acquire.h"
#include "player/profile.h"

REGISTER_SECTION(LongWatchData, .cloud = "lw", .load = 264)

void LongWatchData::DescribeSaved(SavedFields& saved) {
    saved("10", m_bonuses[0]), saved("21", m_bonuses[1]), saved("11", m_bought);
    saved("12", m_firstSteps[0]), saved("13", m_firstSteps[1]), saved("14", m_firstSteps[2]);
    saved("15", m_taken[0]), saved("16", m_taken[1]), saved("17", m_taken[2]);
    saved("18", m_isMigrated), saved("20", m_pass), saved("22", m_hasSeenPass);
}

static StarType StarsForGoal(const std::string& goal) {
    if (goal == "COMPLETE MAP") return StarType::NORMAL;
    return goal == "COMPLETE MAP_NIGHTMARE" ? StarType::HARD : StarType::CHALLENGE;
}

void LongWatchData::MigrateMapQuests() {
    if (std::exchange(m_isMigrated, 1)) return;
    QuestSet& lasting = QuestLists::Get(QuestLists::LASTING);
    for (const auto& quest : lasting.Quests()) {
        if (!QuestLists::IsMapQuest(*quest)) continue;
        if (quest->IsClaimed()) ++m_firstSteps[int(StarsForGoal(quest->Row().goal))];
        quest->GetProgress().received = 1;
    }
    lasting.Save();
    SaveSoon();
}

void LongWatchData::GrantPass() {
    m_pass = 1;
    SaveSoon();
}

void LongWatchData::MarkPassSeen() {
    if (!std::exchange(m_hasSeenPass, 1)) SaveSoon();
}

void LongWatchData::SetTaken(StarType stars, int rowId) {
    ++m_taken[int(stars)][rowId];
    SaveSoon();
}

bool LongWatchData::IsBonusTaken(StarType stars, bool forPassOwners) const {
    return std::ranges::count(m_bonuses[forPassOwners], int(stars));
}

void LongWatchData::SetBonusTaken(StarType stars, bool forPassOwners) {
    m_bonuses[forPassOwners].push_back(int(stars));
    SaveSoon();
}

// ---- Packs

bool LongWatchData::IsSoldOut(const ShopItemData& pack) const {
    const auto bought = m_bought.find(pack.id);
    return pack.totalLimit > 0 && bought != m_bought.end() && bought->second >= pack.totalLimit;
}

bool LongWatchData::CanBuy(const SaleBundleItemData& pack) const {
    return !IsSoldOut(pack) && pack.HasMetConditions() && CanAcquireAll(pack);
}

void LongWatchData::AddBought(const ShopItemData& pack) {
    ++m_bought[pack.id];
    SaveSoon();
}
