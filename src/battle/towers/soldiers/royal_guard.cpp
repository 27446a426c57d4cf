#include "design/units/tower_data.h"
#include "design/units/tower_tables.h"
#include "soldier.h"

// A soldier that the map places, with the stats of the first barracks' soldiers. Walks to the post when the battle
// begins. Not replaced after death.
class RoyalGuard : public Soldier {
public:
    Vec2 approachOffset;  // from the starting position to the post
    FIELDS(Soldier, approachOffset)
    std::string MyName() const override { return Ui::Get().texts.Get("tower/royal_guard_name"); }
    std::string GetDescriptionKey() const override { return "tower/royal_guard_name"; }
    void ReturnToPool() override { GetNode().Destroy(); }

protected:
    void OnStart() override {
        constexpr int kFirstRow = 0, kMiddle = 3;
        if (const auto row = Tables::barracks[kFirstRow]) SetStats(row->StatsAt({}));
        const Vec3 post = Position();
        GetNode().SetPosition(post - Vec3(approachOffset.x, approachOffset.y));
        Init(nullptr, post, kMiddle);
    }
};
REGISTER_COMPONENT(RoyalGuard)
