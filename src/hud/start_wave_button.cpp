#include "start_wave_button.h"

#include "base/sound/sound_manager.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/camera_controller.h"
#include "battle/enemies/wave_controller.h"
#include "battle/rules/orders.h"
#include "hud_obstacles.h"
#include "picture/camera.h"
#include "ui/button.h"
#include "ui/text.h"

REGISTER_COMPONENT(StartWaveButton)

void StartWaveButton::OnEnable() {
    m_gates = {m_id};
    UpdateManager::Instance().Register(*this);
}

void StartWaveButton::OnDisable() { UpdateManager::Instance().Unregister(*this); }

// The button stands where enemies appear. While the player aims a skill or an item, taps there are meant for the
// enemies. A selected hero does not count: a tap on the button must not send the hero to the gate.
void StartWaveButton::UpdateTouchable() {
    const CameraController* camera = CameraController::Instance;
    if (Button* button = myImage ? myImage->Get<Button>() : nullptr) button->SetEnabled(!camera || !camera->isAiming);
}

void StartWaveButton::Init(const Vec3& place, int id) {
    m_target = place;
    m_id = id;
    m_gates = {id};
}

void StartWaveButton::MoveTo(Vec2 place) {
    const Vec2 middle = Ui::Get().Size() * 0.5f, direction = BattleView::Current().ToCanvas(m_target) - place;
    GetNode().SetLocalPosition({place.x - middle.x, middle.y - place.y});
    if (pointer) pointer->SetLocalAngle(std::atan2(-direction.y, direction.x) * 57.29578f);
}

Vec2 StartWaveButton::ScreenPosition() const { return Layout::FrameOf(GetNode()).Middle(); }

Vec2 StartWaveButton::ScenePosition() const { return CameraController::Instance->myCamera->ToScene(ScreenPosition()); }

void StartWaveButton::UpdateManually() {
    UpdateTouchable();
    if (m_duration <= 0) return;
    m_time += World::Get().clock.delta;
    if (nextWaveTimer) nextWaveTimer->fillAmount = std::min(m_time / m_duration, 1.0f);
    Shake(m_duration - m_time);
    ShowBonus();
    if (m_time >= m_duration) Hide();
}

void StartWaveButton::ShowBonus() {
    const WaveController* waves = Battle::Current().waveController;
    if (bonus && waves)
        if (Text* text = bonus->GetInChildren<Text>()) text->SetPlainText("+" + std::to_string(waves->EarlyCallGold()));
}

// In the last seconds, the button shakes more and more. A bell rings at the beginning.
void StartWaveButton::Shake(float secondsLeft) {
    constexpr float kShakeSeconds = 3;
    if (secondsLeft > kShakeSeconds || !myImage) return;
    const float intensity = 1 - secondsLeft / kShakeSeconds;
    if (secondsLeft + World::Get().clock.delta > kShakeSeconds) SoundManager::PlaySound("battle/next_wave_bell");
    Node& face = myImage->GetNode();
    face.SetLocalAngle(std::sin(secondsLeft * 34) * (3 + 9 * intensity));
    const float size = 1 + 0.12f * intensity * std::abs(std::sin(secondsLeft * 9.4f));
    face.SetLocalScale({size, size, 1});
}

void StartWaveButton::Show(float duration) {
    m_duration = duration;
    m_time = 0;
    if (myImage) {
        myImage->GetNode().SetLocalAngle(0);
        myImage->GetNode().SetLocalScale({1, 1, 1});
    }
    if (nextWaveTimer) nextWaveTimer->fillAmount = 0;
    if (bonus) bonus->SetActive(duration > 0);
    ShowBonus();
    ShowSelected(false);
    if (Button* button = myImage ? myImage->Get<Button>() : nullptr) Ui::Get().input.IgnoreBriefly(*button);
    m_enemyDanger = EnemyKind::NextDanger(Battle::Current().plan, m_id);
    if (myIcon && size_t(m_enemyDanger) < sprites.size()) myIcon->sprite = sprites[size_t(m_enemyDanger)];
}

void StartWaveButton::Hide() {
    // Reset the UI state, or SkillButton would not reselect a skill that has charges left.
    if (m_isSelected) BattleHud::Instance->ClosePanel(true);
    if (GetNode().IsActive()) {
        m_lastFrame = Layout::FrameOf(GetNode());
        m_hiddenAt = World::Get().clock.realNow;
    }
    GetNode().SetActive(false);
}

bool StartWaveButton::IsLateTap(Vec2 pixel, double tapStart) const {
    constexpr float kTouchSize = 112;
    return tapStart < m_hiddenAt + Input::kIgnoreSeconds && m_lastFrame.Contains(pixel, kTouchSize);
}

void StartWaveButton::MergeGates(StartWaveButton& other) {
    m_gates.insert(m_gates.end(), other.m_gates.begin(), other.m_gates.end());
    other.Hide();
}

void StartWaveButton::OnPressed() {
    if (!m_isSelected) return BattleHud::Instance->OpenPanel(*this);
    const int gold = Battle::Current().waveController->EarlyCallGold();
    const Vec2 place = ScenePosition();
    if (Orders::CallWave() != Orders::Result::DONE) return;
    if (gold > 0) BattleEvents::GoldEarned.Raise(gold, place);
}

void StartWaveButton::Open() {
    BattleEvents::DeselectUnit.Raise(BattleHud::Instance->currentUnit);
    ShowSelected(true);
    Opened.Raise(this);
}

void StartWaveButton::Close() {
    const bool wasSelected = m_isSelected;
    ShowSelected(false);
    if (wasSelected) Closed.Raise(this);
}

void StartWaveButton::ShowSelected(bool isSelected) {
    m_isSelected = isSelected;
    if (myImage) myImage->sprite = isSelected ? "UI/btn_round_blue" : "UI/btn_round_red";
}
