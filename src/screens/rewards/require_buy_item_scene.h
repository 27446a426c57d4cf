#pragma once
#include "reward_item_ui.h"
#include "screens/popups.h"
#include "screens/screen.h"

// Asks whether the player wants to buy these things. The answer is told when the popup goes, whatever closed it.
class RequireBuyItemScene : public ScreenWithData<PurchaseQuestion> {
public:
    Ref<Text> questionLb;
    Ref<Node> giftPrefab, layout;         // an object with a RewardItemUI, and where they stand
    Ref<Node> notTodayBox, notTodayTick;  // "not again today"
    FIELDS(Screen, questionLb, giftPrefab, layout, notTodayBox, notTodayTick)
    OPERATIONS(Screen, OnClickBtn, ToggleNotToday)
    void OnOpenWith(const PurchaseQuestion& question) override;
    void OnHide() override;
    void OnClickBtn(int isOk);
    void ToggleNotToday() { notTodayTick->SetActive(!notTodayTick->IsActiveSelf()); }

private:
    PurchaseQuestion m_question;
    bool m_isOk = false;
};
