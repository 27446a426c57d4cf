#include "map_controller.h"

#include "base/layer_constants.h"
#include "base/random.h"
#include "base/sound/sound_manager.h"
#include "battle.h"
#include "battle/ground_position.h"
#include "picture/ground.h"
#include "tower_slot.h"

#include <ranges>

REGISTER_COMPONENT(MapController)

const MapLayout& MapController::Layout() const { return m_ground->Layout(); }

void MapController::OnCreate() {
    Battle::Current().map = this;
    m_ground = Get<Ground>();
    m_lanes = LaneMaker(Layout()).MakeLanes();
    m_walkableGround = std::make_shared<WalkableGround>(Layout());
    FindTunnelMouths();
    for (Vec2 place : Layout().towerSlots) {
        TowerSlot& slot = MakeSlot(place, GetNode());
        slot.GetNode().name = "TowerPoint_" + std::to_string(m_slots.size());
        m_slots.push_back(&slot);
    }
}

void MapController::FindTunnelMouths() {
    constexpr float kStep = 0.1f;
    if (Layout().tunnels.empty()) return;
    for (const GateLanes& gate : m_lanes)
        for (const auto& lane : gate.lanes) {
            bool wasInside = false;
            for (float distance = 0; distance < lane->length; distance += kStep) {
                const Vec2 place = lane->PositionAt(distance / lane->length);
                const bool isInside = IsInTunnel(place);
                if (std::exchange(wasInside, isInside) != isInside) m_tunnelMouths.push_back(place);
            }
        }
}

TowerSlot& MapController::MakeSlot(Vec2 place, Node& parent) const {
    auto& slot = Instantiate(*World::Get().templates.Get<TowerSlot>("Maps/TowerPoint"), &parent);
    slot.GetNode().SetPosition(GroundPosition(place));
    slot.defaultRallyPoint = NearestOnRoad(place, true);
    return slot;
}

void MapController::OnStart() {
    SoundManager::PlayMusic(musicSound);
    SoundManager::PlayAmbience(environmentSound);
}

float MapController::LoadingProgress() const { return m_ground->PaintingProgress(); }
void MapController::FinishLoading() { m_ground->FinishPainting(); }

Node* MapController::FindSlotPicture(Vec2 place) const { return m_ground ? m_ground->FindSlotAt(place) : nullptr; }

std::vector<Vec2> MapController::MarkerPositions(std::string_view name) const {
    std::vector<Vec2> places;
    for (const MapLayout::Item& marker : Layout().markers)
        if (marker.picture == name) places.push_back(marker.at);
    return places;
}

bool MapController::IsInTunnel(Vec2 place) const {
    constexpr float kHalfWidth = 0.6f;
    for (const MapLayout::Positions& road : Layout().tunnels)
        for (size_t i = 1; i < road.size(); ++i)
            if (LaneMaker::DistanceToSegment(place, road[i - 1], road[i]) < kHalfWidth) return true;
    return false;
}

static constexpr uint32_t kEnemies = 1u << LayerConstants::ENEMY, kAllies = 1u << LayerConstants::ALLY;

static bool IsUnitNear(Vec2 place, float distance, uint32_t layers) {
    return !World::Get().physics.CollidersInCircle(place, distance, layers).empty();
}

static constexpr float kMinReach = 0.8f;  // all skills and items reach at least this far

bool MapController::IsDeepInTunnel(Vec2 place) const {
    const auto isNear = [place](Vec2 mouth) { return (mouth - place).Length() < kMinReach; };
    return IsInTunnel(place) && std::ranges::none_of(m_tunnelMouths, isNear);
}

// Deep inside a tunnel, skills and items hit only flyers above it. Without any, they would be wasted.
bool MapController::CanAimAt(Vec2 place) const {
    return IsLand(place) && (!IsDeepInTunnel(place) || IsUnitNear(place, kMinReach, kEnemies));
}

