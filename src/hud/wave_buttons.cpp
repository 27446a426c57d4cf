#include "wave_buttons.h"

#include "base/sound/sound_manager.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/camera_controller.h"
#include "battle/enemies/wave_controller.h"
#include "battle/map_controller.h"

REGISTER_COMPONENT(WaveButtons)

namespace {

constexpr float kRadius = 53, kBonusRadius = 37;
constexpr Vec2 kBonusOffset{0, 32};  // position of the gold for an early call, below the button

// Where the middle of a button may be, so that the button and its pointer stay on the screen.
Area AllowedArea() {
    constexpr float kEdge = 84;
    const Ui& ui = Ui::Get();
    const Borders& safe = ui.SafeMargins();
    const Vec2 size = ui.Size();
    return {{safe.left + kEdge, safe.top + kEdge}, {size.x - safe.right - kEdge, size.y - safe.bottom - kEdge}};
}

Vec2 ClampTo(const Area& room, Vec2 place) {
    return {std::clamp(place.x, room.from.x, room.to.x), std::clamp(place.y, room.from.y, room.to.y)};
}

// The area that a button at this place covers.
Area AreaAround(Vec2 place) {
    constexpr float kHalf = 58;
    return {place - Vec2{kHalf, kHalf}, place + Vec2{kHalf, kBonusOffset.y + kBonusRadius}};
}

// Where the road enters the visible part of the map.
Vec2 PathEntry(const Lane& road, const BattleView& view) {
    constexpr float kStep = 0.2f, kBeforeGate = 1.3f;  // keeps room for the pointer if the gate is visible
    const Area allowed = AllowedArea();
    for (float distance = kBeforeGate; distance < road.length; distance += kStep) {
        const Vec2 place = view.ToCanvas(road.PositionAt(distance / road.length));
        if (place == ClampTo(allowed, place)) return place;
    }
    return ClampTo(allowed, view.ToCanvas(road.points[0]));
}

// Returns how far a button at this place would overlap the areas. The search ends at `limit`.
float OverlapAt(Vec2 place, const std::vector<Area>& taken, float limit) {
    float largest = 0;
    for (size_t i = 0; i < taken.size() && largest < limit; ++i)
        largest = std::max(
            {largest, kRadius - taken[i].DistanceTo(place), kBonusRadius - taken[i].DistanceTo(place + kBonusOffset)});
    return largest;
}

// The place nearest to `wanted` where a button covers nothing, or as little as possible.
Vec2 NearestFreePosition(Vec2 wanted, const std::vector<Area>& taken) {
    constexpr float kStep = 6, kFarthest = 330, kOverlapCost = 40;
    static const std::vector<Vec2> offsets = [] {
        std::vector<Vec2> all;
        for (float x = -kFarthest; x <= kFarthest; x += kStep)
            for (float y = -kFarthest; y <= kFarthest; y += kStep)
                if (Vec2{x, y}.Length() <= kFarthest) all.push_back({x, y});
        std::ranges::stable_sort(all, {}, &Vec2::Length);
        return all;
    }();
    const Area allowed = AllowedArea();
    Vec2 best = wanted;
    float lowestCost = 1e9f;
    for (const Vec2 offset : offsets) {
        if (offset.Length() >= lowestCost) break;
        const Vec2 place = wanted + offset;
        if (place != ClampTo(allowed, place)) continue;
        const float cost =
            offset.Length() + kOverlapCost * OverlapAt(place, taken, (lowestCost - offset.Length()) / kOverlapCost);
        if (cost >= lowestCost) continue;
        lowestCost = cost;
        best = place;
    }
    return best;
}

bool HaveSameTarget(const StartWaveButton& one, const StartWaveButton& other) {
    constexpr float kSamePlace = 1;
    return (one.TargetPosition() - other.TargetPosition()).Length() < kSamePlace;
}

}  // namespace

void WaveButtons::OnCreate() {
    Instance = this;
    WaveController::CallAllowed.Add<&WaveButtons::Show>(this);
    WaveController::CallForbidden.Add<&WaveButtons::HideAll>(this);
    BattleEvents::NewWaveStarted.Add<&WaveButtons::HandleNewWaveStarted>(this);
}

void WaveButtons::OnStart() {
    UpdateManager::Instance().Register(*this);  // updated after the camera
    if (CameraController* camera = CameraController::Instance) camera->onTap.Add<&WaveButtons::ConsumeLateTap>(this);
}

void WaveButtons::ConsumeLateTap(Vec2 pixel) {
    CameraController& camera = *CameraController::Instance;
    const auto isLate = [&](const auto& button) { return button->IsLateTap(pixel, camera.TapStartTime()); };
    if (std::ranges::any_of(m_buttons, isLate)) camera.ConsumeTap();
}

void WaveButtons::HandleNewWaveStarted(int) { SoundManager::PlaySound("battle/wave_horn"); }

void WaveButtons::RegisterButton(const Vec3& place, int id) {
    const auto* original = World::Get().templates.Get<StartWaveButton>("GamePlay/CallWave");
    if (!original) return;
    StartWaveButton& button = Instantiate(*original, &GetNode());
    button.GetNode().name = "CallWave_" + std::to_string(id);
    button.Init(place, id);
    m_buttons.push_back(&button);
}

