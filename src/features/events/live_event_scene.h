#pragma once
#include "design/goods/gifts.h"
#include "live_event_data.h"
#include "screens/remembered_index.h"
#include "screens/screen.h"
#include "screens/time_remain_ui.h"

// The screen of a live event. It shows the remaining time, and closes with a message when the event ends.
class LiveEventScene : public Screen {
public:
    Ref<TimeRemainUI> clock;  // may be absent
    Ref<Node> balance;        // the counter of the event's currency; may be absent
    TextKey title, rules;
    bool explainsOnFirstVisit = false;  // shows the rules when the player first opens the screen
    int dailyTab = -1;                  // the tab that is renewed at midnight; -1: none
    FIELDS(Screen, clock, balance, title, rules, explainsOnFirstVisit, dailyTab)
    OPERATIONS(Screen, Explain)
    virtual void Explain();  // shows the rules
    void ShowTab(int tab);   // shows the time until the tab is renewed or the event ends, whichever comes first

    void Refresh() override;
    void OnShow() override;
    std::string ExpiredMessage() const override;
    // Gives the player something, after drawing random gifts and asking for choices. Then `markTaken` marks it in the
    // record or takes its price; it returns false if the player may not have it any more. Nothing changes if the player
    // leaves a choice open. `source` and `id` are for the statistics.
    void Give(const Gifts& gifts, const std::string& source, const std::string& id, std::function<bool()> markTaken);

protected:
    virtual LiveEventData& Data() const = 0;
    virtual void Show() = 0;
    virtual int64_t SecondsToReset(int tab) const;  // 0: the tab lasts as long as the event
    static void ShowNumber(Node& counter, int number);
    void ShowBalance(int number) { ShowNumber(*balance, number); }
    // The number of things to claim on Tab_0, Tab_1 ... When the screen opens, the first tab with any is selected, else
    // the last used one.
    void ShowBadges(std::initializer_list<int> counts);
    void OnEnable() override;

private:
    RememberedIndex& LastTab() { return s_tabs[GetNode().name]; }
    bool m_isFirstVisit = false, m_isOpening = true;
    static inline std::map<std::string, RememberedIndex> s_tabs;  // by scene
};
