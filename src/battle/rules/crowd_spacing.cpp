#include "battle/battle.h"
#include "battle/enemies/base_enemy.h"
#include "battle/map_controller.h"
#include "battle/missiles/base_bullet.h"
#include "picture/camera.h"

// Draws crowded units a little apart, so that they do not hide each other: small units in front of large ones, the
// player's units in front of enemies. Changes drawOffset, never positions, and so does not affect the battle.
class CrowdSpacing : public Component {
protected:
    void OnStart() override {
        if (Camera* camera = Camera::Main()) camera->drawing.Add<&CrowdSpacing::ApplyOffsets>(this);
    }
    void OnUpdate() override {
        const Camera* camera = Camera::Main();
        if (!camera || !camera->IsActive() || !World::Get().isDrawingEnabled) return;
        CollectCrowd();
        for (size_t i = 0; i < m_crowd.size(); ++i) {
            const float maxX = m_crowd[i].position.x + (m_crowd[i].size + kMaxSize) / 2;
            for (size_t k = i + 1; k < m_crowd.size() && m_crowd[k].position.x < maxX; ++k)
                PushApart(m_crowd[i], m_crowd[k]);
        }
        for (const CrowdUnit& unit : m_crowd) MoveOffset(unit);
    }

private:
    static constexpr Vec2 kUnitSpace{0.7f, 0.6f};  // the space that a soldier needs, in scene units
    static constexpr float kMaxSize = 2.5f;        // limit of CrowdUnit::size
    struct CrowdUnit {
        UnitAnimation* figure;
        bool flies, walks;
        float size;     // relative to a soldier
        float depth;    // units with more depth are drawn behind the others
        Vec2 position;  // where the unit is drawn, in multiples of kUnitSpace
        Vec2 push;
        float pushCount = 0;  // how many units push this one
        void AddPush(Vec2 added) {
            push = push + added;
            ++pushCount;
        }
    };

    void CollectCrowd() {
        m_crowd.clear();
        for (Drawable* drawable : Drawable::All()) {
            auto* figure = drawable->As<UnitAnimation>();
            const BaseUnit* unit = figure ? figure->GetNode().GetInParents<BaseUnit>() : nullptr;
            if (!unit || unit->myAnim != figure || figure->opacity <= 0) continue;
            if (unit->isDead || unit->IsType(UnitType::TOWER)) continue;
            const float size = std::clamp(unit->HeightRatio(), 1.0f, kMaxSize);
            constexpr float kAllyBonus = 0.4f;  // the player's units count as smaller, to stand in front
            const float depth = unit->As<BaseEnemy>() ? size : size - kAllyBonus;
            const Vec2 drawnAt = Vec2(unit->Position()) + figure->drawOffset;
            // separates units at exactly the same place
            const Vec2 nudge{0.001f * float(unit->Id() % 31), 0.001f * float(unit->Id() % 37)};
            const Vec2 position{drawnAt.x / kUnitSpace.x + nudge.x, drawnAt.y / kUnitSpace.y + nudge.y};
            m_crowd.push_back({figure, unit->IsType(UnitType::FLY), figure->IsTag("move"), size, depth, position, {}});
        }
        std::ranges::sort(m_crowd, {}, [](const CrowdUnit& unit) { return unit.position.x; });
    }

    static void PushApart(CrowdUnit& first, CrowdUnit& second) {
        if (first.flies != second.flies) return;
        const Vec2 between = first.position - second.position;
        const Vec2 distance{between.x * 2 / (first.size + second.size), between.y + (first.depth - second.depth) / 2};
        const float squared = distance.LengthSquared();
        if (squared >= 1 || squared <= 0) return;
        const Vec2 push = distance * (1 / std::sqrt(squared) - 1);
        // walking units give way to standing ones
        if (first.walks || !second.walks) first.AddPush(push);
        if (second.walks || !first.walks) second.AddPush(push * -1);
    }

    // Moves the offset towards the balance between the pushes and the pull back to the unit's position. Never
    // overshoots, or units would tremble.
    static void MoveOffset(const CrowdUnit& unit) {
        constexpr float kPushWeight = 6;      // strength of a push, relative to the pull back
        constexpr float kMaxSpeed = 0.7f;     // scene units a second
        constexpr float kMinChange = 0.015f;  // scene units; smaller changes are ignored
        const float delta = World::Get().clock.delta, weight = 1 + kPushWeight * unit.pushCount;
        Vec2& offset = unit.figure->drawOffset;
        const Vec2 push{unit.push.x * kUnitSpace.x * kPushWeight, unit.push.y * kUnitSpace.y * kPushWeight};
        const Vec2 change = push - offset;
        if (change.Length() < kMinChange * weight) return;
        const Vec2 step = ClampLength(change * (delta / (1 + delta * weight)), kMaxSpeed * delta);
        const Vec2 next = ClampLength(offset + step, TapTarget::kMaxDrawOffset);
        const auto isLand = [&](Vec2 drawOffset) {
            return unit.flies || Battle::Current().map->IsLand(unit.figure->GetNode().Position() + drawOffset);
        };
        if (isLand(next)) offset = next;
        else if (!isLand(offset)) offset = offset - ClampLength(offset, kMaxSpeed * delta);
    }
    static Vec2 ClampLength(Vec2 vector, float maxLength) {
        const float length = vector.Length();
        return length > maxLength ? vector * (maxLength / length) : vector;
    }

    // Only now, so that a health bar or an effect that has just appeared does not show beside its unit for one frame.
    void ApplyOffsets() {
        for (Drawable* drawable : Drawable::All()) ApplyOffset(*drawable);
    }
    static void ApplyOffset(Drawable& drawable) {
        const Node& anchor = drawable.AnchorNode();
        if (const auto* unit = anchor.GetInParents<BaseUnit>()) drawable.drawOffset = unit->DrawOffset();
        else if (const auto* missile = anchor.Get<BaseBullet>())
            drawable.drawOffset = OffsetNear(*missile, missile->shooter) + OffsetNear(*missile, missile->target);
    }
    // Returns the unit's offset, fading with the missile's distance: missiles start and hit where units are drawn.
    static Vec2 OffsetNear(const BaseBullet& missile, const BaseUnit* unit) {
        if (!unit) return {};
        const float distance = Vec2(missile.GetNode().Position() - unit->EffectPoint()).Length();
        return unit->DrawOffset() * std::max(1 - distance, 0.0f);
    }

    std::vector<CrowdUnit> m_crowd;
};
REGISTER_COMPONENT(CrowdSpacing)
