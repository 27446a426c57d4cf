#include "camera_controller.h"

#include "base/time_freeze.h"
#include "battle.h"
#include "picture/animator.h"
#include "picture/camera.h"
#include "picture/map_layout.h"
#include "tap_target.h"

REGISTER_COMPONENT(CameraController)

namespace {
constexpr float kGlideFriction = 6;     // per second
constexpr float kMinGlideSpeed = 20;    // pixels a second; gliding ends below it
constexpr float kWheelStep = 0.86f;     // factor on the size for each step of the wheel
constexpr float kWheelSmoothing = 14;   // per second
constexpr float kTapTolerance = 0.35f;  // scene units by which a tap may miss its target

// The fraction of the remaining distance to cover in this frame, for motions that slow down towards their end.
float SmoothingFactor(float rate) { return 1 - std::exp(-rate * World::Get().clock.realDelta); }
}  // namespace

void CameraController::OnCreate() {
    Instance = this;
    myCamera = Get<Camera>();
    Ui::Get().input.sceneTouched.Add<&CameraController::HandleTouch>(this);
    Ui::Get().input.sceneScrolled.Add<&CameraController::HandleWheel>(this);
}

void CameraController::OnEnable() { UpdateManager::Instance().Register(*this); }

void CameraController::OnDisable() {
    UpdateManager::Instance().Unregister(*this);
    m_fingers.clear();
}

void CameraController::Setup(float minOrtho, float maxOrtho, float topBound, float bottomBound, float leftBound,
                             float rightBound) {
    m_minOrtho = minOrtho;
    m_maxOrtho = maxOrtho;
    myCamera->limitFrom = {leftBound, bottomBound};
    myCamera->limitTo = {rightBound, topBound};
    FitScreen();
    m_canLookAround = true;
    SetToDefaultPosition();
}

void CameraController::FitScreen() {
    const Vec2 screen = Ui::Get().Pixels();
    m_screen = myCamera->screenSize = screen;
    const Vec2 map = myCamera->limitTo - myCamera->limitFrom;
    const float tallness = std::max(screen.y / screen.x * 16 / 9, 1.0f);  // compared with a 16:9 screen
    const float wholeMapSize = std::max(map.y, map.x * screen.y / screen.x) / 2;
    const Vec2 paintedHalfSize = map * 0.5f + MapLayout::kBorder;  // limits the view of very wide screens
    m_farthest =
        std::min({m_maxOrtho * tallness, wholeMapSize, paintedHalfSize.y, paintedHalfSize.x * screen.y / screen.x});
    m_closest = std::min(m_minOrtho * tallness, m_farthest);
}

float CameraController::CurrentSize() const {
    return myCamera->screenSize.y / (2 * myCamera->pixelsPerUnit * myCamera->Zoom());
}

void CameraController::SetSize(float size, Vec2 fixedPixel) {
    const auto zoomOf = [&](float halfHeight) {
        return myCamera->screenSize.y / (2 * myCamera->pixelsPerUnit * halfHeight);
    };
    myCamera->maxZoom = zoomOf(std::min(size, m_closest));  // scripts may zoom in further than players
    myCamera->minZoom = zoomOf(m_farthest);
    myCamera->SetZoom(zoomOf(size), fixedPixel);
}

void CameraController::SetToDefaultPosition() {
    onTakenOver.Raise();
    StopGliding();
    SetSize(m_farthest, myCamera->screenSize * 0.5f);
    myCamera->MoveTo({});
}

void CameraController::SetPosition(Vec2 place) { myCamera->MoveTo(place); }

// ---- Touches and the wheel

bool CameraController::IsInputIgnored() const { return !IsActive() || cameraState == CAMERA_STATE::LOCK; }

Vec2 CameraController::FingerCentre() const {
    Vec2 sum;
    for (const Finger& finger : m_fingers) sum = sum + finger.pixel;
    return sum * (1 / float(m_fingers.size()));
}

