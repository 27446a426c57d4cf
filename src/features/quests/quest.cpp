#include "quest.h"

#include "player/rewards.h"
#include "quest_kind.h"
#include "quest_set.h"

Quest::Quest(QuestSet& set, const QuestKind& kind, std::shared_ptr<const QuestItemData> row, std::vector<Gifts> rewards)
    : m_set(set), m_kind(kind), m_row(std::move(row)), m_rewards(std::move(rewards)) {}

QuestItem& Quest::Record() const { return m_set.Record(Id()); }
std::string Quest::Text() const { return m_kind.Text(*this); }

// A record may be older than the table.
int Quest::Step() const { return std::clamp(Record().Level, 0, int(m_row->Counts.size()) - 1); }
int Quest::Target() const { return m_row->Counts[size_t(Step())]; }
int Quest::Count() const {
    const QuestItem& record = Record();
    return record.Complete > 0 || record.Receive > 0 ? std::max(record.Count, Target()) : record.Count;
}
bool Quest::IsComplete() const { return Count() >= Target() && m_kind.IsOpen(); }

const Gifts& Quest::Rewards() const {
    const std::vector<Gifts>& all = m_rewards.empty() ? m_row->GetRawRewards() : m_rewards;
    return all[std::min(size_t(Step()), all.size() - 1)];
}

void Quest::SetCount(int count) {
    QuestItem& record = Record();
    if (record.Receive > 0) return;
    if (m_row->Limit > 1) count = std::min(count, Target() * (m_row->Limit - record.NumberReceive));
    if (record.Complete > 0) count = std::max(count, Target());
    const bool isNew = record.Complete == 0 && count >= Target();
    if (!isNew && count == record.Count) return;
    record.Count = count;
    if (isNew) record.Complete = 1;
    m_set.Save();
    if (isNew) Completed.RaiseGuarded(*this);
}

bool Quest::HasMore(const QuestItem& record) const {
    if (record.Level + 1 < int(m_row->Counts.size())) return true;
    return m_row->Limit > 0 ? record.NumberReceive < m_row->Limit : m_row->IsLoop();
}

void Quest::CatchUp() {
    QuestItem& record = Record();
    if (record.Receive > 0) {
        if (!HasMore(record)) return;
        // What may be earned several times is counted on; a new step begins at 0.
        const int left = m_row->Limit > 1 ? std::max(record.Count - Target(), 0) : 0;
        if (record.Level + 1 < int(m_row->Counts.size())) ++record.Level;
        record.Receive = record.Complete = 0;
        record.Count = left;
    }
    SetCount(std::max(record.Count, m_kind.Measure(*this)));
}

void Quest::SetReceived() {
    QuestItem& record = Record();
    record.Complete = record.Receive = 1;
    ++record.NumberReceive;
    CatchUp();
    m_set.Save();
    Received.RaiseGuarded(*this);
}

void Quest::Receive(const std::string& source, Told told) {
    if (!CanReceive()) return;
    Rewards::CheckGifts(Rewards(), WhileAlive(this, [this, source, told](bool, const Gifts& gifts) {
                            if (!CanReceive()) return;  // two taps, two choices, one reward
                            Rewards::AddData(gifts, true, source, std::to_string(Id()));
                            SetReceived();
                            if (told) told(gifts);
                        }));
}
