#pragma once
#include "design/goods/quest_item_data.h"
#include "quest_progress.h"

class QuestKind;
class QuestSet;

// What a row of a table asks of the player, with how far he is. It keeps nothing itself: all is in his record, which a
// new day, a restore or an event may replace at any time.
class Quest : public Engine::Tracked {
public:
    static inline Event<Quest&> Completed;  // the reward of a step waits
    static inline Event<Quest&> Received;   // and has been given

    // `rewards`: by step, where another table tells them; else the row's own.
    Quest(QuestSet& set, const QuestKind& kind, std::shared_ptr<const QuestItemData> row, std::vector<Gifts> rewards);

    QuestSet& GetSet() const { return m_set; }
    const QuestKind& Kind() const { return m_kind; }
    const QuestItemData& Row() const { return *m_row; }
    int Id() const { return m_row->id; }
    int Parameter() const {
        return m_row->targetIds.empty() ? -1 : m_row->targetIds[0];
    }  // the first that counts; -1: any
    QuestProgress& GetProgress() const;
    std::string Text() const;  // in the player's language

    int Target() const;  // of this step
    int Count() const;
    const Gifts& Rewards() const;
    bool IsComplete() const;
    bool IsReceived() const { return GetProgress().received > 0; }  // nothing more comes, unless the set begins anew
    bool CanReceive() const { return IsComplete() && !IsReceived(); }

    void Add(int number) { SetCount(Count() + number); }
    void SetCount(int count);  // what is done stays done
    void CatchUp();            // with what the player had reached before the quest asked for it

    // Gives him the reward, once he has made the choices that it may hold. `told` hears what he got. Does nothing when
    // he may not, and leaves the reward waiting when he walks away from a choice.
    using RewardCallback = std::function<void(const Gifts& gifts)>;
    void Receive(const std::string& source, RewardCallback callback);
    // The reward counts as given, the next step begins. For those who give it themselves.
    void MarkReceived();

private:
    int Step() const;
    bool HasNextStep(const QuestProgress& record) const;

    QuestSet& m_set;
    const QuestKind& m_kind;
    std::shared_ptr<const QuestItemData> m_row;
    std::vector<Gifts> m_rewards;
};
