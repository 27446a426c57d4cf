#pragma once
#include "reward_item_ui.h"
#include "screens/popups.h"
#include "screens/screen.h"

// Asks whether the player wants to buy these items. The answer is reported when the popup closes, however it was
// closed.
class RequireBuyItemScene : public ScreenWithData<PurchaseQuestion> {
public:
    Ref<Text> questionLb;
    Ref<Node> giftPrefab, layout;         // a template with a RewardItemUI, and the parent of its copies
    Ref<Node> notTodayBox, notTodayTick;  // the option "not again today"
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
