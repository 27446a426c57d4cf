#include "hud_obstacles.h"

#include "battle/battle.h"
#include "battle/camera_controller.h"
#include "battle/map_controller.h"
#include "battle/tower_slot.h"
#include "battle/units/base_unit.h"
#include "ui/button.h"

static BattleView ViewOf(Vec2 middle, float halfHeight) { return {middle, Ui::Get().Size().y / (2 * halfHeight)}; }

BattleView BattleView::Current() {
    const CameraController& camera = *CameraController::Instance;
    return ViewOf(camera.GetNode().Position(), camera.CurrentSize());
}

BattleView BattleView::WholeMap() { return ViewOf({}, CameraController::Instance->FarthestSize()); }

Vec2 BattleView::ToCanvas(Vec2 place) const {
    const Vec2 offset = (place - middle) * scale;
    return Ui::Get().Size() * 0.5f + Vec2{offset.x, -offset.y};
}

Vec2 BattleView::ToScene(Vec2 canvas) const {
    const Vec2 offset = (canvas - Ui::Get().Size() * 0.5f) * (1 / scale);
    return middle + Vec2{offset.x, -offset.y};
}

bool Area::Touches(const Area& other) const {
    return from.x < other.to.x && other.from.x < to.x && from.y < other.to.y && other.from.y < to.y;
}

float Area::DistanceTo(Vec2 place) const {
    return (place - Vec2{std::clamp(place.x, from.x, to.x), std::clamp(place.y, from.y, to.y)}).Length();
}

std::vector<Area> HudObstacles::OnMap(const BattleView& view) {
    constexpr float kTowerHeight = 2.15f, kEmptySlotHeight = 0.6f, kSceneryHeight = 0.8f;  // scene units above the foot
    constexpr Vec2 kSlotReach{0.7f, 0.45f}, kSceneryReach{0.5f, 0.3f};  // scene units to each side and down
    std::vector<Area> areas;
    std::vector<TapTarget*> targets;
    Battle::Current().map->GetNode().GetAll(targets);
    for (TapTarget* target : targets) {
        if (dynamic_cast<BaseUnit*>(target)) continue;  // units move, or stand on a slot that is counted anyway
        const auto* slot = dynamic_cast<TowerSlot*>(target);
        const Vec2 foot = view.ToCanvas(dynamic_cast<Component*>(target)->GetNode().Position());
        const Vec2 reach = (slot ? kSlotReach : kSceneryReach) * view.scale;
        const float slotHeight = slot && slot->myTower ? kTowerHeight : kEmptySlotHeight;
        const float height = (slot ? slotHeight : kSceneryHeight) * view.scale;
        areas.push_back({foot - Vec2{reach.x, height}, foot + reach});
    }
    return areas;
}

Area HudObstacles::AreaOf(const Node& panel) {
    const LayoutFrame frame = Layout::FrameOf(panel);
    const float scale = 1 / Ui::Get().Scale();
    return {frame.ToScreen({frame.low.x, frame.high.y}) * scale, frame.ToScreen({frame.high.x, frame.low.y}) * scale};
}

void HudObstacles::AddPanel(const Node& panel, std::vector<Area>& areas) {
    if (!panel.IsActive()) return;
    areas.push_back(AreaOf(panel));
    std::vector<Button*> buttons;
    panel.GetAll(buttons);
    for (const Button* button : buttons)
        if (button->IsActive() && &button->GetNode() != &panel) areas.push_back(AreaOf(button->GetNode()));
}
