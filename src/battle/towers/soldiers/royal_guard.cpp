#include "design/units/tower_data.h"
#include "design/units/tower_tables.h"
#include "soldier.h"

// One of the map's own soldiers: as strong as a recruit, walks to his post when the battle begins, and fights there.
// Nobody takes his place when he has fallen.
class RoyalGuard : public Soldier {
public:
    Vec2 approachOffset;  // that he comes to his post
    FIELDS(Soldier, approachOffset)
    std::string MyName() const override { return Ui::Get().texts.Get("tower/royal_guard_name"); }
    std::string GetUnitTagKey() const override { return "tower/royal_guard_name"; }
    void ReturnToPool() override { GetNode().Destroy(); }

protected:
    void OnStart() override {
        constexpr int kFirstRow = 0, kIndex = 3;
        if (const auto row = Tables::barracks[kFirstRow]) SetStats(row->StatsAt({}));
        const Vec3 post = Position();
        GetNode().SetPosition(post - Vec3(approachOffset.x, approachOffset.y));
        Init(nullptr, post, kIndex);
    }
};
REGISTER_COMPONENT(RoyalGuard)
