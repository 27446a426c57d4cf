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
    // Draws random gifts, lets the player make any choices, and then gives the gifts if `markTaken` returns true.
    // `markTaken` records the claim or takes the price; it returns false if the gifts are no longer available. Nothing
    // changes if the player closes a choice without choosing. `source` and `id` name the gifts in analytics.
    void Give(const Gifts& gifts, const std::string& source, const std::string& id, std::function<bool()> markTaken);

protected:
    virtual LiveEventData& Data() const = 0;
    virtual void Show() = 0;
    virtual int64_t SecondsToReset(int tab) const;  // 0: the tab is not renewed
    // What a tab offers may end before the event does.
    virtual int64_t SecondsLeft(int) const { return Data().SecondsLeft(); }
    static void ShowNumber(Node& counter, int number);
    void ShowBalance(int number) { ShowNumber(*balance, number); }
    // Shows on the badges of Tab_0, Tab_1 ... how many gifts can be claimed there. The first call also selects a tab:
    // on the player's first visit Tab_0, later the first tab with a gift to claim, or else the last used tab. Leaves a
    // tab that has been hidden.
    void ShowBadges(std::initializer_list<int> counts);
    void OnEnable() override;

private:
    RememberedIndex& LastTab() { return s_tabs[GetNode().name]; }
    bool m_isFirstVisit = false, m_isOpening = true;
    static inline std::map<std::string, RememberedIndex> s_tabs;  // by scene
};
