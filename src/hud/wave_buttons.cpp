#include "wave_buttons.h"

#include "base/sound/sound_manager.h"
#include "battle/battle.h"
#include "battle/battle_news.h"
#include "battle/camera_controller.h"
#include "battle/enemies/wave_controller.h"
#include "battle/map_controller.h"

REGISTER_COMPONENT(WaveButtons)

void WaveButtons::OnCreate() {
    Instance = this;
    WaveController::CallAllowed.Add<&WaveButtons::Show>(this);
    WaveController::CallForbidden.Add<&WaveButtons::HideAll>(this);
    BattleNews::NewWaveStarted.Add<&WaveButtons::HandleNewWaveStarted>(this);
}

void WaveButtons::OnStart() {
    if (CameraController* camera = CameraController::Instance) camera->onTap.Add<&WaveButtons::SpendLateTap>(this);
}

void WaveButtons::SpendLateTap(Vec2 pixel) {
    CameraController& camera = *CameraController::Instance;
    const auto isMeant = [&](const auto& button) { return button->IsMeantLate(pixel, camera.TapSince()); };
    if (std::ranges::any_of(m_btnInUsed, isMeant)) camera.SpendTap();
}

// The last wave has a fanfare of its own.
void WaveButtons::HandleNewWaveStarted(int wave) {
    if (wave + 1 < Battle::Now().plan.TotalWave()) SoundManager::PlaySound("battle/wave_horn");
}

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
        RegisterButton(paths[gate].wayPoint[0]->points[0], int(gate));
    const EnemyWave* next = Battle::Now().plan.Next();
    if (!next) return;
    for (const EnemyWave::Gate& gate : next->EnemySpawns())
        if (StartWaveButton* button = ButtonAt(gate.gate)) {
            button->GetNode().SetActive(true);
            button->Show(duration);
        }
    Merge();
}

void WaveButtons::HideAll() {
    for (const auto& button : m_btnInUsed) button->Hide();
}

void WaveButtons::Merge() {
    constexpr float kSamePlace = 1;
    for (size_t i = 0; i < m_btnInUsed.size(); ++i)
        for (size_t j = i + 1; j < m_btnInUsed.size(); ++j) {
            StartWaveButton &a = *m_btnInUsed[i], &b = *m_btnInUsed[j];
            if (!a.GetNode().IsActive() || !b.GetNode().IsActive()) continue;
            if ((a.TargetPosition() - b.TargetPosition()).Length() >= kSamePlace) continue;
            if (b.EnemyIcon() >= a.EnemyIcon()) b.MergeGates(a);
            else a.MergeGates(b);
        }
}

// In the order of their gates, and none on another.
float WaveButtons::MakeRoom(const StartWaveButton& button, float end) const {
    constexpr float kRoom = 116;
    const auto isBefore = [](const StartWaveButton& a, const StartWaveButton& b) {
        const float one = a.PlaceAlong().gate, other = b.PlaceAlong().gate;
        return one < other || (one == other && a.Id() < b.Id());
    };
    const auto count = [&](const auto& isCounted) {
        return float(std::ranges::count_if(m_btnInUsed, [&](const auto& one) {
            return one->GetNode().IsActive() && one->SharesEdge(button) && isCounted(*one);
        }));
    };
    float at = button.PlaceAlong().alone;
    for (const auto& other : m_btnInUsed) {
        if (!other->GetNode().IsActive() || !other->SharesEdge(button) || !isBefore(*other, button)) continue;
        const float between =
            count([&](const StartWaveButton& one) { return isBefore(*other, one) && isBefore(one, button); });
        at = std::max(at, other->PlaceAlong().alone + (between + 1) * kRoom);
    }
    return std::min(at, end - kRoom * count([&](const StartWaveButton& one) { return isBefore(button, one); }));
}
