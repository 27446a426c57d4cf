#pragma once
#include "challenge_rule_item.h"
#include "screens/screen.h"
#include "ui/text.h"

// A line in a list of rules, with a mark if the rule is broken.
class ChallengeRuleItemUI : public Component {
public:
    Ref<Text> detailsLb;
    Ref<Node> broken;
    FIELDS(Component, detailsLb, broken)
    void SetData(const ChallengeRuleItem& item);
};

// Shows the rules of a challenge while the battle is paused.
class ChallengeRuleScene : public ScreenWithData<ChallengeRuleList> {
public:
    std::vector<Ref<ChallengeRuleItemUI>> conditionsUI;
    FIELDS(Screen, conditionsUI)
    void OnOpenWith(const ChallengeRuleList& list) override;
};

// A button that opens the rules of a challenge and shows when a rule is broken. Hidden in battles without such rules.
class ChallengeButton : public Component {
public:
    static inline Ref<ChallengeButton> Instance;
    Ref<Node> broken;
    FIELDS(Component, broken)
    OPERATIONS(Component, ShowRules)
    void ShowRules();
    static bool IsShown() { return Instance && Instance->IsActive(); }  // other widgets must not cover the button then

protected:
    void OnStart() override;

private:
    void UpdateBroken();
};

// Lists the broken rules in the battle result.
class BrokenRulesUI : public Component {
public:
    std::vector<Ref<ChallengeRuleItemUI>> lines;
    Ref<Node> sheet;
    FIELDS(Component, lines, sheet)

protected:
    void OnEnable() override;
};
