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
    const std::string key = KeyOf(quest.Id());
    return key.empty() ? quest.Row().description : Phrases::GetText(key, {quest.RequiredCount()});
}

std::string QuestKind::Description::KeyOf(int quest) const {
    const std::string key = m_key ? m_key : "";
    return key.ends_with('_') ? key + std::to_string(quest) : key;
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
