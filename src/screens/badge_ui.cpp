#include "badge_ui.h"

#include "ui/ui.h"

#include <random>

REGISTER_COMPONENT(BadgeUI)
REGISTER_COMPONENT(BadgeSumUI)

static void ShowBadgeCount(Badge* badge, int count) {
    if (!badge) return;
    if (count == 1) badge->Show("!");
    else badge->Show(count);
}

void BadgeUI::OnCreate() {
    const Node* child = GetNode().Find("Go");
    if (!badge && child) badge = child->Get<Badge>();
    if (type == BadgeType::None || type == BadgeType::Extra || type == BadgeType::Empty) return;
    Badges::Changed.Add<&BadgeUI::HandleBadgeChanged>(this);
    UpdateBadge(Badges::Count(type));
}

void BadgeUI::HandleBadgeChanged(BadgeType type, int count) {
    if (type == this->type) UpdateBadge(count);
}

void BadgeUI::UpdateBadge(int count) { ShowBadgeCount(badge, count); }

void BadgeUI::SchedulePulse() {
    // Its own generator: the time spent in menus must not change the random numbers of a battle.
    static std::minstd_rand random;
    Invoke<&BadgeUI::Pulse>(float(1 + random() % 9));
}

void BadgeUI::Pulse() {
    if (IsActive())
        Ui::Get().tweens.Scale(badge->GetNode(), 1.2f, 0.5f).From(1, 1).WithEasing(Easing::PUNCH).InRealTime();
    SchedulePulse();
}

void BadgeSumUI::OnCreate() {
    Badges::Changed.Add<&BadgeSumUI::HandleBadgeChanged>(this);
    HandleBadgeChanged(BadgeType::None, 0);
}

void BadgeSumUI::SetBadges(const Node& parent) {
    std::vector<BadgeUI*> badges;
    parent.GetAll(badges);
    childBadges.assign(badges.begin(), badges.end());
    HandleBadgeChanged(BadgeType::None, 0);
}

void BadgeSumUI::HandleBadgeChanged(BadgeType, int) {
    int count = 0;
    for (const BadgeUI* badge : childBadges) count += badge ? badge->Count() : 0;
    ShowBadgeCount(badge, count);
}
