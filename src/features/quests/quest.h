#pragma once
#include "design/goods/quest_item_data.h"
#include "quest_progress.h"

class QuestKind;
class QuestSet;

// A quest from a design table, and the player's progress in it. The progress is stored in the player's profile, not in
// this object, since a new day, a restored profile or an event may replace it at any time.
class Quest : public Engine::Tracked {
public:
    static inline Event<Quest&> Completed;  // a step is done, its reward can be claimed
    static inline Event<Quest&> Claimed;    // the reward of a step was given

    // `rewards`: by step, if another table has them; else empty.
    Quest(QuestSet& set, const QuestKind& kind, std::shared_ptr<const QuestItemData> row, std::vector<Gifts> rewards);

    QuestSet& GetSet() const { return m_set; }
    const QuestKind& Kind() const { return m_kind; }
    const QuestItemData& Row() const { return *m_row; }
    int Id() const { return m_row->id; }
    int Parameter() const { return m_row->targetIds.empty() ? -1 : m_row->targetIds[0]; }  // the first target; -1: any
    QuestProgress& GetProgress() const;
    std::string Text() const;  // in the player's language

    int RequiredCount() const;  // of the current step
    int Count() const;
    const Gifts& Rewards() const;
    bool IsComplete() const;
    bool IsClaimed() const { return GetProgress().received > 0; }  // no step is left, until the set begins anew
    bool CanClaim() const { return IsComplete() && !IsClaimed(); }

    void Add(int number) { SetCount(Count() + number); }
    void SetCount(int count);  // a completed step stays completed
    void CatchUp();            // begins the next step if due, and counts what the player has already reached

    // Gives the player the reward, after any choices that it needs, and calls `callback` with the gifts. Does nothing
    // if the reward cannot be claimed, or if the player leaves without choosing.
    using RewardCallback = std::function<void(const Gifts& gifts)>;
    void Claim(const std::string& source, RewardCallback callback);
    // Marks the reward as given and begins the next step. For callers that give the reward themselves.
    void MarkClaimed();

private:
    int Step() const;
    bool HasNextStep(const QuestProgress& record) const;

    QuestSet& m_set;
    const QuestKind& m_kind;
    std::shared_ptr<const QuestItemData> m_row;
    std::vector<Gifts> m_rewards;
};
