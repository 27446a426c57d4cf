#include "quest_set.h"

#include "base/payment_service.h"
#include "base/start_step.h"
#include "features/worldmap/hub_hooks.h"
#include "player/profile.h"
#include "player/section.h"
#include "quest_kind.h"

static std::vector<QuestSet*>& Sets() {
    static std::vector<QuestSet*> sets;
    return sets;
}
const std::vector<QuestSet*>& QuestSet::All() { return Sets(); }

QuestSet::QuestSet(const Source& source) : m_source(source) { Sets().push_back(this); }

// Without a store, nobody can complete a quest that asks for a purchase.
static bool IsPossible(const QuestItemData& row) { return PaymentService::current || !row.HasGoal("PURCHASE"); }

void QuestSet::CreateQuests() {
    m_quests.clear();
    const Rows<QuestItemData> rows = m_source.rows();
    for (size_t i = 0; i < rows.size(); ++i) {
        const QuestKind* kind = QuestKind::Find(rows[i]->goal);
        if (!kind || rows[i]->counts.empty() || !IsPossible(*rows[i])) continue;
        std::vector<Gifts> rewards;
        if (m_source.reward) rewards.push_back(m_source.reward(i));
        m_quests.push_back(std::make_unique<Quest>(*this, *kind, rows[i], std::move(rewards)));
    }
}

void QuestSet::Reload() {
    m_wasOpen = IsOpen();
    m_isPaused = IsPausedNow();
    if (!m_wasOpen) return m_quests.clear();
    CreateQuests();
    CatchUp();
}

void QuestSet::CatchUp() {
    if (IsOpen() != m_wasOpen) return Reload();
    m_isPaused = IsPausedNow();
    if (m_isPaused) return;
    for (const auto& quest : m_quests) quest->CatchUp();
}

void QuestSet::ReloadAll() {
    for (QuestSet* set : Sets()) Engine::RunGuarded("quests", [set] { set->Reload(); });
}
void QuestSet::CatchUpAll() {
    for (QuestSet* set : Sets()) Engine::RunGuarded("quests", [set] { set->CatchUp(); });
}

Gifts QuestSet::TakeUnclaimed(const std::vector<QuestSet*>& sets) {
    for (QuestSet* set : sets)
        if (set->m_quests.empty()) set->CreateQuests();
    Gifts gifts;
    // Claiming a quest may complete another one, or its own next step.
    for (bool hasChanged = true; hasChanged;) {
        hasChanged = false;
        for (const QuestSet* set : sets)
            for (const auto& quest : set->m_quests) {
                if (!quest->CanClaim()) continue;
                for (const auto& gift : quest->Rewards()) gifts.push_back(gift->Clone());
                quest->MarkClaimed();
                hasChanged = true;
            }
    }
    for (QuestSet* set : sets)
        if (!set->m_wasOpen) set->m_quests.clear();
    return gifts;
}

// Other quests of the section may count these claims. They are not loaded yet if the device's date was wrong until now.
Gifts QuestSet::TakeUnclaimed() {
    for (QuestSet* set : Sets())
        if (&set->m_source.section() == &m_source.section() && set->m_quests.empty()) set->CreateQuests();
    return TakeUnclaimed({this});
}

Gifts QuestSet::TakeUnclaimedOf(const Section& section) {
    std::vector<QuestSet*> sets;
    std::ranges::copy_if(Sets(), std::back_inserter(sets),
                         [&](const QuestSet* set) { return &set->m_source.section() == &section; });
    return TakeUnclaimed(sets);
}

Quest* QuestSet::Find(int id) const {
    const auto quest = std::ranges::find(m_quests, id, &Quest::Id);
    return quest == m_quests.end() ? nullptr : quest->get();
}

int QuestSet::CountUnclaimed() const { return int(std::ranges::count_if(m_quests, &Quest::CanClaim)); }

// One step of `order` outweighs a hundred ids, and two hundred among quests to claim.
static int Rank(const Quest& quest) {
    const int order = quest.Row().order, id = quest.Id();
    if (quest.CanClaim()) return 300'000 + 200 * order - id;
    return (quest.IsClaimed() ? 0 : 100'000) + 100 * order - id;
}

std::vector<Quest*> QuestSet::Sorted(const std::vector<std::shared_ptr<Quest>>& upcoming) const {
    std::vector<Quest*> sorted;
    for (const auto& quest : m_quests) sorted.push_back(quest.get());
    for (const auto& quest : upcoming) sorted.push_back(quest.get());
    std::ranges::stable_sort(sorted, std::greater(), [](const Quest* quest) { return Rank(*quest); });
    return sorted;
}

void QuestSet::Save() const { m_source.section().SaveSoon(); }

static const StartStep loadStep(60, "quests", [] { QuestSet::ReloadAll(); });
static const HubHooks::PeriodicRefresh dayRefresh(180, [] { QuestSet::CatchUpAll(); });

// A restored profile has other progress.
static struct RestoreListener : Engine::Tracked {
    RestoreListener() { PlayerProfile::Restored.Add<&RestoreListener::ReloadQuests>(this); }
    void ReloadQuests() { QuestSet::ReloadAll(); }
} restoreListener;
