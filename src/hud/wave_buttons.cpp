#include "wave_buttons.h"

#include "base/sound/sound_manager.h"
#include "battle/battle.h"
#include "battle/battle_news.h"
#include "battle/camera_controller.h"
#include "battle/enemies/wave_controller.h"
#include "battle/map_controller.h"

REGISTER_COMPONENT(WaveButtons)

namespace {

constexpr float kRadius = 53, kTagRadius = 37;
constexpr Vec2 kTag{0, 32};  // what an early call pays hangs below the button

// Where their middles may be: on the screen, also with the tip that shows the way to the gate.
Area Room() {
    constexpr float kEdge = 84;
    const Ui& ui = Ui::Get();
    const Borders& safe = ui.Safe();
    const Vec2 size = ui.Size();
    return {{safe.left + kEdge, safe.top + kEdge}, {size.x - safe.right - kEdge, size.y - safe.bottom - kEdge}};
}

Vec2 Within(const Area& room, Vec2 place) {
    return {std::clamp(place.x, room.from.x, room.to.x), std::clamp(place.y, room.from.y, room.to.y)};
}

// Of a button there, for the others.
Area AreaAround(Vec2 place) {
    constexpr float kHalf = 58;
    return {place - Vec2{kHalf, kHalf}, place + Vec2{kHalf, kTag.y + kTagRadius}};
}

// Where the road comes into sight.
Vec2 BeginOf(const WayPoint& road, const BattleView& view) {
    constexpr float kStep = 0.2f, kBeforeGate = 1.3f;  // one that begins in sight is left free, to be pointed at
    const Area room = Room();
    for (float way = kBeforeGate; way < road.length; way += kStep) {
        const Vec2 place = view.ToCanvas(road.GetPositionByPercent(way / road.length));
        if (place == Within(room, place)) return place;
    }
    return Within(room, view.ToCanvas(road.points[0]));
}

// How far a button there would reach into one of them; `enough` is as bad as more.
float HiddenAt(Vec2 place, const std::vector<Area>& taken, float enough) {
    float most = 0;
    for (size_t i = 0; i < taken.size() && most < enough; ++i)
        most = std::max({most, kRadius - taken[i].DistanceTo(place), kTagRadius - taken[i].DistanceTo(place + kTag)});
    return most;
}

// Where a button hides nothing, or as little as it can.
Vec2 NearestFree(Vec2 wish, const std::vector<Area>& taken) {
    constexpr float kStep = 6, kFarthest = 330, kDear = 40;
    static const std::vector<Vec2> ways = [] {
        std::vector<Vec2> all;
        for (float x = -kFarthest; x <= kFarthest; x += kStep)
            for (float y = -kFarthest; y <= kFarthest; y += kStep)
                if (Vec2{x, y}.Length() <= kFarthest) all.push_back({x, y});
        std::ranges::stable_sort(all, {}, &Vec2::Length);
        return all;
    }();
    const Area room = Room();
    Vec2 best = wish;
    float least = 1e9f;
    for (const Vec2 way : ways) {
        if (way.Length() >= least) break;
        const Vec2 place = wish + way;
        if (place != Within(room, place)) continue;
        const float cost = way.Length() + kDear * HiddenAt(place, taken, (least - way.Length()) / kDear);
        if (cost < least) least = cost, best = place;
    }
    return best;
}

bool IsTwin(const StartWaveButton& one, const StartWaveButton& other) {
    constexpr float kSamePlace = 1;
    return (one.TargetPosition() - other.TargetPosition()).Length() < kSamePlace;
}

}  // namespace

void WaveButtons::OnCreate() {
    Instance = this;
    WaveController::CallAllowed.Add<&WaveButtons::Show>(this);
    WaveController::CallForbidden.Add<&WaveButtons::HideAll>(this);
    BattleNews::NewWaveStarted.Add<&WaveButtons::HandleNewWaveStarted>(this);
}

void WaveButtons::OnStart() {
    UpdateManager::Instance().Register(*this);  // after the camera, which they follow
    if (CameraController* camera = CameraController::Instance) camera->onTap.Add<&WaveButtons::SpendLateTap>(this);
}

void WaveButtons::SpendLateTap(Vec2 pixel) {
    CameraController& camera = *CameraController::Instance;
    const auto isMeant = [&](const auto& button) { return button->IsMeantLate(pixel, camera.TapSince()); };
    if (std::ranges::any_of(m_btnInUsed, isMeant)) camera.SpendTap();
}

void WaveButtons::HandleNewWaveStarted(int) { SoundManager::PlaySound("battle/wave_horn"); }

void WaveButtons::RegisterButton(const Vec3& place, int id) {
    const auto* model = World::Get().templates.Get<StartWaveButton>("GamePlay/CallWave");
    if (!model) return;
    StartWaveButton& button = Instantiate(*model, &GetNode());
    button.GetNode().name = "CallWave_" + std::to_string(id);
    button.Init(place, id);
    m_btnInUsed.push_back(&button);
}

