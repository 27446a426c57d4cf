#include "start_wave_button.h"

#include "base/sound/sound_manager.h"
#include "battle/battle.h"
#include "battle/battle_news.h"
#include "battle/camera_controller.h"
#include "battle/conduct/orders.h"
#include "battle/enemies/wave_controller.h"
#include "in_sight.h"
#include "picture/camera.h"
#include "ui/button.h"
#include "ui/text.h"

REGISTER_COMPONENT(StartWaveButton)

void StartWaveButton::OnEnable() {
    m_gates = {m_id};
    UpdateManager::Instance().Register(*this);
    BattleNews::UIStateChanged.Add<&StartWaveButton::StepAside>(this);
    StepAside();
}

void StartWaveButton::OnDisable() {
    UpdateManager::Instance().Unregister(*this);
    BattleNews::UIStateChanged.Remove<&StartWaveButton::StepAside>(this);
}

// It stands where enemies come in: who aims there means them, also when the button has only just appeared.
void StartWaveButton::StepAside() {
    const BattleHud* hud = BattleHud::Instance;
    if (Button* button = myImage ? myImage->Get<Button>() : nullptr)
        button->SetEnabled(!hud || hud->MyUIState() != UI_STATE::TARGET);
}

void StartWaveButton::Init(const Vec3& place, int id) {
    m_target = place;
    m_id = id;
    m_gates = {id};
}

void StartWaveButton::StandAt(Vec2 place) {
    const Vec2 middle = Ui::Get().Size() * 0.5f, way = BattleView::Now().ToCanvas(m_target) - place;
    GetNode().SetLocalPosition({place.x - middle.x, middle.y - place.y});
    if (pointer) pointer->SetLocalAngle(std::atan2(-way.y, way.x) * 57.29578f);
}

Vec2 StartWaveButton::ScreenPosition() const { return Layout::FrameOf(GetNode()).Middle(); }

Vec2 StartWaveButton::ScenePosition() const { return CameraController::Instance->myCamera->ToScene(ScreenPosition()); }

void StartWaveButton::UpdateManually() {
    if (m_duration <= 0) return;
    m_time += World::Get().clock.delta;
    if (nextWaveTimer) nextWaveTimer->amount = std::min(m_time / m_duration, 1.0f);
    ShowRestless(m_duration - m_time);
    const WaveController* waves = Battle::Now().waveController;
    if (bonus && waves)
        if (Text* text = bonus->GetInChildren<Text>()) text->WritePlain("+" + std::to_string(waves->EarlyGold()));
    if (m_time >= m_duration) Hide();
}

// In its last seconds it shakes, more and more; a bell rings as they begin.
void StartWaveButton::ShowRestless(float left) {
    constexpr float kRestless = 3;
    if (left > kRestless || !myImage) return;
    const float haste = 1 - left / kRestless;
    if (left + World::Get().clock.delta > kRestless) SoundManager::PlaySound("battle/next_wave_bell");
    Node& face = myImage->GetNode();
    face.SetLocalAngle(std::sin(left * 34) * (3 + 9 * haste));
    const float size = 1 + 0.12f * haste * std::abs(std::sin(left * 9.4f));
    face.SetLocalScale({size, size, 1});
}

void StartWaveButton::Show(float duration) {
    m_duration = duration, m_time = 0;
    if (myImage) myImage->GetNode().SetLocalAngle(0), myImage->GetNode().SetLocalScale({1, 1, 1});
    if (nextWaveTimer) nextWaveTimer->amount = 0;
    if (bonus) bonus->SetActive(duration > 0);
    ShowSelected(false);
    if (Button* button = myImage ? myImage->Get<Button>() : nullptr) Ui::Get().input.DeafenBriefly(*button);
    m_enemyIcon = EnemyKind::NextAt(Battle::Now().plan, m_id);
    if (myIcon && size_t(m_enemyIcon) < sprites.size()) myIcon->sprite = sprites[size_t(m_enemyIcon)];
}

void StartWaveButton::Hide() {
    if (m_isSelected) BattleHud::Instance->CloseCurrentUI(true);  // else a skill with charges left would not open again
    if (GetNode().IsActive()) m_lastPlace = Layout::FrameOf(GetNode()), m_goneAt = World::Get().clock.realNow;
    GetNode().SetActive(false);
}

bool StartWaveButton::IsMeantLate(Vec2 pixel, double since) const {
    constexpr float kDisc = 112;
    return since < m_goneAt + Input::kGlance && m_lastPlace.Contains(pixel, kDisc);
}

void StartWaveButton::MergeGates(StartWaveButton& other) {
    m_gates.insert(m_gates.end(), other.m_gates.begin(), other.m_gates.end());
    other.Hide();
}

void StartWaveButton::OnPressed() {
    if (!m_isSelected) return BattleHud::Instance->TryOpenUI(*this);
    const int gold = Battle::Now().waveController->EarlyGold();
    const Vec2 place = ScenePosition();
    if (Orders::CallWave() != Orders::Answer::DONE) return;
    if (gold > 0) BattleNews::GoldEarned.Raise(gold, place);
}

void StartWaveButton::Open() {
    BattleNews::DeselectUnit.Raise(BattleHud::Instance->currentUnit);
    ShowSelected(true);
    WhenStartButtonPressed.Raise(this);
}

void StartWaveButton::Close() {
    const bool wasSelected = m_isSelected;
    ShowSelected(false);
    if (wasSelected) WhenStartButtonUnconfirmed.Raise(this);
}

void StartWaveButton::ShowSelected(bool isSelected) {
    m_isSelected = isSelected;
    if (myImage) myImage->sprite = isSelected ? "UI/btn_round_blue" : "UI/btn_round_red";
}
