#pragma once
#include "list_item_view_ui.h"
#include "screens/popups.h"
#include "screens/screen.h"
#include "ui/text.h"

// Shows the rewards of a battle pass step: the free ones, and those for players who have bought the pass.
class RewardGiftPopupBattlePassScene : public ScreenWithData<PassRewards> {
public:
    Ref<ListItemViewUI> freeItems, premiumItems;
    Ref<Text> premiumTitle;
    Ref<Node> buyBattlePassBtn;
    FIELDS(Screen, freeItems, premiumItems, premiumTitle, buyBattlePassBtn)
    OPERATIONS(Screen, OnClickCloseBtn, OnClickClaimReward, OnClickBuyBattlePass)
    void OnOpenWith(const PassRewards& rewards) override;
    void OnClickCloseBtn() { Close(); }
    void OnClickClaimReward() { Answer(PassRewards::TAKE); }
    void OnClickBuyBattlePass() { Answer(PassRewards::BUY); }

private:
    void Answer(PassRewards::Answer answer);
    std::function<void(PassRewards::Answer)> m_onAnswer;
};
