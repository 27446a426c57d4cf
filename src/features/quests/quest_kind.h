#pragma once
#include "quest.h"

// Something that quests can ask for: what counts, and the words for it. A kind listens to the game's news once, however
// many quests there are, and quests are asked by nobody. A feature registers what only it can tell in its own source
// file; rows of a kind that nobody has registered are left out of their lists.
//
//     static const QuestKind cups(QUEST_TYPE::PLAY, TARGET_TYPE::TOURNAMENT, "quest/play_tournament",
//                                 Tournament::Finished, [](Quest& quest, int) { quest.Add(1); });
class QuestKind {
public:
    static constexpr TARGET_TYPE ANY_TARGET = TARGET_TYPE(-1);  // whatever rows say

    // A text whose {0} is the number to reach, or one that is put together; none: the row has words of its own.
    class Words {
    public:
        Words() = default;
        Words(const char* key) : m_key(key) {}
        template<class Make>
        requires std::is_convertible_v<Make, std::string (*)(const Quest&)> Words(Make make) : m_make(make) {}
        std::string For(const Quest& quest) const;

    private:
        const char* m_key = nullptr;
        std::string (*m_make)(const Quest&) = nullptr;
    };

    // Counted: every piece of news may add to it.
    template<class... Args>
    QuestKind(QUEST_TYPE type, TARGET_TYPE target, Words words, Event<Args...>& news,
              std::type_identity_t<void (*)(Quest& quest, Args... args)> count, bool (*isOpen)() = nullptr)
        : QuestKind(type, target, words) {
        m_isOpen = isOpen;
        Listen(news, count);
    }
    // Measured: it can be seen at any time how far the player is, so what he reached earlier counts, too. `news`: after
    // which it is looked at again. That happens on each visit to the world map as well.
    using Measured = int (*)(const Quest& quest);
    template<class... News>
    QuestKind(QUEST_TYPE type, TARGET_TYPE target, Words words, Measured measure, News&... news)
        : QuestKind(type, target, words) {
        m_measure = measure;
        (Listen(news, nullptr), ...);
    }
    QuestKind(const QuestKind&) = delete;

    static const QuestKind* Find(QUEST_TYPE type, TARGET_TYPE target);  // or none

    std::string Text(const Quest& quest) const { return m_words.For(quest); }
    int Measure(const Quest& quest) const { return m_measure ? m_measure(quest) : 0; }
    bool IsOpen() const { return !m_isOpen || m_isOpen(); }  // to this player: what is for VIPs waits until he is one

private:
    QuestKind(QUEST_TYPE type, TARGET_TYPE target, Words words);
    std::vector<Ref<Quest>> Quests() const;

    template<class... Args>
    struct Ear : Engine::Tracked {
        const QuestKind* kind;
        void (*count)(Quest&, Args...);
        Ear(const QuestKind* k, void (*c)(Quest&, Args...)) : kind(k), count(c) {}
        void Hear(Args... args) {
            for (const Ref<Quest>& quest : kind->Quests())
                if (!quest) continue;
                else if (count) count(*quest, args...);
                else quest->CatchUp();
        }
    };
    template<class... Args>
    void Listen(Event<Args...>& news, std::type_identity_t<void (*)(Quest&, Args...)> count) {
        auto ear = std::make_shared<Ear<Args...>>(this, count);
        news.template Add<&Ear<Args...>::Hear>(ear.get());
        m_ears.push_back(std::move(ear));
    }

    Words m_words;
    Measured m_measure = nullptr;
    bool (*m_isOpen)() = nullptr;
    std::vector<std::shared_ptr<void>> m_ears;
};

// For tables of kinds, beside `using enum QUEST_TYPE`. What both call PLAY must be written out.
namespace QuestTargets {
using enum TARGET_TYPE;
}
