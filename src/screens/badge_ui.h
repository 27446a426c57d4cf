#pragma once
#include "base/badges.h"
#include "ui/badge.h"

// News on a button: how many things of its type wait for the player. A single one shows as "!". It nudges now and then.
// Screens put "UI/News" on the corner of a button.
class BadgeUI : public Component {
public:
    BadgeType type = BadgeType::None;
    Ref<Badge> badge;  // else "Go" below it
    FIELDS(Component, type, badge)
    void UpdateBadge(int count);
    virtual int Count() const { return Badges::Count(type); }  // also before it is first seen
    bool IsActive() const { return badge && badge->GetNode().IsActive(); }

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override { CancelInvoke<&BadgeUI::PlayAnim>(); }

private:
    void HandleBadgeChanged(BadgeType type, int count);
    void PlayAnim();
};

// One dot for several badges, as on the button that unfolds them: how much waits behind all of them.
class BadgeSumUI : public Component {
public:
    Ref<Badge> badge;
    std::vector<Ref<BadgeUI>> childBadges;
    FIELDS(Component, badge, childBadges)
    void SetBadges(const Node& below);  // all that are there

protected:
    void OnCreate() override;

private:
    void HandleBadgeChanged(BadgeType type, int count);
};
