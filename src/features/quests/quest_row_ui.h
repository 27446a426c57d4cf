#pragma once
#include "quest.h"
#include "screens/rewards/reward_item_ui.h"
#include "ui/button.h"
#include "ui/progress_bar.h"

// One quest: its text, progress and reward. While it is not done, a button leads to where it can be done.
class QuestRowUI : public Component {
public:
    Ref<Text> description, count;
    Ref<ProgressBar> bar;
    Ref<Node> gifts, giftCell;  // giftCell: a template
    Ref<Node> ready, taken;
    Ref<Button> claim, go;
    FIELDS(Component, description, count, bar, gifts, giftCell, ready, taken, claim, go)
    OPERATIONS(Component, Claim, OpenDestination)

    Event<Quest&> claimRequested;
    virtual void Show(Quest& quest);
    void Lock();  // hides the buttons, for a quest of a later day
    void Claim();
    void OpenDestination();
    // Claims all quests of the list that are ready, and shows their gifts together. A reward with a choice is claimed
    // alone.
    static void ClaimAll(Quest& tapped, std::vector<Quest*> list, const std::string& source);

protected:
    Ref<Quest> m_quest;
};
