#pragma once
#include "list_item_view_ui.h"
#include "screens/popups.h"
#include "screens/screen.h"
#include "ui/text.h"

// What a step of a pass gives to everybody, and beside it what it gives to those who paid for the pass.
class RewardGiftPopupBattlePassScene : public ScreenOf<PassNews> {
public:
    Ref<ListItemViewUI> freeItem, preItem;
    Ref<Text> preTitle;
    Ref<Node> buyBattlePassBtn;
    FIELDS(Screen, freeItem, preItem, preTitle, buyBattlePassBtn)
    OPERATIONS(Screen, OnClickCloseBtn, OnClickClaimReward, OnClickBuyBattlePass)
    void OnSet(const PassNews& news) override;
    void OnClickCloseBtn() { Close(); }
    void OnClickClaimReward() { Close(), Answer(PassNews::TAKE); }
    void OnClickBuyBattlePass() { Close(), Answer(PassNews::BUY); }

private:
    void Answer(PassNews::Answer answer) {
        if (const auto told = m_told) told(answer);
    }
    std::function<void(PassNews::Answer)> m_told;
};
