#pragma once
#include "engine/engine.h"
#include "ui/easing.h"

class Camera;

enum class CAMERA_STATE {
    FREE,  // waits for a touch
    MOVE,
    ZOOM,
    LOCK,  // moved by a script
    NONE   // the battle is hidden
};

// How the player looks at the battle: drags, pinches, turns the wheel, taps. Sizes are half the visible height in
// scene units.
class CameraController : public Component, public IUpdatable {
public:
    static inline Ref<CameraController> Instance;

    Ref<Camera> myCamera;  // on the same object
    CAMERA_STATE cameraState = CAMERA_STATE::FREE;
    bool onUITutorial = false;  // ignores all touches
    float maxTimeForTap = 1;
    FIELDS(Component, maxTimeForTap)

    Event<> OnCameraMove, OnCameraZoom;  // a drag or a pinch begins
    Event<Vec2> OnTap;                   // the pixel; before anything below it is selected

    void Setup(float minOrtho, float maxOrtho, float topBound, float bottomBound, float leftBound, float rightBound);
    void SetToDefaultPosition();
    void SetPosition(Vec2 place);
    std::array<float, 4> GetBound(float orthoSize) const;  // for its middle: left, right, top, bottom
    float OrthographicSize() const;                        // as large as the map allows

    void EventOnTap(Vec2 pixel) { OnTap.Raise(pixel); }
    void SelectPointTutorial(Vec2 pixel);  // a tap there, also on what stands there
    void SetCanZoomCamera(bool canZoom) { m_canZoom = canZoom; }
    bool CanZoomCamera() const { return m_canZoom; }
    void SetOnTutorialUI(bool isTutorial) { onUITutorial = isTutorial; }
    void SetActiveGamePlayGraphic(bool isActive);  // the battle's buttons

    void Shake(float duration, Vec2 strength);
    // Scripted, in real time: to a place and size, and back.
    void ZoomCamera(float orthoSize, Vec2 place, float duration, const Delegate<>& moveComplete = {});
    void RevertZoomCamera(float duration, const Delegate<>& moveComplete = {});

    void UpdateManually() override;

private:
    bool m_canZoom = true;
};
