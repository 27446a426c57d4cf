#include "challenge_rule_scene.h"

#include "base/sound/sound_manager.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(ChallengeRuleItemUI)
REGISTER_COMPONENT(ChallengeRuleScene)
REGISTER_COMPONENT(ChallengeButton)
REGISTER_COMPONENT(BrokenRulesUI)

static void FillLines(const std::vector<Ref<ChallengeRuleItemUI>>& lines, const std::vector<ChallengeRuleItem>& items) {
    for (size_t i = 0; i < lines.size(); ++i) {
        lines[i]->GetNode().SetActive(i < items.size());
        if (i < items.size()) lines[i]->SetData(items[i]);
    }
}

void ChallengeRuleItemUI::SetData(const ChallengeRuleItem& item) {
    detailsLb->SetText(item.details);
    broken->SetActive(!item.isFulfilled);
}

void ChallengeRuleScene::OnOpenWith(const ChallengeRuleList& list) { FillLines(conditionsUI, list.rules); }

void ChallengeButton::OnStart() {
    constexpr float kInterval = 0.5f, kDelay = 0.01f;  // seconds; the delay lets the heroes load first
    Instance = this;
    const bool hasRules = !ChallengeRuleItem::OfThisBattle().empty();
    GetNode().SetActive(hasRules);
    if (hasRules) InvokeRepeating<&ChallengeButton::UpdateBroken>(kDelay, kInterval);
}

void ChallengeButton::UpdateBroken() {
    const bool isBroken = !std::ranges::all_of(ChallengeRuleItem::OfThisBattle(), &ChallengeRuleItem::isFulfilled);
    if (isBroken && !broken->IsActiveSelf()) SoundManager::PlaySound("battle/life_lost");  // a broken rule costs a star
    broken->SetActive(isBroken);
}

void ChallengeButton::ShowRules() {
    ScreenStack::Instance().PopUp(ChallengeRuleList{ChallengeRuleItem::OfThisBattle()});
}

void BrokenRulesUI::OnEnable() {
    std::vector<ChallengeRuleItem> items = ChallengeRuleItem::OfThisBattle();
    std::erase_if(items, [](const ChallengeRuleItem& item) { return item.isFulfilled; });
    FillLines(lines, items);
    sheet->SetActive(!items.empty());
}
