#include "quest_event_data.h"

#include "base/game_clock.h"
#include "features/quests/quest_kind.h"
#include "player/profile.h"

#include <cmath>

void QuestEventData::AddBonus(BaseItem& gift, float part) {
    gift.quantity = int(std::nearbyint(float(gift.quantity) + float(gift.quantity) * part));
}

void QuestEventData::DescribeSaved(SavedFields& saved) {
    LiveEventData::DescribeSaved(saved);
    saved("3", m_quests);
}

void QuestEventData::InitData() {
    LiveEventData::InitData();
    m_quests = {};
}

std::map<EventType, QuestSet*>& QuestEventData::QuestSets() {
    static std::map<EventType, QuestSet*> sets;
    return sets;
}
QuestSet& QuestEventData::Quests() const { return *QuestSets().at(m_config->event); }
Rows<QuestItemData> QuestEventData::QuestRows() const { return m_config->quests->All(); }

Gifts QuestEventData::GiftsIn(const DesignTable<RuneGiftListData>& table, int quest) {
    return quest < table.Size() ? table[quest]->GetGifts() : Gifts();
}

std::vector<std::shared_ptr<Quest>> QuestEventData::PreviewQuests(const Rows<QuestItemData>& rows) const {
    std::vector<std::shared_ptr<Quest>> quests;
    for (const auto& row : rows) {
        std::vector<Gifts> rewards;
        if (m_config->reward) rewards.push_back(m_config->reward(row->id));
        quests.push_back(std::make_shared<Quest>(Quests(), *QuestKind::Find(row->goal), row, std::move(rewards)));
    }
    return quests;
}

void QuestEventData::Refresh() {
    UpdateRun();
    if (m_config->isDaily && IsOpen()) m_quests.Renew(Quests(), GameClock::Instance().EndOfGameDay());
}
