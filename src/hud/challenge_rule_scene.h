#pragma once
#include "challenge_rule_item.h"
#include "screens/screen.h"
#include "ui/text.h"

// A line of the list: a rule, and a mark when it is broken.
class ChallengeRuleItemUI : public Component {
public:
    Ref<Text> detailsLb;
    Ref<Node> broken;
    FIELDS(Component, detailsLb, broken)
    void SetData(const ChallengeRuleItem& item);
};

// The rules of a challenge, while the battle stands still.
class ChallengeRuleScene : public ScreenWithData<ChallengeRuleList> {
public:
    std::vector<Ref<ChallengeRuleItemUI>> conditionsUI;
    FIELDS(Screen, conditionsUI)
    void OnOpenWith(const ChallengeRuleList& sheet) override;
};

// Opens the rules in a challenge, and shows that one has been broken. Elsewhere it is hidden.
class ChallengeButton : public Component {
public:
    static inline Ref<ChallengeButton> Instance;
    Ref<Node> broken;
    FIELDS(Component, broken)
    OPERATIONS(Component, ShowRules)
    void ShowRules();
    static bool IsShown() { return Instance && Instance->IsActive(); }  // then others make way

protected:
    void OnStart() override;

private:
    void UpdateBroken();
};

// What has cost the player stars, in the result.
class BrokenRulesUI : public Component {
public:
    std::vector<Ref<ChallengeRuleItemUI>> lines;
    Ref<Node> sheet;
    FIELDS(Component, lines, sheet)

protected:
    void OnEnable() override;
};
