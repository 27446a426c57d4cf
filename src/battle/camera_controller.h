#pragma once
#include "engine/engine.h"
#include "ui/touch.h"

class Camera;

enum class CAMERA_STATE {
    FREE,  // waits for a touch
    MOVE,
    ZOOM,
    LOCK  // moved by a script
};

// Moves the battle's camera by touch, mouse wheel and scripts, and reports taps. The map stays under the finger that
// drags it, a drag glides on, and the wheel zooms smoothly. A touch that has become a drag or a zoom is never reported
// as a tap. Sizes are half the visible height in scene units.
class CameraController : public Component, public IUpdatable {
public:
    static inline Ref<CameraController> Instance;

    Ref<Camera> myCamera;  // on the same object
    CAMERA_STATE cameraState = CAMERA_STATE::FREE;
    float maxTimeForTap = 1;  // seconds
    FIELDS(Component, maxTimeForTap)

    Event<> onCameraMove, onCameraZoom;  // at the start of a drag, at the start of a zoom
    Event<> onTouchWhileLocked;          // lets the player skip a scripted scene
    // Raised with the tapped pixel, before the tapped object handles the tap. Not raised if the tap hits an object that
    // consumes taps (see TapTarget).
    Event<Vec2> onTap;
    Event<> onTakenOver;    // a script moves the camera now, so open panels must close
    Event<bool> onCloseUp;  // true when ZoomTo begins, false when ZoomOut has shown the whole map again
    // A handler of onTap calls this when it has used the tap, so that the object under the finger ignores it.
    void ConsumeTap() { m_isTapConsumed = true; }
    bool isAiming = false;  // while true, a finger on the map chooses a place instead of moving the camera
    Event<Vec2> onAim;      // with the pixel under that finger, whenever it moves

    double TapStartTime() const { return m_tapStartTime; }  // when the last tap's finger came down, in real time

    // The sizes apply to a 16:9 screen. Other screens show more land around the map, but very wide ones cut off a
    // little of the map's top and bottom.
    void Setup(float minOrtho, float maxOrtho, float topBound, float bottomBound, float leftBound, float rightBound);
    void SetToDefaultPosition();
    void SetPosition(Vec2 place);
    float FarthestSize() const { return m_farthest; }  // zoomed out completely
    float CurrentSize() const;

    void SimulateTap(Vec2 pixel);
    void SetCanLookAround(bool canLook) { m_canLookAround = canLook; }

    void Shake(float duration, Vec2 strength);
    // Scripted moves, also during a TimeFreeze. ZoomTo locks the camera; ZoomOut shows the whole map and unlocks it.
    void ZoomTo(float orthoSize, Vec2 place, float duration, const Delegate<>& moveComplete = {});
    void ZoomOut(float duration, const Delegate<>& moveComplete = {});

    void UpdateManually() override;

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    struct Finger {
        int64_t id;
        Vec2 pixel;
    };
    struct ScriptedMove {
        Vec2 from, to;
        float fromSize = 0, toSize = 0;  // fractions of m_farthest, which changes with the window
        float time = 0, duration = 0;
        bool returnsControl = false;
        Delegate<> done;
    };
    void FitScreen();
    bool IsInputIgnored() const;
    void HandleTouch(const Touch& touch);
    void HandleWheel(Vec2 pixel, float steps);
    void StartGesture();  // starts a drag or zoom at the fingers' current positions
    void Drag();
    void Tap(Vec2 pixel, double startTime);
    void StartScriptedMove(const ScriptedMove& move);
    void UpdateScriptedMove();
    void Glide();
    void StopGliding();
    void SetSize(float size, Vec2 fixedPixel);
    Vec2 FingerCentre() const;
    float FingerDistance() const;

    float m_minOrtho = 4, m_maxOrtho = 5.76f;  // from Setup
    Vec2 m_screen;                             // size in pixels for which the two limits below were computed
    float m_closest = 4, m_farthest = 5.76f;   // limits of the size on this screen
    bool m_canLookAround = true;
    std::vector<Finger> m_fingers;
    bool m_isTap = false;  // the current touch may still become a tap
    bool m_isTapConsumed = false;
    double m_tapStartTime = 0;
    Vec2 m_lastFingerCentre;
    float m_startFingerDistance = 0, m_startSize = 0;  // when the gesture began
    Vec2 m_glideSpeed;                                 // pixels a second, after a drag
    Vec2 m_wheelPixel;
    float m_wheelTargetSize = 0;  // of a running wheel zoom; 0: none
    ScriptedMove m_scriptedMove;
};