float CameraController::FingerDistance() const {
    return m_fingers.size() < 2 ? 0 : std::max((m_fingers[1].pixel - m_fingers[0].pixel).Length(), 1.0f);
}

void CameraController::StartGesture() {
    StopGliding();
    if (m_fingers.empty()) return;
    m_lastFingerCentre = FingerCentre();
    m_startFingerDistance = FingerDistance();
    m_startSize = CurrentSize();
}

void CameraController::HandleTouch(const Touch& touch) {
    const auto finger = std::ranges::find(m_fingers, touch.finger, &Finger::id);
    if (touch.phase == Touch::BEGAN) {
        if (cameraState == CAMERA_STATE::LOCK) onTouchWhileLocked.Raise();
        if (IsInputIgnored() || m_fingers.size() >= 2) return;
        m_fingers.push_back({touch.finger, touch.at});
        m_isTap = m_fingers.size() == 1;
        if (m_isTap && isAiming) onAim.Raise(touch.at);
        StartGesture();
        if (m_isTap || !m_canLookAround) return;
        cameraState = CAMERA_STATE::ZOOM;
        onCameraZoom.Raise();
    } else if (finger == m_fingers.end()) {
        return;
    } else if (touch.phase == Touch::MOVED) {
        finger->pixel = touch.at;
        if (m_isTap && isAiming) return onAim.Raise(touch.at);
        if (!touch.isDrag) return;
        m_isTap = false;
        if (cameraState != CAMERA_STATE::FREE || !m_canLookAround) return;
        StartGesture();  // measure the drag from here, or the map would jump
        cameraState = CAMERA_STATE::MOVE;
        onCameraMove.Raise();
    } else {
        const bool isTap = m_isTap && touch.phase == Touch::ENDED &&
                           (isAiming || World::Get().clock.realNow - touch.startTime <= double(maxTimeForTap));
        const Vec2 speed = m_glideSpeed;
        m_fingers.erase(finger);
        m_isTap = false;
        StartGesture();
        if (IsInputIgnored()) return;
        if (m_fingers.empty()) m_glideSpeed = speed;
        cameraState = m_fingers.empty() || !m_canLookAround ? CAMERA_STATE::FREE : CAMERA_STATE::MOVE;
        if (isTap) Tap(touch.at, touch.startTime);
    }
}

void CameraController::HandleWheel(Vec2 pixel, float steps) {
    if (IsInputIgnored() || !m_canLookAround || !m_fingers.empty()) return;
    if (m_wheelTargetSize == 0) onCameraZoom.Raise();
    m_glideSpeed = {};
    m_wheelPixel = pixel;
    m_wheelTargetSize =
        std::clamp((m_wheelTargetSize > 0 ? m_wheelTargetSize : CurrentSize()) * std::pow(kWheelStep, steps), m_closest,
                   m_farthest);
}

// ---- Each frame

void CameraController::UpdateManually() {
    if (m_screen != Ui::Get().Pixels()) {  // the window has changed: keep the visible part of the map
        myCamera->screenSize = m_screen;   // the old size, for which CurrentSize and m_farthest are valid
        const float fraction = CurrentSize() / m_farthest;
        FitScreen();
        SetSize(fraction * m_farthest, myCamera->screenSize * 0.5f);
    }
    if (m_scriptedMove.duration > 0) return UpdateScriptedMove();
    if (IsInputIgnored()) {
        m_fingers.clear();
        StopGliding();
    } else if (!m_fingers.empty()) {
        Drag();
    } else {
        Glide();
    }
}

void CameraController::StopGliding() {
    m_glideSpeed = {};
    m_wheelTargetSize = 0;
}

