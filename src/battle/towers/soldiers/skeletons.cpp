#include "battle/towers/barrack_tower.h"
#include "soldier.h"

// Old friends of whoever raises them. He keeps them himself, so they never wait among the barracks' soldiers.
class SkeletonWarrior : public Soldier {
public:
    std::string MyName() const override { return Ui::Get().texts.Get("tower/skeleton_warrior_name"); }
    std::string GetUnitTagKey() const override { return "tower/skeleton_tag_" + std::to_string(id); }
    void PushSoldier() override {
        if (BarrackTower* barracks = myBarracks) barracks->OnSoldierGetKilled(this);
        GetNode().Recycle();
    }
};
REGISTER_COMPONENT(SkeletonWarrior)

class SkeletonGiant : public SkeletonWarrior {
public:
    std::string MyName() const override { return Ui::Get().texts.Get("tower/skeleton_giant_name"); }
};
REGISTER_COMPONENT(SkeletonGiant)
