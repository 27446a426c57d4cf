#include "picture/camera.h"
#include "app/program.h"
#include "battle/camera_controller.h"
#include "battle/ground_position.h"
#include "battle/tower_slot.h"
#include "picture/headless.h"

#include <SDL.h>
#include <gtest/gtest.h>

namespace {

struct TapCounter : Component, TapTarget {
    static inline int taps = 0;
    void HandleTap() override { ++taps; }
    bool ConsumesTap() const override { return true; }
};

struct BattleCamera : testing::Test {
    Program program{MakeHeadlessRenderer(1280, 720), CONTENT};
    CameraController& controller = []() -> CameraController& {
        Node& node = Node::Make("camera");
        node.Add<Camera>();
        return node.Add<CameraController>();
    }();
    Camera& camera = *controller.myCamera;
    int taps = 0, moves = 0;
    struct CameraListener : Tracked {
        BattleCamera* test;
        void OnTap(Vec2) { ++test->taps; }
        void OnMove() { ++test->moves; }
    } listener;

    BattleCamera() {
        listener.test = this;
        controller.Setup(3, 5.75f, 5.75f, -5.75f, -10.25f, 10.25f);
        controller.onTap.Add<&CameraListener::OnTap>(&listener);
        controller.onCameraMove.Add<&CameraListener::OnMove>(&listener);
        RunFrames(2);
    }
    void RunFrames(int count) {
        for (int i = 0; i < count; ++i) {
            UpdateManager::Instance().Update();
            program.RunFrame(1 / 60.0f);
        }
    }
    void SendTouch(uint32_t type, int id, Vec2 at) {
        SDL_Event event{};
        event.type = type;
        event.tfinger.fingerId = id;
        event.tfinger.x = at.x / 1280, event.tfinger.y = at.y / 720;
        program.ui.input.Handle(event);
    }
    void SendWheel(float steps) {
        SDL_Event event{};
        event.type = SDL_MOUSEWHEEL;
        event.wheel.preciseY = steps;
        program.ui.input.Handle(event);
    }
};

}  // namespace

TEST_F(BattleCamera, ShowsTheWholeMapAtAnyWindowShape) {
    for (const Vec2 screen : {Vec2{960, 720}, Vec2{1680, 720}, Vec2{1280, 720}}) {
        controller.ZoomOut(0.03f);  // as after a boss's speech
        program.ui.Resize(int(screen.x), int(screen.y));
        RunFrames(3);
        const Vec2 from = camera.ToScreen({-10, 5.6f}), to = camera.ToScreen({10, -5.6f});
        EXPECT_TRUE(from.x >= 0 && from.y >= 0 && to.x <= screen.x && to.y <= screen.y) << screen.x;
    }
}

TEST_F(BattleCamera, DraggingKeepsThePlaceUnderTheFingerAndIsNoTap) {
    SendWheel(8);
    RunFrames(60);
    EXPECT_NEAR(controller.CurrentSize(), 3, 0.01f);

    controller.SetPosition({});
    SendTouch(SDL_FINGERDOWN, 1, {640, 360});
    SendTouch(SDL_FINGERMOTION, 1, {660, 360});
    RunFrames(1);
    const Vec2 held = camera.ToScene({660, 360});
    for (float x = 680; x <= 800; x += 20) SendTouch(SDL_FINGERMOTION, 1, {x, 360}), RunFrames(1);
    const Vec2 now = camera.ToScene({800, 360});
    EXPECT_NEAR(now.x, held.x, 0.02f);
    EXPECT_NEAR(now.y, held.y, 0.02f);
    const float atRelease = camera.GetNode().Position().x;
    SendTouch(SDL_FINGERUP, 1, {800, 360});
    RunFrames(90);
    EXPECT_LT(camera.GetNode().Position().x, atRelease - 0.2f);  // the camera glides on
    EXPECT_EQ(controller.cameraState, CAMERA_STATE::FREE);
    EXPECT_EQ(moves, 1);
    EXPECT_EQ(taps, 0);
}

