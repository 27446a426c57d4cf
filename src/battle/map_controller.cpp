#include "map_controller.h"

#include "base/chance.h"
#include "base/sound/sound_manager.h"
#include "battle.h"
#include "battle/on_ground.h"
#include "picture/ground.h"
#include "tower_point_controller.h"

REGISTER_COMPONENT(MapController)

const MapLayout& MapController::Layout() const { return m_picture->Layout(); }

void MapController::OnCreate() {
    Battle::Now().map = this;
    m_picture = Get<Ground>();
    m_path = LaneMaker(Layout()).MakePaths();
    m_ground = std::make_shared<WalkableGround>(Layout());
    for (Vec2 place : Layout().slots) {
        TowerPointController& slot = MakeSlot(place, GetNode());
        slot.GetNode().name = "TowerPoint_" + std::to_string(m_slots.size());
        m_slots.push_back(&slot);
    }
}

TowerPointController& MapController::MakeSlot(Vec2 place, Node& parent) const {
    auto& slot = Instantiate(*World::Get().templates.Get<TowerPointController>("Maps/TowerPoint"), &parent);
    slot.GetNode().SetPosition(OnGround(place));
    slot.defaultPos = NearestOnRoad(place, true);
    return slot;
}

void MapController::OnStart() {
    SoundManager::PlayMusicMap(musicSound);
    SoundManager::PlayEnvironmentSound(environmentSound);
}

float MapController::LoadingProgress() const { return m_picture->Progress(); }
void MapController::FinishLoading() { m_picture->Finish(); }

Node* MapController::SlotPicture(Vec2 place) const { return m_picture ? m_picture->SlotAt(place) : nullptr; }

std::vector<Vec2> MapController::Marks(std::string_view what) const {
    std::vector<Vec2> places;
    for (const MapLayout::Stamp& mark : Layout().marks)
        if (mark.art == what) places.push_back(mark.at);
    return places;
}

Vec2 MapController::AtFeet(Vec2 place) const {
    constexpr float kTall = 1.3f, kStep = 0.1f;
    for (float down = 0; !IsLand(place) && IsHidden(place + Vec2{0, kStep}) && down < kTall; down += kStep)
        if (const Vec2 feet = place - Vec2{0, down}; IsWalkable(feet)) return feet;
    return place;
}
bool MapController::IsHidden(Vec2 place) const { return MapLayout::Holds(Layout().hidden, place); }

std::vector<Vec2> MapController::FindWay(Vec2 from, Vec2 to) const { return m_ground->FindWay(from, to); }

Vec2 MapController::NearestWalkable(Vec2 place, Vec2 unit, float range) const {
    constexpr int kPoints = 90000;  // on a spiral that fills the largest map
    constexpr float kGap = 0.05f, kTurn = 2.4f;
    const Vec2 way = place - unit;
    if (way.Length() > range) place = unit + way * (range / way.Length());
    for (int i = 0; i < kPoints; ++i) {
        const float far = kGap * std::sqrt(float(i)), turn = kTurn * float(i);
        const Vec2 point = place + Vec2{std::cos(turn), std::sin(turn)} * far;
        if ((point - unit).Length() <= range && IsWalkable(point)) return point;
    }
    return unit;
}

void MapController::AddHarm(Vec2 place, float reach) {
    m_harms.push_back({place, reach});
    for (TowerPointController* slot : m_slots) slot->defaultPos = NearestOnRoad(slot->GetNode().Position(), true);
}

bool MapController::IsHarmful(Vec2 place) const {
    return std::ranges::any_of(m_harms, [=](const Harm& one) { return (place - one.place).Length() < one.reach; });
}

Vec3 MapController::NearestOnRoad(Vec2 place, bool isSafe) const {
    Vec2 nearest = place;
    float least = 1e9f;
    for (const MapLayout::Places& road : Layout().roads)
        for (Vec2 point : road)
            if (const float distance = (point - place).LengthSquared();
                distance < least && IsWalkable(point) && !(isSafe && IsHarmful(point)))
                least = distance, nearest = point;
    return OnGround(nearest);
}

LANE MapController::GetLane(int lane) { return lane >= 0 && lane <= 2 ? LANE(lane) : LANE(Chance::Range(0, 3)); }

WayPointRef MapController::GetWayPoint(int gate, LANE lane) const {
    if (m_path.empty()) return nullptr;
    const bool isKnown = gate >= 0 && gate < int(m_path.size()) && int(lane) >= 0 && int(lane) <= 2;
    return isKnown ? m_path[size_t(gate)].wayPoint[size_t(lane)] : m_path.back().wayPoint[0];
}

WayPointRef MapController::GetWayPoint(int gate, bool isRandomLane) const {
    return GetWayPoint(gate, isRandomLane ? GetLane(-1) : LANE::MID);
}

float MapController::CalculateTimeDelayEndGame(bool isVictory) const {
    return isVictory ? timeDelayEndGame : timeDelayEndGameWhenLose;
}
