#pragma once
#include "list_item_view_ui.h"
#include "screens/popups.h"
#include "screens/screen.h"
#include "ui/text.h"

// What a step of a pass gives to everybody, and beside it what it gives to those who paid for the pass.
class RewardGiftPopupBattlePassScene : public Screen {
public:
    Ref<ListItemViewUI> freeItem, preItem;
    Ref<Text> preTitle;
    Ref<Node> buyBattlePassBtn;
    FIELDS(Screen, freeItem, preItem, preTitle, buyBattlePassBtn)
    OPERATIONS(Screen, OnClickCloseBtn, OnClickClaimReward, OnClickBuyBattlePass)
    void OnSet(const std::any& data) override;                         // a RewardGiftBattlePassPopupData
    void OnClickCloseBtn() { Answer(BattlePassCallBackType::Close); }  // whoever listens decides whether it closes
    void OnClickClaimReward() { Close(), Answer(BattlePassCallBackType::ClaimReward); }
    void OnClickBuyBattlePass() { Close(), Answer(BattlePassCallBackType::BuyBattlePass); }

private:
    void Answer(BattlePassCallBackType answer) {
        if (const auto callback = m_data.callBack) callback(answer);
    }
    RewardGiftBattlePassPopupData m_data;
};
