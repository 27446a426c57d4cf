#pragma once
#include "quest.h"
#include "screens/rewards/reward_item_ui.h"
#include "ui/button.h"
#include "ui/progress_bar.h"

// One quest: what it asks, how far the player is, and what it brings. While it is going on, its button leads to where
// it can be done.
class QuestRowUI : public Component {
public:
    Ref<Text> description, count;
    Ref<ProgressBar> bar;
    Ref<Node> gifts, giftCell;  // giftCell: a template
    Ref<Node> ready, taken;
    Ref<Button> claim, go;
    FIELDS(Component, description, count, bar, gifts, giftCell, ready, taken, claim, go)
    OPERATIONS(Component, Claim, OpenDestination)

    Event<Quest&> claimRequested;  // he wants the reward
    virtual void Show(Quest& quest);
    void Lock();  // it may only be read: its day has not come
    void Claim();
    void OpenDestination();
    // One tap takes all of these that are ready, and shows it once. What asks for a choice is taken by itself.
    static void ClaimAll(Quest& tapped, std::vector<Quest*> list, const std::string& source);

protected:
    Ref<Quest> m_quest;
};