StartWaveButton* WaveButtons::FindButton(int id) const {
    const auto found = std::ranges::find_if(m_buttons, [&](const auto& button) { return button->Id() == id; });
    return found == m_buttons.end() ? nullptr : found->Get();
}

void WaveButtons::Show(float duration) {
    const std::vector<GateLanes>& paths = Battle::Current().map->AllLanes();
    for (size_t gate = m_buttons.size(); gate < paths.size(); ++gate) {
        RegisterButton(paths[gate].lanes[0]->points[0], int(gate));
        m_mapObstacles.clear();
    }
    const EnemyWave* next = Battle::Current().plan.FindNextWave();
    if (!next) return;
    for (const EnemyWave::GateSpawns& gate : next->Gates())
        if (StartWaveButton* button = FindButton(gate.gate)) {
            button->GetNode().SetActive(true);
            button->Show(duration);
        }
    Merge();
    UpdateObstacles();
    MoveButtons(1);
}

void WaveButtons::HideAll() {
    for (const auto& button : m_buttons) button->Hide();
}

void WaveButtons::Merge() {
    for (size_t i = 0; i < m_buttons.size(); ++i)
        for (size_t j = i + 1; j < m_buttons.size(); ++j) {
            StartWaveButton &a = *m_buttons[i], &b = *m_buttons[j];
            if (!a.GetNode().IsActive() || !b.GetNode().IsActive()) continue;
            if (!HaveSameTarget(a, b)) continue;
            if (b.EnemyDanger() >= a.EnemyDanger()) b.MergeGates(a);
            else a.MergeGates(b);
        }
}

std::vector<Area> WaveButtons::Areas() const {
    std::vector<Area> areas;
    for (const auto& button : m_buttons)
        areas.push_back(AreaAround(BattleView::Current().ToCanvas(button->homePosition)));
    return areas;
}

void WaveButtons::UpdateManually() {
    if (std::ranges::none_of(m_buttons, [](const auto& button) { return button->GetNode().IsActive(); })) return;
    constexpr float kInterval = 0.2f, kSpeed = 10;
    const float delta = World::Get().clock.realDelta;
    const bool isSelected = std::ranges::any_of(m_buttons, [](const auto& button) { return button->IsSelected(); });
    m_untilUpdate -= delta;
    if (m_untilUpdate <= 0 && !isSelected) {  // a selected button stays for the second tap
        m_untilUpdate = kInterval;
        UpdateObstacles();
    }
    MoveButtons(std::min(delta * kSpeed, 1.0f));
}

// Moves the buttons if an obstacle has changed, for instance a new tower, a boss's health bar or the open bag.
void WaveButtons::UpdateObstacles() {
    std::vector<Area> panels, onMap = HudObstacles::OnMap(BattleView::WholeMap());
    for (const Node* panel : avoidedPanels)
        if (panel) HudObstacles::AddPanel(*panel, panels);
    const auto isSame = [](const Area& one, const Area& other) {
        constexpr float kPressed = 12;  // ignores that a pressed button looks a little smaller
        return (one.from - other.from).Length() < kPressed && (one.to - other.to).Length() < kPressed;
    };
    if (onMap == m_mapObstacles && std::ranges::equal(panels, m_panelObstacles, isSame)) return;
    m_mapObstacles = std::move(onMap);
    m_panelObstacles = std::move(panels);
    UpdateHomePositions();
}

// Hidden buttons keep their places, too, so that each reappears where it was.
void WaveButtons::UpdateHomePositions() {
    const BattleView whole = BattleView::WholeMap(), now = BattleView::Current();
    std::vector<Area> taken = m_mapObstacles;
    taken.insert(taken.end(), m_panelObstacles.begin(), m_panelObstacles.end());
    for (const auto& button : m_buttons) {
        const auto first =
            std::ranges::find_if(m_buttons, [&](const auto& other) { return HaveSameTarget(*other, *button); });
        const Vec2 before = now.ToCanvas(button->homePosition);
        if (first->Get() == button.Get()) {
            const Vec2 place = NearestFreePosition(
                PathEntry(*Battle::Current().map->AllLanes()[size_t(button->Id())].lanes[0], whole), taken);
            taken.push_back(AreaAround(place));
            button->homePosition = whole.ToScene(place);
        } else {
            button->homePosition = (*first)->homePosition;
        }
        // Keep the button where it is now. MoveButtons gradually moves it to the new home position.
        button->homeOffset = button->homeOffset + before - now.ToCanvas(button->homePosition);
    }
}

// Moves each button to its home position, or next to it if that is outside the screen or under a panel.
void WaveButtons::MoveButtons(float fraction) {
    const BattleView view = BattleView::Current();
    const Area allowed = AllowedArea();
    m_occupied = m_panelObstacles;
    for (const auto& button : m_buttons) {
        if (!button->GetNode().IsActive()) continue;
        const Vec2 home = ClampTo(allowed, view.ToCanvas(button->homePosition)),
                   free = NearestFreePosition(home, m_occupied);
        button->homeOffset = button->homeOffset + (free - home - button->homeOffset) * fraction;
        button->MoveTo(home + button->homeOffset);
        m_occupied.push_back(AreaAround(free));
    }
}
