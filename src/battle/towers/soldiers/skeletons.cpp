#include "soldier.h"

// Skeletons that Mortimer's skill summons. Destroyed after death, not pooled: the skill limits how many exist.
class SkeletonWarrior : public Soldier {
public:
    std::string MyName() const override { return Ui::Get().texts.Get("tower/skeleton_warrior_name"); }
    std::string GetDescriptionKey() const override { return "tower/skeleton_tag_" + std::to_string(id); }
    void ReturnToPool() override { GetNode().Destroy(); }
};
REGISTER_COMPONENT(SkeletonWarrior)

class SkeletonGiant : public SkeletonWarrior {
public:
    std::string MyName() const override { return Ui::Get().texts.Get("tower/skeleton_giant_name"); }
};
REGISTER_COMPONENT(SkeletonGiant)
