#pragma once
#include "base/badges.h"
#include "ui/badge.h"

// Shows on a button how many things of its type wait for the player; a single one shows as "!". It pulses now and then
// to attract attention. Screens place the template "UI/News" on the corner of a button.
class BadgeUI : public Component {
public:
    BadgeType type = BadgeType::None;
    Ref<Badge> badge;  // by default the child "Go"
    FIELDS(Component, type, badge)
    void UpdateBadge(int count);
    virtual int Count() const { return Badges::Count(type); }  // also valid before the object is first enabled
    bool IsActive() const { return badge && badge->GetNode().IsActive(); }

protected:
    void OnCreate() override;
    void OnEnable() override { SchedulePulse(); }
    void OnDisable() override { CancelInvoke<&BadgeUI::Pulse>(); }

private:
    void HandleBadgeChanged(BadgeType type, int count);
    void SchedulePulse();
    void Pulse();
};

// Shows the sum of several badges, on a button that opens a menu with these badges.
class BadgeSumUI : public Component {
public:
    Ref<Badge> badge;
    std::vector<Ref<BadgeUI>> childBadges;
    FIELDS(Component, badge, childBadges)
    void SetBadges(const Node& parent);  // shows the sum of all BadgeUI below `parent`

protected:
    void OnCreate() override;

private:
    void HandleBadgeChanged(BadgeType type, int count);
};
