#pragma once
#include "quest.h"

// Something that quests can ask for: what counts, and the words for it. A kind listens to the game's news once, however
// many quests there are. A feature registers what only it can tell in its own source file, under the words that stand
// in the columns "type" and "target" of quests; without a second word it is for all targets. Rows of a kind that nobody
// has registered are left out of their lists, and told by `make check`.
//
//     static const QuestKind battles("PLAY PLAY", "quest/play_game",
//                                    BattleEvents::FinishGame, [](Quest& quest, bool) { quest.Add(1); });
class QuestKind {
public:
    // A text whose {0} is the number to reach, or one that is put together; none: the row has words of its own.
    class Description {
    public:
        Description() = default;
        Description(const char* key) : m_key(key) {}
        template<class Make>
        requires std::is_convertible_v<Make, std::string (*)(const Quest&)> Description(Make make) : m_makeText(make) {}
        std::string TextFor(const Quest& quest) const;
        const char* Key() const { return m_key; }  // or none

    private:
        const char* m_key = nullptr;
        std::string (*m_makeText)(const Quest&) = nullptr;
    };

    // Counted: every piece of news may add to it.
    template<class... Args>
    QuestKind(std::string goal, Description description, Event<Args...>& event,
              std::type_identity_t<void (*)(Quest& quest, Args... args)> count, bool (*isAvailable)() = nullptr)
        : QuestKind(std::move(goal), description) {
        m_isAvailable = isAvailable;
        Subscribe(event, count);
    }
    // Measured: it can be seen at any time how far the player is, so what he reached earlier counts, too. `news`: after
    // which it is looked at again. That happens on each visit to the world map as well.
    using MeasureFunction = int (*)(const Quest& quest);
    template<class... Events>
    QuestKind(std::string goal, Description description, MeasureFunction measure, Events&... event)
        : QuestKind(std::move(goal), description) {
        m_measure = measure;
        (Subscribe(event, nullptr), ...);
    }
    QuestKind(const QuestKind&) = delete;

    static const QuestKind* Find(const std::string& goal);  // or none

    // Every kind by its goal.
    static const std::map<std::string, const QuestKind*>& All();
    const Description& GetDescription() const { return m_description; }
    std::string Text(const Quest& quest) const { return m_description.TextFor(quest); }
    int Measure(const Quest& quest) const { return m_measure ? m_measure(quest) : 0; }
    bool IsAvailable() const {
        return !m_isAvailable || m_isAvailable();
    }  // to this player: what is for VIPs waits until he is one

private:
    QuestKind(std::string goal, Description description);
    std::vector<Ref<Quest>> ActiveQuests() const;

    template<class... Args>
    struct Listener : Engine::Tracked {
        const QuestKind* kind;
        void (*count)(Quest&, Args...);
        Listener(const QuestKind* k, void (*c)(Quest&, Args...)) : kind(k), count(c) {}
        void OnEvent(Args... args) {
            for (const Ref<Quest>& quest : kind->ActiveQuests())
                if (!quest) continue;
                else if (count) count(*quest, args...);
                else quest->CatchUp();
        }
    };
    template<class... Args>
    void Subscribe(Event<Args...>& event, std::type_identity_t<void (*)(Quest&, Args...)> count) {
        auto listener = std::make_shared<Listener<Args...>>(this, count);
        event.template Add<&Listener<Args...>::OnEvent>(listener.get());
        m_listeners.push_back(std::move(listener));
    }

    Description m_description;
    MeasureFunction m_measure = nullptr;
    bool (*m_isAvailable)() = nullptr;
    std::vector<std::shared_ptr<void>> m_listeners;
};
