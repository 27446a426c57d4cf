#pragma once
#include "quest.h"

// A kind of quest: what its quests count, and their text. It subscribes to the game's events once, for all its quests.
// Each feature registers its own kinds in its source files. A quest finds its kind by its goal, the words in its
// columns "type" and "target". A kind whose goal is only a type is for all other targets of that type. Quests with an
// unknown goal are left out of their lists, and `make check` reports them.
//
//     static const QuestKind battles("PLAY PLAY", "quest/play_game",
//                                    BattleEvents::FinishGame, [](Quest& quest, bool) { quest.Add(1); });
class QuestKind {
public:
    // A text key, whose {0} is the number to reach, or a function that makes the text. Empty: the row has its own text.
    // If the key ends with "_", each quest has a text of its own, and its id completes the key.
    class Description {
    public:
        Description() = default;
        Description(const char* key) : m_key(key) {}
        template<class Make>
        requires std::is_convertible_v<Make, std::string (*)(const Quest&)> Description(Make make) : m_makeText(make) {}
        std::string TextFor(const Quest& quest) const;
        std::string KeyOf(int quest) const;  // empty if there is none

    private:
        const char* m_key = nullptr;
        std::string (*m_makeText)(const Quest&) = nullptr;
    };

    // Counted quests: `count` runs after every `event` and may add to the quest.
    template<class... Args>
    QuestKind(std::string goal, Description description, Event<Args...>& event,
              std::type_identity_t<void (*)(Quest& quest, Args... args)> count, bool (*isAvailable)() = nullptr)
        : QuestKind(std::move(goal), description) {
        m_isAvailable = isAvailable;
        Subscribe(event, count);
    }
    // Measured quests: the progress can be measured at any time, so what the player reached earlier counts as well. It
    // is measured after every `event` and by HubHooks::PeriodicRefresh.
    using MeasureFunction = int (*)(const Quest& quest);
    template<class... Events>
    QuestKind(std::string goal, Description description, MeasureFunction measure, Events&... event)
        : QuestKind(std::move(goal), description) {
        m_measure = measure;
        (Subscribe(event, nullptr), ...);
    }
    QuestKind(const QuestKind&) = delete;

    static const QuestKind* Find(const std::string& goal);  // or null

    static const std::map<std::string, const QuestKind*>& All();  // by goal
    const Description& GetDescription() const { return m_description; }
    std::string Text(const Quest& quest) const { return m_description.TextFor(quest); }
    bool IsMeasured() const { return m_measure != nullptr; }
    int Measure(const Quest& quest) const { return m_measure ? m_measure(quest) : 0; }
    bool IsAvailable() const { return !m_isAvailable || m_isAvailable(); }  // to this player: some are only for VIPs

private:
    QuestKind(std::string goal, Description description);
    std::vector<Ref<Quest>> ActiveQuests() const;

    template<class... Args>
    struct Listener : Engine::Tracked {
        const QuestKind* kind;
        void (*count)(Quest&, Args...);
        Listener(const QuestKind* k, void (*c)(Quest&, Args...)) : kind(k), count(c) {}
        void OnEvent(Args... args) {
            for (const Ref<Quest>& quest : kind->ActiveQuests()) {
                if (!quest) continue;  // counting an earlier quest has reloaded the set
                if (count) count(*quest, args...);
                else quest->CatchUp();
            }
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