StartWaveButton* WaveButtons::ButtonAt(int id) const {
    const auto found = std::ranges::find_if(m_btnInUsed, [&](const auto& button) { return button->Id() == id; });
    return found == m_btnInUsed.end() ? nullptr : found->Get();
}

void WaveButtons::Show(float duration) {
    const std::vector<Path>& paths = Battle::Now().map->Paths();
    for (size_t gate = m_btnInUsed.size(); gate < paths.size(); ++gate)
        RegisterButton(paths[gate].wayPoint[0]->points[0], int(gate)), m_onMap.clear();
    const EnemyWave* next = Battle::Now().plan.Next();
    if (!next) return;
    for (const EnemyWave::Gate& gate : next->EnemySpawns())
        if (StartWaveButton* button = ButtonAt(gate.gate)) {
            button->GetNode().SetActive(true);
            button->Show(duration);
        }
    Merge();
    LookAround();
    Place(1);
}

void WaveButtons::HideAll() {
    for (const auto& button : m_btnInUsed) button->Hide();
}

void WaveButtons::Merge() {
    for (size_t i = 0; i < m_btnInUsed.size(); ++i)
        for (size_t j = i + 1; j < m_btnInUsed.size(); ++j) {
            StartWaveButton &a = *m_btnInUsed[i], &b = *m_btnInUsed[j];
            if (!a.GetNode().IsActive() || !b.GetNode().IsActive()) continue;
            if (!IsTwin(a, b)) continue;
            if (b.EnemyIcon() >= a.EnemyIcon()) b.MergeGates(a);
            else a.MergeGates(b);
        }
}

std::vector<Area> WaveButtons::Areas() const {
    std::vector<Area> areas;
    for (const auto& button : m_btnInUsed) areas.push_back(AreaAround(BattleView::Now().ToCanvas(button->home)));
    return areas;
}

void WaveButtons::UpdateManually() {
    if (std::ranges::none_of(m_btnInUsed, [](const auto& button) { return button->GetNode().IsActive(); })) return;
    constexpr float kInterval = 0.2f, kHaste = 10;
    const float delta = World::Get().clock.realDelta;
    const bool isSelected = std::ranges::any_of(m_btnInUsed, [](const auto& button) { return button->IsSelected(); });
    if ((m_wait -= delta) <= 0 && !isSelected) m_wait = kInterval, LookAround();  // the second tap finds it there
    Place(std::min(delta * kHaste, 1.0f));
}

// Has a tower been built, a boss's health come, or the bag been opened?
void WaveButtons::LookAround() {
    std::vector<Area> panels, onMap = InSight::OnMap(BattleView::Whole());
    for (const auto& panel : clearOf) InSight::AddPanel(*panel, panels);
    const auto isSame = [](const Area& one, const Area& other) {
        constexpr float kPressed = 12;  // a button that is touched looks a little smaller
        return (one.from - other.from).Length() < kPressed && (one.to - other.to).Length() < kPressed;
    };
    if (onMap == m_onMap && std::ranges::equal(panels, m_panels, isSame)) return;
    m_onMap = std::move(onMap);
    m_panels = std::move(panels);
    Settle();
}

// Also those that are not shown now: so each comes back to its place.
void WaveButtons::Settle() {
    const BattleView whole = BattleView::Whole(), now = BattleView::Now();
    std::vector<Area> taken = m_onMap;
    taken.insert(taken.end(), m_panels.begin(), m_panels.end());
    for (const auto& button : m_btnInUsed) {
        const auto twin = std::ranges::find_if(m_btnInUsed, [&](const auto& one) { return IsTwin(*one, *button); });
        const Vec2 before = now.ToCanvas(button->home);
        if (twin->Get() == button.Get()) {
            const Vec2 place =
                NearestFree(BeginOf(*Battle::Now().map->Paths()[size_t(button->Id())].wayPoint[0], whole), taken);
            taken.push_back(AreaAround(place));
            button->home = whole.ToScene(place);
        } else {
            button->home = (*twin)->home;
        }
        button->aside = button->aside + before - now.ToCanvas(button->home);  // it glides there
    }
}

// At home, unless that is out of sight or below a panel now.
void WaveButtons::Place(float part) {
    const BattleView view = BattleView::Now();
    const Area room = Room();
    m_taken = m_panels;
    for (const auto& button : m_btnInUsed) {
        if (!button->GetNode().IsActive()) continue;
        const Vec2 home = Within(room, view.ToCanvas(button->home)), free = NearestFree(home, m_taken);
        button->aside = button->aside + (free - home - button->aside) * part;
        button->StandAt(home + button->aside);
        m_taken.push_back(AreaAround(free));
    }
}
