// Measures what the interface costs the game. Everything is clipped away, so that drawing pixels does not count: on a
// player's machine the graphics chip does it.
#include "../tests/ui/headless_game.h"
#include "../tests/ui/scenes.h"
#include "ui/tween_clips.h"

#include <algorithm>
#include <chrono>
#include <cstdio>

namespace {

template<class F>
double MeasureMicroseconds(const F& run) {
    const auto start = std::chrono::steady_clock::now();
    run();
    return std::chrono::duration<double, std::micro>(std::chrono::steady_clock::now() - start).count();
}

struct Timings {
    std::vector<double> microseconds;
    void Print(const char* what) {
        std::ranges::sort(microseconds);
        std::printf("%-52s %9.1f %9.1f\n", what, microseconds[microseconds.size() / 2], microseconds.back());
    }
};

struct Bench {
    HeadlessGame stage{1280, 720};

    double MeasureFrame() {
        return MeasureMicroseconds([&] { stage.RunFrame(1 / 60.0f); });
    }
    void MeasureFrames(const char* what, int count) {
        Timings times;
        for (int i = 0; i < count; ++i) times.microseconds.push_back(MeasureFrame());
        times.Print(what);
    }
};

}  // namespace

int main() {
    Bench bench;
    HeadlessGame& stage = bench.stage;
    stage.painter.PushClip({}, {});
    std::printf("%-52s %9s %9s\n", "microseconds", "median", "worst");
    bench.MeasureFrames("nothing on the screen", 100);
    stage.OpenScreen("BattleHudScene");
    bench.MeasureFrame();
    bench.MeasureFrames("a frame of the battle's screen", 300);

    // Remove the fade-in: a fading screen is first painted into a texture, and the time for its pixels would count.
    stage.world.templates.Get("PausePopupScene")->Get<TweenClips>()->playOnEnable.clear();
    Timings first, make, show;
    for (int i = 0; i < 50; ++i) {
        Node* popup = nullptr;
        const double made = MeasureMicroseconds([&] { popup = &stage.OpenScreen("PausePopupScene"); });
        const double shown = bench.MeasureFrame();
        (i ? make : first).microseconds.push_back(i ? made : made + shown);
        if (i) show.microseconds.push_back(shown);
        popup->Destroy();
        bench.MeasureFrame();
    }
    first.Print("the pause popup, first time (letters, pictures)");
    make.Print("the pause popup, later: made");
    show.Print("... and its first frame, with the battle's screen");
    Node& bag = stage.OpenScreen("BagScene");
    for (int i = 0; i < 60; ++i) bench.MeasureFrame();
    bench.MeasureFrames("a frame of a full screen over the battle's", 300);
    bag.Destroy();

    Node& scene = stage.OpenScreen("EnemyListScene");
    for (int i = 0; i < 30; ++i) bench.MeasureFrame();
    auto& list = *scene.Find("List")->Get<ListView>();
    bench.MeasureFrames("a list of 500 entries, at rest", 300);
    Timings scroll;
    for (int i = 0; i < 1000; ++i) {
        list.SetOffset(list.Offset() + Vec2{0, 37});
        scroll.microseconds.push_back(bench.MeasureFrame());
    }
    scroll.Print("... scrolled by 37 units a frame");
    scene.Destroy();

    // For comparison, a list without recycled cells: a scroll view with 500 rows of 10 objects.
    stage.world.templates.Add("rows",
                              R"(<templates><object name="Rows"><Canvas/><object name="View"><Rect size="800 500"/>
        <ScrollView/><object name="Content"><Rect stretch="x" anchor="0 1" pivot="0 1"/><Grid columns="1" fit="y"/></object>
        </object></object></templates>)");
    Node& rows = stage.OpenScreen("Rows");
    for (int i = 0; i < 500; ++i) stage.world.templates.Get("EnemyList/Row")->Copy(rows.Find("Content"));
    bench.MeasureFrame();
    Timings all;
    auto& view = *rows.Find("View")->Get<ScrollView>();
    for (int i = 0; i < 1000; ++i) {
        view.SetOffset(view.Offset() + Vec2{0, 37});
        all.microseconds.push_back(bench.MeasureFrame());
    }
    all.Print("500 entries that all exist, scrolled");
    rows.Destroy();

    stage.OpenScreen("SettingPopupScene");
    for (int i = 0; i < 30; ++i) bench.MeasureFrame();
    for (const char* language : {"ru", "ja", "en"}) {
        const double read = MeasureMicroseconds([&] { stage.ui.texts.SetLanguage(language); });
        const double firstFrame = bench.MeasureFrame();
        std::printf("language %s: %.0f to read, %.0f for the next frame\n", language, read, firstFrame);
    }
}