Vec2 MapController::FeetPosition(Vec2 place) const {
    constexpr float kMaxHeight = 1.3f, kStep = 0.1f;
    constexpr float kHalfHeight = 0.5f;  // of a unit's body, with a margin for imprecise fingers
    if (IsLand(place)) return place;
    const bool isBody =
        IsHidden(place + Vec2{0, kStep}) || IsUnitNear(place - Vec2{0, kHalfHeight}, kHalfHeight, kEnemies | kAllies);
    for (float down = 0; isBody && down < kMaxHeight; down += kStep)
        if (const Vec2 feet = place - Vec2{0, down}; IsWalkable(feet)) return feet;
    return place;
}

bool MapController::IsInPicture(Vec2 place) const {
    const Vec2 half = Layout().size * 0.5f;
    return std::abs(place.x) <= half.x && std::abs(place.y) <= half.y;
}

bool MapController::IsHidden(Vec2 place) const { return MapLayout::Contains(Layout().hiddenAreas, place); }

std::vector<Vec2> MapController::FindPath(Vec2 from, Vec2 to) const { return m_walkableGround->FindPath(from, to); }

Vec2 MapController::NearestWalkable(Vec2 place, Vec2 unit, float range) const {
    constexpr int kPoints = 90000;  // on a spiral that fills the largest map
    constexpr float kGap = 0.05f, kTurn = 2.4f;
    const Vec2 offset = place - unit;
    if (offset.Length() > range) place = unit + offset * (range / offset.Length());
    for (int i = 0; i < kPoints; ++i) {
        const float distance = kGap * std::sqrt(float(i)), angle = kTurn * float(i);
        if (distance > 2 * range) break;  // all other points are out of range
        const Vec2 point = place + Vec2{std::cos(angle), std::sin(angle)} * distance;
        if ((point - unit).Length() <= range && IsWalkable(point)) return point;
    }
    return unit;
}

void MapController::AddHarmfulArea(Vec2 place, float radius) {
    m_harmfulAreas.push_back({place, radius});
    for (TowerSlot* slot : m_slots) slot->defaultRallyPoint = NearestOnRoad(slot->GetNode().Position(), true);
}

bool MapController::IsHarmful(Vec2 place) const {
    return std::ranges::any_of(m_harmfulAreas,
                               [=](const HarmfulArea& area) { return (place - area.place).Length() < area.radius; });
}

Vec3 MapController::NearestOnRoad(Vec2 place, bool isSafe) const {
    Vec2 nearest = place;
    float nearestDistance = 1e9f;
    for (const MapLayout::Positions& road : Layout().roads)
        for (Vec2 point : road)
            if (const float distance = (point - place).LengthSquared();
                distance < nearestDistance && IsWalkable(point) && !(isSafe && IsHarmful(point))) {
                nearestDistance = distance;
                nearest = point;
            }
    return GroundPosition(nearest);
}

int MapController::NearestGate(Vec2 place) const {
    const std::vector<MapLayout::Positions>& roads = Layout().roads;
    const auto distance = [place](const MapLayout::Positions& road) {
        return std::ranges::min(road | std::views::transform([=](Vec2 point) { return (point - place).Length(); }));
    };
    return int(std::ranges::min_element(roads, {}, distance) - roads.begin());
}

Vec2 MapController::WalkingDirection(Vec2 place) const {
    const MapLayout::Positions& road = Layout().roads[size_t(NearestGate(place))];
    const auto distance = [place](Vec2 point) { return (point - place).Length(); };
    const auto nearest = std::ranges::min_element(road, {}, distance);
    return *(nearest + 1 == road.end() ? nearest : nearest + 1) - *(nearest == road.begin() ? nearest : nearest - 1);
}

LANE MapController::PickLane(int lane) { return lane >= 0 && lane <= 2 ? LANE(lane) : LANE(Random::Range(0, 3)); }

LaneRef MapController::GateLane(int gate, LANE lane) const {
    if (m_lanes.empty()) return nullptr;
    const bool isKnown = gate >= 0 && gate < int(m_lanes.size()) && int(lane) >= 0 && int(lane) <= 2;
    return isKnown ? m_lanes[size_t(gate)].lanes[size_t(lane)] : m_lanes.back().lanes[0];
}

LaneRef MapController::GateLane(int gate, bool isRandomLane) const {
    return GateLane(gate, isRandomLane ? PickLane(-1) : LANE::MID);
}

float MapController::ResultDelay(bool isVictory) const { return isVictory ? victoryDelay : defeatDelay; }
