#include "quest_kind.h"

#include "design/texts/phrases.h"
#include "quest_set.h"

static std::map<std::string, const QuestKind*>& Kinds() {
    static std::map<std::string, const QuestKind*> kinds;
    return kinds;
}
const std::map<std::string, const QuestKind*>& QuestKind::All() { return Kinds(); }

QuestKind::QuestKind(std::string goal, Description description) : m_description(description) {
    if (!Kinds().emplace(goal, this).second) LogError("two kinds of quests have the goal " + goal);
}

const QuestKind* QuestKind::Find(const std::string& goal) {
    auto kind = All().find(goal);
    if (kind == All().end()) kind = All().find(goal.substr(0, goal.find(' ')));
    return kind == All().end() ? nullptr : kind->second;
}

std::string QuestKind::Description::TextFor(const Quest& quest) const {
    if (m_makeText) return m_makeText(quest);
    return m_key ? Phrases::GetText(m_key, {quest.RequiredCount()}) : quest.Row().description;
}

std::vector<Ref<Quest>> QuestKind::ActiveQuests() const {
    std::vector<Ref<Quest>> found;
    for (const QuestSet* set : QuestSet::All()) {
        if (set->IsPaused()) continue;
        for (const auto& quest : set->Quests())
            if (&quest->Kind() == this) found.emplace_back(quest.get());
    }
    return found;
}
