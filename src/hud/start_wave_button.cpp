#include "start_wave_button.h"

#include "base/sound/sound_manager.h"
#include "battle/battle.h"
#include "battle/battle_news.h"
#include "battle/camera_controller.h"
#include "battle/conduct/orders.h"
#include "battle/enemies/wave_controller.h"
#include "battle/map_controller.h"
#include "battle/tower_point_controller.h"
#include "challenge_rule_scene.h"
#include "picture/camera.h"
#include "ui/button.h"
#include "ui/text.h"
#include "wave_buttons.h"

REGISTER_COMPONENT(StartWaveButton)

namespace {

// Where it may slide along an edge, in canvas units from the lower left: clear of the other buttons.
struct Span {
    float from, to;
};
constexpr Span kRight{190, 540}, kLeft{200, 560}, kBottom{700, 760};
constexpr Span kTop{-396, 456};  // from the middle, as the map: further out are places for towers
constexpr float kEdge = 84;
constexpr float kBossBar = 74;
constexpr float kRules = 224;  // from the upper edge: below the button for the rules of a challenge

// What always stands at the upper edge, from a corner on: a wave's button makes way downwards.
struct Fixed {
    float width, height;
};
constexpr Fixed kCounters{560, 74}, kRoundButtons{264, 106};

// By how much, for one that is so far from the corner: the nearer it comes, the more, so that it never jumps.
float MakeWay(float fromCorner, const Fixed& fixed) {
    constexpr float kSlope = 30;
    return fixed.height * std::clamp((fixed.width - fromCorner) / kSlope, 0.0f, 1.0f);
}

}  // namespace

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
    const Camera& camera = *CameraController::Instance->myCamera;
    if (place.y > camera.limitFrom.y && place.y < camera.limitTo.y)
        m_location = place.x > 0 ? LOCATION::RIGHT : LOCATION::LEFT;
    else m_location = place.y > 0 ? LOCATION::TOP : LOCATION::BOTTOM;
    UpdatePosition();
    if (m_location == LOCATION::LEFT || m_location == LOCATION::RIGHT) m_aside = FindGap();
}

// By how much it stands above its gate, or below, to hide as little of the towers as it can; in units of the scene.
float StartWaveButton::FindGap() const {
    constexpr float kFarthest = 1.1f, kStep = 0.1f, kLittle = 0.2f, kCanvasRadius = 56;
    constexpr Vec2 kFoot{-0.65f, -0.45f}, kRoof{0.65f, 1.2f};  // of a tower, from its place
    const Vec2 here = ScenePosition(), middle = ScreenPosition();
    const float radius =
        (CameraController::Instance->myCamera->ToScene(middle + Vec2{kCanvasRadius * Ui::Get().Scale(), 0}) - here).x;
    const auto hidden = [&](float aside) {
        float most = kLittle;
        for (const TowerPointController* slot : Battle::Now().map->Slots()) {
            const Vec2 at = Vec2{here.x, here.y + aside} - Vec2(slot->GetNode().Position());
            const Vec2 nearest{std::clamp(at.x, kFoot.x, kRoof.x), std::clamp(at.y, kFoot.y, kRoof.y)};
            most = std::max(most, radius - (at - nearest).Length());
        }
        return most;
    };
    float best = 0;
    for (float step = kStep; step <= kFarthest; step += kStep)
        for (const float aside : {step, -step})
            if (hidden(aside) < hidden(best)) best = aside;
    return best;
}

