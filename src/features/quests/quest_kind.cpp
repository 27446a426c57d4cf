#include "quest_kind.h"

#include "design/texts/phrases.h"
#include "quest_set.h"

static std::map<std::pair<QUEST_TYPE, TARGET_TYPE>, const QuestKind*>& All() {
    static std::map<std::pair<QUEST_TYPE, TARGET_TYPE>, const QuestKind*> all;
    return all;
}

QuestKind::QuestKind(QUEST_TYPE type, TARGET_TYPE target, Words words) : m_words(words) {
    All()[{type, target}] = this;
}

const QuestKind* QuestKind::Find(QUEST_TYPE type, TARGET_TYPE target) {
    auto kind = All().find({type, target});
    if (kind == All().end()) kind = All().find({type, ANY_TARGET});
    return kind == All().end() ? nullptr : kind->second;
}

std::string QuestKind::Words::For(const Quest& quest) const {
    if (m_make) return m_make(quest);
    return m_key ? Phrases::GetText(m_key, {quest.Target()}) : quest.Row().description;
}

std::vector<Ref<Quest>> QuestKind::Quests() const {
    std::vector<Ref<Quest>> found;
    for (const QuestSet* set : QuestSet::All()) {
        if (set->IsOver()) continue;
        for (const auto& quest : set->Quests())
            if (&quest->Kind() == this) found.emplace_back(quest.get());
    }
    return found;
}
