#pragma once
#include "dragoon_soldier.h"
#include "stunning_blows.h"

// A dragoon whom a hero calls up: a soul from the start, without a barracks. The caller takes him from the pool, places
// him, sets the time of his TavishSoulSkill and his numbers, and calls Init; what he has learnt comes after it.
class DragoonSoul : public DragoonSoldier {
public:
    using DragoonSoldier::Init;
    void Init(const Vec3& rallyPoint, int index, int purpleLevel);
    std::string MyName() const override;
    bool CanBeRaised() const override { return false; }
    void ApplyUpgradeEffects(BaseUnit* victim) override { m_stunningBlows.ApplyTo(victim); }

protected:
    void OnCreate() override;

private:
    StunningBlows m_stunningBlows;
};