// As far along its edge as the gate is.
void StartWaveButton::UpdatePosition() {
    const Ui& ui = Ui::Get();
    const Vec2 size = ui.Size();
    const auto onCanvas = [&](Vec2 scene) {
        const Vec2 pixel = CameraController::Instance->myCamera->ToScreen(scene);
        return Vec2{pixel.x / ui.Scale(), size.y - pixel.y / ui.Scale()};
    };
    const Vec2 gate = onCanvas(m_target), gap = onCanvas(Vec2(m_target) + Vec2{0, m_aside});
    const Borders& safe = ui.Safe();
    const auto along = [this](float at, Span range, float stretch) {
        m_along = {at, std::clamp(at, range.from * stretch, range.to * stretch)};
        const WaveButtons* all = WaveButtons::Instance;
        return all ? all->MakeRoom(*this, range.to * stretch) : m_along.alone;
    };
    Vec2 place;
    switch (m_location) {
        case LOCATION::LEFT: {
            const float stretch = size.y / 720, top = ChallengeButton::IsShown() ? size.y - safe.top - kRules : size.y;
            const Span left{kLeft.from * stretch, std::min(kLeft.to * stretch, top)};
            place = {safe.left + kEdge, along(gap.y, left, 1)};
            break;
        }
        case LOCATION::RIGHT:
            place = {size.x - safe.right - kEdge, along(gap.y, kRight, size.y / 720)};
            break;
        case LOCATION::TOP: {
            const float middle = size.x / 2, x = along(gate.x, {middle + kTop.from, middle + kTop.to}, 1);
            const float lowered = std::max(
                {m_lowered, MakeWay(x - safe.left, kCounters), MakeWay(size.x - safe.right - x, kRoundButtons)});
            place = {x, size.y - safe.top - kEdge - lowered};
            break;
        }
        case LOCATION::BOTTOM:
            place = {along(gate.x, kBottom, size.x / 1280), safe.bottom + kEdge};
            break;
    }
    GetNode().SetLocalPosition(place - size * 0.5f);
    const Vec2 way = gate - place;
    if (pointer) pointer->SetLocalAngle(std::atan2(way.y, way.x) * 57.29578f);
}

Vec2 StartWaveButton::ScreenPosition() const { return Layout::FrameOf(GetNode()).Middle(); }

Vec2 StartWaveButton::ScenePosition() const { return CameraController::Instance->myCamera->ToScene(ScreenPosition()); }

void StartWaveButton::UpdateManually() {
    const WaveButtons* all = WaveButtons::Instance;
    const float lowered = all && all->IsBossShown() ? kBossBar : 0;
    m_lowered += (lowered - m_lowered) * std::min(World::Get().clock.realDelta * 10, 1.0f);
    UpdatePosition();
    if (m_duration <= 0) return;
    m_time += World::Get().clock.delta;
    if (nextWaveTimer) nextWaveTimer->amount = std::min(m_time / m_duration, 1.0f);
    ShowRestless(m_duration - m_time);
    const WaveController* waves = Battle::Now().waveController;
    if (bonus && waves)
        if (Text* text = bonus->GetInChildren<Text>()) text->WritePlain("+" + std::to_string(waves->EarlyGold()));
    if (m_time >= m_duration) Hide();
}

// In its last seconds it shakes, more and more, and a bell counts them.
void StartWaveButton::ShowRestless(float left) {
    constexpr float kRestless = 3;
    if (left > kRestless || !myImage) return;
    const float before = left + World::Get().clock.delta, haste = 1 - left / kRestless;
    if (std::ceil(before) > std::ceil(left)) SoundManager::PlaySound("battle/next_wave_bell");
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
    m_enemyIcon = EnemyKind::NextAt(Battle::Now().plan, m_id);
    if (myIcon && size_t(m_enemyIcon) < sprites.size()) myIcon->sprite = sprites[size_t(m_enemyIcon)];
    UpdatePosition();
}

void StartWaveButton::Hide() {
    Close();
    if (GetNode().IsActive()) m_lastPlace = Layout::FrameOf(GetNode()), m_goneAt = World::Get().clock.realNow;
    GetNode().SetActive(false);
}

bool StartWaveButton::IsMeantLate(Vec2 pixel, double since) const {
    constexpr float kDisc = 112;
    return since < m_goneAt + double(lateTap) && m_lastPlace.Contains(pixel, kDisc);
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
    CameraController::Instance->cameraState = CAMERA_STATE::FREE;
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
