#pragma once
#include "design/goods/gifts.h"
#include "live_event_data.h"
#include "screens/remembered_index.h"
#include "screens/screen.h"
#include "screens/time_remain_ui.h"

// The screen of a live event. It shows how long the event lasts, and closes with a word when that is over.
class LiveEventScene : public Screen {
public:
    Ref<TimeRemainUI> clock;  // may be absent
    Ref<Node> balance;        // with the counter of what the event collects, where there is one
    TextKey title, rules;
    bool explainsOnFirstVisit = false;  // tells the rules unasked when he comes for the first time
    int dailyTab = -1;                  // what lies there is new every day, and goes at night
    FIELDS(Screen, clock, balance, title, rules, explainsOnFirstVisit, dailyTab)
    OPERATIONS(Screen, Explain)
    virtual void Explain();  // the rules
    void ShowTab(int tab);   // how long it lasts, or until there are new ones there, if they come before its end

    void Refresh() override;
    void OnShow() override;
    std::string ExpiredMessage() const override;
    // Gives something. Chance and choices come first; then `take` marks it in the record or takes its price, or answers
    // false when it is the player's no more; then he gets it, and sees it. As long as he has not chosen it waits for
    // him. `source` and `id` name it in the statistics.
    void Give(const Gifts& gifts, const std::string& source, const std::string& id, std::function<bool()> markTaken);

protected:
    virtual LiveEventData& Data() const = 0;
    virtual void Show() = 0;
    virtual int64_t SecondsToReset(int tab) const;  // 0: it lasts as long as the event
    static void ShowNumber(Node& counter, int number);
    void ShowBalance(int number) { ShowNumber(*balance, number); }
    // What waits behind Tab_0, Tab_1 ... The first of them with something is open when he comes again, else his last.
    void ShowBadges(std::initializer_list<int> counts);
    void OnEnable() override;

private:
    RememberedIndex& LastTab() { return s_tabs[GetNode().name]; }
    bool m_isFirstVisit = false, m_isOpening = true;
    static inline std::map<std::string, RememberedIndex> s_tabs;  // by scene
};
