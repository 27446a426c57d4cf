#pragma once
#include "features/events/event_page_ui.h"
#include "features/events/quest_page_ui.h"
#include "quest_event_data.h"

// The quests of a small event, one row each. Templates set `event`.
class QuestEventPageUI : public EventPageUI {
public:
    EventType event = EventType::NONE;
    Ref<QuestPageUI> quests;
    FIELDS(EventPageUI, event, quests)
    void Show() override { quests->Show(Data().Quests()); }

protected:
    QuestEventData& Data() const;
    void OnCreate() override;
};

// The page of StayingDaysData. Refreshes every second, since the quests count time in the game.
class StayingPageUI : public QuestEventPageUI {
public:
    Ref<TimeRemainUI> untilNext;
    FIELDS(QuestEventPageUI, untilNext)
    void Show() override;

protected:
    void OnEnable() override { InvokeRepeating<&StayingPageUI::Show>(1, 1); }
    void OnDisable() override { CancelInvoke(); }

private:
    std::vector<std::shared_ptr<Quest>> m_upcomingQuests;
};

// A milestone bar for what the player spends of one currency.
class SpendingBarUI : public Component {
public:
    std::string currency;  // the second word of the quests' goal, such as "GEM"
    Ref<MilestoneBarUI> milestoneBar;
    Ref<Text> nextGoal;  // the text of the next milestone
    FIELDS(Component, currency, milestoneBar, nextGoal)

    Event<Quest&> claimRequested;
    void Show(const QuestSet& quests);

protected:
    void OnCreate() override { milestoneBar->claimRequested.Add<&SpendingBarUI::Claim>(this); }

private:
    void Claim(int step) { claimRequested.Raise(*m_milestones.at(size_t(step))); }
    std::vector<Ref<Quest>> m_milestones;
};

class SpendingPageUI : public EventPageUI {
public:
    std::vector<Ref<SpendingBarUI>> bars;
    FIELDS(EventPageUI, bars)
    void Show() override;

protected:
    void OnCreate() override;

private:
    void Claim(Quest& step);
};
