#include "quest.h"

#include "player/rewards.h"
#include "player/saving/cloud_copy.h"
#include "quest_kind.h"
#include "quest_set.h"

Quest::Quest(QuestSet& set, const QuestKind& kind, std::shared_ptr<const QuestItemData> row, std::vector<Gifts> rewards)
    : m_set(set), m_kind(kind), m_row(std::move(row)), m_rewards(std::move(rewards)) {}

QuestProgress& Quest::GetProgress() const { return m_set.ProgressOf(Id()); }
std::string Quest::Text() const { return m_kind.Text(*this); }

// The table may have fewer steps than when the record was saved.
int Quest::Step() const { return std::clamp(GetProgress().step, 0, int(m_row->counts.size()) - 1); }
int Quest::RequiredCount() const { return m_row->counts[size_t(Step())]; }
int Quest::Count() const {
    const QuestProgress& record = GetProgress();
    return record.completed > 0 || record.received > 0 ? std::max(record.count, RequiredCount()) : record.count;
}
bool Quest::IsComplete() const { return Count() >= RequiredCount() && m_kind.IsAvailable(); }

const Gifts& Quest::Rewards() const {
    const std::vector<Gifts>& all = m_rewards.empty() ? m_row->stepRewards : m_rewards;
    return all[std::min(size_t(Step()), all.size() - 1)];
}

void Quest::SetCount(int count) {
    QuestProgress& record = GetProgress();
    if (record.received > 0) return;
    if (m_row->limit > 1) count = std::min(count, RequiredCount() * (m_row->limit - record.timesReceived));
    if (record.completed > 0) count = std::max(count, RequiredCount());
    const bool isNew = record.completed == 0 && count >= RequiredCount();
    if (!isNew && count == record.count) return;
    record.count = count;
    if (isNew) record.completed = 1;
    m_set.Save();
    if (isNew) Completed.RaiseGuarded(*this);
}

// A measured quest never repeats: what the player has reached would complete it again at once, without end.
bool Quest::HasNextStep(const QuestProgress& record) const {
    if (record.step + 1 < int(m_row->counts.size())) return true;
    return m_row->limit > 0 ? record.timesReceived < m_row->limit : m_row->IsRepeating() && !m_kind.IsMeasured();
}

void Quest::CatchUp() {
    QuestProgress& record = GetProgress();
    if (record.received > 0) {
        if (!HasNextStep(record)) return;
        // A quest that can be claimed several times keeps the surplus. Otherwise a new step begins at 0.
        const int surplus = m_row->limit > 1 ? std::max(record.count - RequiredCount(), 0) : 0;
        if (record.step + 1 < int(m_row->counts.size())) ++record.step;
        record.received = record.completed = 0;
        record.count = surplus;
    }
    SetCount(std::max(record.count, m_kind.Measure(*this)));
}

void Quest::MarkClaimed() {
    QuestProgress& record = GetProgress();
    record.completed = record.received = 1;
    ++record.timesReceived;
    CatchUp();
    m_set.Save();
    Claimed.RaiseGuarded(*this);
}

void Quest::Claim(const std::string& source, RewardCallback callback) {
    if (!CanClaim()) return;
    Rewards::DrawOrPick(Rewards(), WhileAlive(this, [this, source, callback](bool, const Gifts& gifts) {
                            if (!CanClaim()) return;  // already claimed while the player was choosing
                            Rewards::Give(gifts, true, source, std::to_string(Id()));
                            MarkClaimed();
                            if (callback) callback(gifts);
                            CloudCopy::AutoSave("[Quest] Back up after " + source);
                        }));
}
