#pragma once
#include "quest.h"

// Something that quests can ask for: what counts, and the words for it. A kind listens to the game's news once, however
// many quests there are. A feature registers what only it can tell in its own source file, under the words that stand
// in the columns "type" and "target" of quests; without a second word it is for all targets. Rows of a kind that nobody
// has registered are left out of their lists, and told by `make check`.
//
//     static const QuestKind battles("PLAY PLAY", "quest/play_game",
//                                    BattleNews::FinishGame, [](Quest& quest, bool) { quest.Add(1); });
class QuestKind {
public:
    // A text whose {0} is the number to reach, or one that is put together; none: the row has words of its own.
    class Words {
    public:
        Words() = default;
        Words(const char* key) : m_key(key) {}
        template<class Make>
        requires std::is_convertible_v<Make, std::string (*)(const Quest&)> Words(Make make) : m_make(make) {}
        std::string For(const Quest& quest) const;
        const char* Key() const { return m_key; }  // or none

    private:
        const char* m_key = nullptr;
        std::string (*m_make)(const Quest&) = nullptr;
    };

    // Counted: every piece of news may add to it.
    template<class... Args>
    QuestKind(std::string goal, Words words, Event<Args...>& news,
              std::type_identity_t<void (*)(Quest& quest, Args... args)> count, bool (*isOpen)() = nullptr)
        : QuestKind(std::move(goal), words) {
        m_isOpen = isOpen;
        Listen(news, count);
    }
    // Measured: it can be seen at any time how far the player is, so what he reached earlier counts, too. `news`: after
    // which it is looked at again. That happens on each visit to the world map as well.
    using Measured = int (*)(const Quest& quest);
    template<class... News>
    QuestKind(std::string goal, Words words, Measured measure, News&... news) : QuestKind(std::move(goal), words) {
        m_measure = measure;
        (Listen(news, nullptr), ...);
    }
    QuestKind(const QuestKind&) = delete;

    static const QuestKind* Find(const std::string& goal);  // or none

    // Every kind by its goal.
    static const std::map<std::string, const QuestKind*>& All();
    const Words& GetWords() const { return m_words; }
    std::string Text(const Quest& quest) const { return m_words.For(quest); }
    int Measure(const Quest& quest) const { return m_measure ? m_measure(quest) : 0; }
    bool IsOpen() const { return !m_isOpen || m_isOpen(); }  // to this player: what is for VIPs waits until he is one

private:
    QuestKind(std::string goal, Words words);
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
