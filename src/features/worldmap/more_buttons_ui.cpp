#include "more_buttons_ui.h"

#include "hub_button_ui.h"
#include "hub_hooks.h"
#include "player/profile.h"
#include "player/progress.h"

REGISTER_COMPONENT(MoreButtonsUI)

void MoreButtonsUI::OnCreate() {
    mapScroll->onScroll.Add<&MoreButtonsUI::OnScrollValueChanged>(this);
    unfoldToggle->onChanged.Add<&MoreButtonsUI::HandleUnfolded>(this);
}

bool MoreButtonsUI::IsLocked() const { return requiredMap > 0 && !Profile<Progress>().HasWonMap(requiredMap - 1); }

enum Urgency { CAN_WAIT, HAS_GIFT, ENDS_TODAY, IS_NEW };

static Urgency UrgencyOf(const Node& button) {
    const HubButtonUI* hubButton = button.Get<HubButtonUI>();
    const BadgeUI* badge = button.GetInChildren<BadgeUI>();
    if (!button.IsActiveSelf()) return CAN_WAIT;
    if (hubButton && hubButton->IsNew()) return IS_NEW;
    if (HubHooks::IsUrgent("WorldMap/" + button.name)) return ENDS_TODAY;
    return badge && badge->Count() > 0 ? HAS_GIFT : CAN_WAIT;
}

void MoreButtonsUI::Arrange() {
    constexpr int kRows = 3, kMaxColumns = 7;
    urgentButton->DestroyChildren();
    const std::vector<Node*>& all = foldedButtons->Children();
    const auto urgent = std::ranges::max_element(all, {}, [](const Node* button) { return UrgencyOf(*button); });
    if (urgent != all.end() && UrgencyOf(**urgent) != CAN_WAIT) {
        (*urgent)->Find("Name")->SetActive(false);
        (*urgent)->SetParent(urgentButton, false);
    }
    const int foldedCount = int(std::ranges::count_if(foldedButtons->Children(), &Node::IsActiveSelf));
    foldedButtons->Get<Grid>()->columns = std::clamp((foldedCount + kRows - 1) / kRows, kRows, kMaxColumns);
    unfoldToggle->GetNode().SetActive(foldedCount > 0);
    badge->SetBadges(*foldedButtons);
    GetNode().SetActive(!IsLocked());
}