TEST_F(BattleCamera, OnlyAShortStillTouchOfOneFingerIsATap) {
    struct Case {
        int frames;
        float distance;
        bool second;
        int taps;
    };
    for (const Case& c : {Case{5, 4, false, 1}, {70, 0, false, 0}, {5, 40, false, 0}, {5, 0, true, 0}}) {
        taps = 0;
        SendTouch(SDL_FINGERDOWN, 1, {500, 300});
        if (c.second) SendTouch(SDL_FINGERDOWN, 2, {700, 300}), SendTouch(SDL_FINGERUP, 2, {700, 300});
        SendTouch(SDL_FINGERMOTION, 1, {500 + c.distance, 300});
        RunFrames(c.frames);
        SendTouch(SDL_FINGERUP, 1, {500 + c.distance, 300});
        RunFrames(60);
        EXPECT_EQ(taps, c.taps) << c.frames << " frames, " << c.distance << " pixels";
    }
}

TEST_F(BattleCamera, APinchZoomsRoundItsMiddleAndNeverShowsTheEdge) {
    SendTouch(SDL_FINGERDOWN, 1, {700, 300});
    SendTouch(SDL_FINGERDOWN, 2, {800, 300});
    RunFrames(1);
    const Vec2 middle = camera.ToScene({750, 300});
    for (float distance = 0; distance <= 30; distance += 5) {
        SendTouch(SDL_FINGERMOTION, 1, {700 - distance, 300});
        SendTouch(SDL_FINGERMOTION, 2, {800 + distance, 300});
        RunFrames(1);
    }
    EXPECT_NEAR(controller.CurrentSize(), 5.75f / 1.6f, 0.05f);
    EXPECT_NEAR(camera.ToScene({750, 300}).x, middle.x, 0.03f);
    EXPECT_NEAR(camera.ToScene({750, 300}).y, middle.y, 0.03f);
    SendTouch(SDL_FINGERMOTION, 1, {749, 300});
    SendTouch(SDL_FINGERMOTION, 2, {751, 300});
    RunFrames(2);
    const Drawable::Box seen = camera.VisibleArea();
    EXPECT_GE(seen.from.x, -10.27f);
    EXPECT_LE(seen.to.x, 10.27f);
    EXPECT_GE(seen.from.y, -5.77f);
    EXPECT_LE(seen.to.y, 5.77f);
}

TEST_F(BattleCamera, TapsSelectObjectsThereOrJustBeside) {
    Node& tower = Node::Make("tower");
    tower.Add<Collider>().SetRadius(0.5f);
    tower.Add<TapCounter>();
    RunFrames(1);
    struct Case {
        float x;
        int targetTaps, mapTaps;  // a tap beside the tower reaches the map, too: a hero may be sent there
    };
    for (const auto& [x, targetTaps, mapTaps] : {Case{0, 1, 0}, {0.7f, 1, 1}, {1.2f, 0, 1}}) {
        TapCounter::taps = taps = 0;
        const Vec2 pixel = camera.ToScreen({x, 0});
        SendTouch(SDL_FINGERDOWN, 1, pixel), RunFrames(2), SendTouch(SDL_FINGERUP, 1, pixel);
        EXPECT_EQ(TapCounter::taps, targetTaps) << x;
        EXPECT_EQ(taps, mapTaps) << x;
    }
}

TEST_F(BattleCamera, TapsReachASlotInFrontOfAUnitButNotBehindOne) {
    Node& slot = Node::Make("slot");
    slot.Add<Collider>().SetRadius(0.5f);
    slot.Add<TowerSlot>();
    struct SlotListener : Tracked {
        int taps = 0;
        void OnPressed(TowerSlot*) { ++taps; }
    } listener;
    TowerSlot::Pressed.Add<&SlotListener::OnPressed>(&listener);
    Node& unit = Node::Make("unit");
    unit.Add<Collider>().SetRadius(0.3f);
    unit.Add<TapCounter>();
    for (const float y : {0.6f, -0.6f}) {
        TapCounter::taps = listener.taps = 0;
        unit.SetPosition(GroundPosition({0, y}));
        RunFrames(1);
        controller.SimulateTap(camera.ToScreen({0, y * 0.7f}));  // where the two overlap
        EXPECT_EQ(listener.taps, y > 0);
        EXPECT_EQ(TapCounter::taps, y < 0);
    }
}
