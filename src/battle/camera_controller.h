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

// How the player looks at the battle. What a finger has touched stays under it; a drag glides on, the wheel zooms
// softly, and a tap is told only when it was surely none of both. Sizes are half the visible height in scene units.
class CameraController : public Component, public IUpdatable {
public:
    static inline Ref<CameraController> Instance;

    Ref<Camera> myCamera;  // on the same object
    CAMERA_STATE cameraState = CAMERA_STATE::FREE;
    float maxTimeForTap = 1;  // seconds
    FIELDS(Component, maxTimeForTap)

    Event<> onCameraMove, onCameraZoom;  // a drag begins; a zoom begins
    Event<> onTouchWhileLocked;          // the player is in a hurry
    Event<Vec2> onTap;                   // the pixel; before anything there is selected
    Event<> onTakenOver;                 // by a script: what is open about the map closes
    // By a listener of onTap: it was meant for a place, not for who stands there.
    void ConsumeTap() { m_isTapConsumed = true; }
    bool isAiming = false;  // one finger on the map chooses a place, and moves nothing
    Event<Vec2> onAim;      // ... and is here

    double TapStartTime() const { return m_tapStartTime; }  // real time at which the finger of the last tap came down

    // The sizes are those of a 16:9 screen; others see more around the map, very wide ones a little less of it.
    void Setup(float minOrtho, float maxOrtho, float topBound, float bottomBound, float leftBound, float rightBound);
    void SetToDefaultPosition();
    void SetPosition(Vec2 place);
    float FarthestSize() const { return m_farthest; }  // the whole view
    float CurrentSize() const;

    void SimulateTap(Vec2 pixel);  // as if tapped there
    void SetCanLookAround(bool canLook) { m_canLookAround = canLook; }

    void Shake(float duration, Vec2 strength);
    // By a script, in real time: to a place and size; then out to the whole view, where the player takes over.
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
        float fromPart = 0, toPart = 0, time = 0, duration = 0;  // parts of the whole view: the window may change
        bool returnsControl = false;
        Delegate<> done;
    };
    void FitScreen();
    bool IsInputIgnored() const;
    void HandleTouch(const Touch& touch);
    void HandleWheel(Vec2 pixel, float steps);
    void StartGesture();  // what is under the fingers now stays there
    void Drag();
    void Tap(Vec2 pixel, double startTime);
    void StartScriptedMove(const ScriptedMove& move);
    void UpdateScriptedMove();
    void Glide();
    void StopGliding();
    void SetSize(float size, Vec2 fixedPixel);
    Vec2 FingerCentre() const;  // of all fingers
    float FingerDistance() const;

    float m_minOrtho = 4, m_maxOrtho = 5.76f;  // as set up
    Vec2 m_screen;                             // pixels for which the sizes below were worked out
    float m_closest = 4, m_farthest = 5.76f;   // on this screen
    bool m_canLookAround = true;
    std::vector<Finger> m_fingers;
    bool m_isTap = false;  // the touch may still become one
    bool m_isTapConsumed = false;
    double m_tapStartTime = 0;
    Vec2 m_lastFingerCentre;
    float m_startFingerDistance = 0, m_startSize = 0;  // how far apart two fingers were, at which size
    Vec2 m_glideSpeed;                                 // pixels a second, of a drag that was let go
    Vec2 m_wheelPixel;
    float m_wheelTargetSize = 0;  // on the way there; 0: none
    ScriptedMove m_scriptedMove;
};
