#include "battle/battle.h"
#include "battle/enemies/base_enemy.h"
#include "battle/map_controller.h"
#include "battle/missiles/base_bullet.h"
#include "picture/camera.h"

// Lets those who would hide each other be seen a little apart: the small in front of the large, and the player's own in
// front of their enemies. Only pictures give way, with all that belongs to them, and they return once there is room.
// The battle itself knows nothing of it.
class CrowdSpacing : public Component {
protected:
    void OnUpdate() override {
        const Camera* camera = Camera::Main();
        if (!camera || !camera->IsActive() || !World::Get().isDrawingEnabled) return;
        CollectCrowd();
        for (size_t i = 0; i < m_crowd.size(); ++i) {
            const float reach = m_crowd[i].position.x + (m_crowd[i].size + kMaxSize) / 2;
            for (size_t k = i + 1; k < m_crowd.size() && m_crowd[k].position.x < reach; ++k)
                PushApart(m_crowd[i], m_crowd[k]);
        }
        for (const CrowdUnit& one : m_crowd) MoveOffset(one);
        for (Drawable* one : Drawable::All()) ApplyOffset(*one);
    }

private:
    static constexpr Vec2 kUnitSpace{0.7f, 0.6f};  // that a soldier needs, in scene units
    static constexpr float kMaxSize = 2.5f;        // times as much is enough for everybody
    struct CrowdUnit {
        UnitAnimation* figure;
        bool flies, walks;
        float size;     // to a soldier's
        float depth;    // whoever has more of it goes behind
        Vec2 position;  // where he is seen, in rooms
        Vec2 push;
        float pushCount = 0;  // who push him
    };

    void CollectCrowd() {
        m_crowd.clear();
        for (Drawable* one : Drawable::All()) {
            auto* figure = one->As<UnitAnimation>();
            const BaseUnit* unit = figure ? figure->GetNode().GetInParents<BaseUnit>() : nullptr;
            if (!unit || unit->myAnim != figure || figure->opacity <= 0) continue;
            if (unit->isDead || unit->IsType(UnitType::TOWER)) continue;
            const float size = std::clamp(unit->HeightRatio(), 1.0f, kMaxSize);
            constexpr float kFore = 0.4f;  // the player's own count as smaller, and stand in front
            const float back = unit->As<BaseEnemy>() ? size : size - kFore;
            const Vec2 seen = Vec2(unit->Position()) + figure->drawOffset;
            // From the very same spot each goes his own way.
            const Vec2 own{0.001f * float(unit->Id() % 31), 0.001f * float(unit->Id() % 37)};
            const Vec2 at{seen.x / kUnitSpace.x + own.x, seen.y / kUnitSpace.y + own.y};
            m_crowd.push_back({figure, unit->IsType(UnitType::FLY), figure->IsTag("move"), size, back, at, {}});
        }
        std::ranges::sort(m_crowd, {}, [](const CrowdUnit& one) { return one.position.x; });
    }

    static void PushApart(CrowdUnit& one, CrowdUnit& other) {
        if (one.flies != other.flies) return;
        const Vec2 between = one.position - other.position;
        const Vec2 way{between.x * 2 / (one.size + other.size), between.y + (one.depth - other.depth) / 2};
        const float squared = way.LengthSquared();
        if (squared >= 1 || squared <= 0) return;
        const Vec2 push = way * (1 / std::sqrt(squared) - 1);
        // whoever walks makes way for those who stand
        if (one.walks || !other.walks) one.push = one.push + push, ++one.pushCount;
        if (other.walks || !one.walks) other.push = other.push - push, ++other.pushCount;
    }

    // Towards where all who push him and his own place are in balance, and never past it, so that nobody trembles.
    static void MoveOffset(const CrowdUnit& one) {
        constexpr float kFirm = 6;         // how much more a push counts than his own place
        constexpr float kFast = 0.7f;      // scene units a second
        constexpr float kFar = 0.4f;       // from the outer lanes that is still on the road
        constexpr float kEnough = 0.015f;  // for so little nobody moves
        const float delta = World::Get().clock.delta, firm = 1 + kFirm * one.pushCount;
        Vec2& beside = one.figure->drawOffset;
        const Vec2 push{one.push.x * kUnitSpace.x * kFirm, one.push.y * kUnitSpace.y * kFirm};
        const Vec2 way = push - beside;
        if (way.Length() < kEnough * firm) return;
        const Vec2 next = ClampLength(beside + ClampLength(way * (delta / (1 + delta * firm)), kFast * delta), kFar);
        const auto isLand = [&](Vec2 seen) {
            return one.flies || Battle::Current().map->IsLand(one.figure->GetNode().Position() + seen);
        };
        if (isLand(next)) beside = next;
        else if (!isLand(beside)) beside = beside - ClampLength(beside, kFast * delta);
    }
    static Vec2 ClampLength(Vec2 way, float most) {
        const float length = way.Length();
        return length > most ? way * (most / length) : way;
    }

    static void ApplyOffset(Drawable& one) {
        const Node& bearer = one.AnchorNode();
        if (const auto* unit = bearer.GetInParents<BaseUnit>()) one.drawOffset = unit->DrawOffset();
        else if (const auto* missile = bearer.Get<BaseBullet>())
            one.drawOffset = OffsetNear(*missile, missile->shooter) + OffsetNear(*missile, missile->target);
    }
    // A missile leaves the one and meets the other where they are seen.
    static Vec2 OffsetNear(const BaseBullet& missile, const BaseUnit* unit) {
        if (!unit) return {};
        const float away = Vec2(missile.GetNode().Position() - unit->EffectPoint()).Length();
        return unit->DrawOffset() * std::max(1 - away, 0.0f);
    }

    std::vector<CrowdUnit> m_crowd;
};
REGISTER_COMPONENT(CrowdSpacing)