void CameraController::Drag() {
    const Vec2 centre = FingerCentre(), movement = centre - m_lastFingerCentre;
    m_lastFingerCentre = centre;
    if (cameraState != CAMERA_STATE::MOVE && cameraState != CAMERA_STATE::ZOOM) return;
    const float scale = myCamera->pixelsPerUnit * myCamera->Zoom();
    myCamera->MoveTo(Vec2(GetNode().Position()) - Vec2{movement.x, -movement.y} * (1 / scale));
    if (cameraState == CAMERA_STATE::ZOOM && m_startFingerDistance > 0)
        SetSize(std::clamp(m_startSize * m_startFingerDistance / FingerDistance(), m_closest, m_farthest), centre);
    const float delta = std::max(World::Get().clock.realDelta, 1e-3f);
    m_glideSpeed = m_glideSpeed + (movement * (1 / delta) - m_glideSpeed) * SmoothingFactor(25);
}

void CameraController::Glide() {
    if (m_wheelTargetSize > 0) {
        const float size = CurrentSize(), remaining = m_wheelTargetSize - size;
        const bool hasArrived = std::abs(remaining) < 0.002f * size;
        SetSize(hasArrived ? m_wheelTargetSize : size + remaining * SmoothingFactor(kWheelSmoothing), m_wheelPixel);
        if (hasArrived) m_wheelTargetSize = 0;
    }
    if (m_glideSpeed == Vec2{}) return;
    const float scale = myCamera->pixelsPerUnit * myCamera->Zoom();
    const Vec2 movement = m_glideSpeed * World::Get().clock.realDelta;
    myCamera->MoveTo(Vec2(GetNode().Position()) - Vec2{movement.x, -movement.y} * (1 / scale));
    m_glideSpeed = m_glideSpeed * (1 - SmoothingFactor(kGlideFriction));
    if (m_glideSpeed.Length() < kMinGlideSpeed) m_glideSpeed = {};
}

// ---- Taps

void CameraController::SimulateTap(Vec2 pixel) { Tap(pixel, World::Get().clock.realNow); }

namespace {
// A target under the finger. Where several overlap, the player sees the highest layer, and there the lowest target.
struct TappedTarget {
    TapTarget* target = nullptr;
    Layer layer = Layer::GROUND;
    float y = 0;
    void ReplaceIfBehind(const TappedTarget& other) {
        if (!target || other.layer > layer || (other.layer == layer && other.y < y)) *this = other;
    }
};

TapTarget* TargetOf(const Component& part) {
    TapTarget* target = part.Get<TapTarget>();
    return target && target->CanBeTapped() ? target : nullptr;
}

// The target in front among those whose pictures are under the tap.
TappedTarget FindTargetByPicture(const Camera& camera, Vec2 tap) {
    constexpr float kWidthFraction = 0.7f, kHeightFraction = 0.85f;  // of the picture; the rest is mostly air
    TappedTarget front;
    for (Drawable* picture : Drawable::All()) {
        const auto* figure = dynamic_cast<const Animator*>(picture);
        if (!figure || figure->opacity <= 0 || !figure->IsActive()) continue;
        const Node* owner = &figure->GetNode();
        while (owner && !owner->Get<TapTarget>()) owner = owner->Parent();
        TapTarget* target = owner ? owner->Get<TapTarget>() : nullptr;
        if (!target || !target->CanBeTapped() || !target->IsShownBy(*figure)) continue;
        const Drawable::Box box = figure->RestBounds();
        const Vec2 feet = figure->GetNode().Position(), drawOffset = camera.DrawOffsetOf(*figure),
                   place = tap - drawOffset;
        const float halfWidth = std::min(feet.x - box.from.x, box.to.x - feet.x) * kWidthFraction;
        const bool isHit = std::abs(place.x - feet.x) <= halfWidth && place.y >= feet.y &&
                           place.y <= feet.y + (box.to.y - feet.y) * kHeightFraction;
        if (isHit) front.ReplaceIfBehind({target, figure->layer, owner->Position().y + drawOffset.y});
    }
    return front;
}
}  // namespace

