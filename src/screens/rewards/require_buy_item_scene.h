#pragma once
#include "reward_item_ui.h"
#include "screens/popups.h"
#include "screens/screen.h"

// Asks whether the player wants to buy these things. The answer is told when the popup goes, whatever closed it.
class RequireBuyItemScene : public ScreenOf<DealQuestion> {
public:
    Ref<Text> requireLb;
    Ref<Node> giftPrefab, layout;            // an object with a RewardItemUI, and where they stand
    Ref<Node> showAskToDay, tickAskTodayGo;  // "not again today"
    FIELDS(Screen, requireLb, giftPrefab, layout, showAskToDay, tickAskTodayGo)
    OPERATIONS(Screen, OnClickBtn, OnClickBtnShowAskToday)
    void OnSet(const DealQuestion& question) override;
    void OnHide() override;
    void OnClickBtn(int isOk);
    void OnClickBtnShowAskToday() { tickAskTodayGo->SetActive(!tickAskTodayGo->IsActiveSelf()); }

private:
    DealQuestion m_question;
    bool m_isOk = false;
};