void CameraController::Tap(Vec2 pixel, double startTime) {
    if (Battle::Current().IsDecided()) return;  // what it opened would stay visible behind the result
    m_isTapConsumed = false;
    m_tapStartTime = startTime;
    uint32_t bodyLayers = 0;
    for (int layer = 0; layer < 32; ++layer)
        if (!Physics::DetectedLayers(layer)) bodyLayers |= 1u << layer;
    const Vec2 place = myCamera->ToScene(pixel);

    // Fingers are imprecise: without a target exactly under the tap, take the nearest one.
    TappedTarget tapped = FindTargetByPicture(*myCamera, place);
    TapTarget* nearest = nullptr;
    float nearestDistance = kTapTolerance;
    for (Collider* collider :
         World::Get().physics.CollidersInCircle(place, kTapTolerance + TapTarget::kMaxDrawOffset, bodyLayers)) {
        TapTarget* target = TargetOf(*collider);
        if (!target) continue;
        const auto* figure = collider->GetNode().GetInChildren<Animator>();
        const Vec2 drawOffset = figure ? figure->drawOffset : Vec2();
        const float distance = collider->Distance(place - drawOffset);
        const Layer layer = figure ? figure->layer : Layer::UNITS;
        if (distance <= 0) tapped.ReplaceIfBehind({target, layer, collider->GetNode().Position().y + drawOffset.y});
        if (distance < nearestDistance) {
            nearest = target;
            nearestDistance = distance;
        }
    }
    const Ref<Component> hit = dynamic_cast<Component*>(tapped.target ? tapped.target : nearest);
    // While the player aims, a tap on a flower is meant for the enemies beside it.
    const bool consumesTap = tapped.target && tapped.target->ConsumesTap() && !isAiming;
    if (!consumesTap) onTap.Raise(pixel);
    if (hit && !m_isTapConsumed)
        if (TapTarget* target = TargetOf(*hit)) target->HandleTap();
}

// ---- Scripted moves

void CameraController::Shake(float duration, Vec2 strength) { myCamera->Shake(strength, duration); }

void CameraController::ZoomTo(float orthoSize, Vec2 place, float duration, const Delegate<>& moveComplete) {
    onTakenOver.Raise();
    onCloseUp.Raise(true);
    cameraState = CAMERA_STATE::LOCK;
    StartScriptedMove({.from = GetNode().Position(),
                       .to = place,
                       .fromSize = CurrentSize() / m_farthest,
                       .toSize = orthoSize / m_farthest,
                       .duration = std::max(duration, 0.01f),
                       .done = moveComplete});
}

void CameraController::ZoomOut(float duration, const Delegate<>& moveComplete) {
    const Vec2 here = GetNode().Position();
    StartScriptedMove({.from = here,
                       .to = here,
                       .fromSize = CurrentSize() / m_farthest,
                       .toSize = 1,
                       .duration = std::max(duration, 0.01f),
                       .returnsControl = true,
                       .done = moveComplete});
}

// Replaces a running move and calls its callback.
void CameraController::StartScriptedMove(const ScriptedMove& move) {
    const ScriptedMove replaced = std::exchange(m_scriptedMove, move);
    replaced.done();
}

void CameraController::UpdateScriptedMove() {
    m_scriptedMove.time += TimeFreeze::DeltaTime();
    const float progress = Ease(Easing::IN_OUT_SINE, std::min(m_scriptedMove.time / m_scriptedMove.duration, 1.0f));
    SetSize((m_scriptedMove.fromSize + (m_scriptedMove.toSize - m_scriptedMove.fromSize) * progress) * m_farthest,
            myCamera->screenSize * 0.5f);
    myCamera->MoveTo(m_scriptedMove.from + (m_scriptedMove.to - m_scriptedMove.from) * progress);
    if (m_scriptedMove.time < m_scriptedMove.duration) return;
    const ScriptedMove move = std::exchange(m_scriptedMove, {});
    if (move.returnsControl) {
        cameraState = CAMERA_STATE::FREE;
        onCloseUp.Raise(false);
    }
    move.done();
}
