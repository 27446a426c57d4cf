// What the interface costs the game. All is clipped away, so that the time for pixels, which is the graphics chip's on
// a player's machine, does not count.
#include "../tests/ui/scenes.h"
#include "../tests/ui/stage.h"
#include "ui/clips.h"

#include <algorithm>
#include <chrono>
#include <cstdio>

namespace {

template<class F>
double Microseconds(const F& run) {
    const auto start = std::chrono::steady_clock::now();
    run();
    return std::chrono::duration<double, std::micro>(std::chrono::steady_clock::now() - start).count();
}

struct Times {
    std::vector<double> all;
    void Print(const char* what) {
        std::ranges::sort(all);
        std::printf("%-52s %9.1f %9.1f\n", what, all[all.size() / 2], all.back());
    }
};

struct Bench {
    Stage stage{1280, 720};

    double Frame() {
        return Microseconds([&] { stage.Frame(1 / 60.0f); });
    }
    void Frames(const char* what, int count) {
        Times times;
        for (int i = 0; i < count; ++i) times.all.push_back(Frame());
        times.Print(what);
    }
};

}  // namespace

int main() {
    Bench bench;
    Stage& stage = bench.stage;
    stage.painter.PushClip({}, {});
    std::printf("%-52s %9s %9s\n", "microseconds", "median", "worst");
    bench.Frames("nothing on the screen", 100);
    stage.Open("BattleHudScene");
    bench.Frame();
    bench.Frames("a frame of the battle's screen", 300);

    // Not faded in: a fading screen is painted apart first, which is time for pixels again.
    stage.world.templates.Get("PausePopupScene")->Get<Clips>()->first.clear();
    Times first, make, show;
    for (int i = 0; i < 50; ++i) {
        Node* popup = nullptr;
        const double made = Microseconds([&] { popup = &stage.Open("PausePopupScene"); });
        const double shown = bench.Frame();
        (i ? make : first).all.push_back(i ? made : made + shown);
        if (i) show.all.push_back(shown);
        popup->Destroy();
        bench.Frame();
    }
    first.Print("the pause popup, first time (letters, pictures)");
    make.Print("the pause popup, later: made");
    show.Print("... and its first frame, with the battle's screen");
    Node& bag = stage.Open("BagScene");
    for (int i = 0; i < 60; ++i) bench.Frame();
    bench.Frames("a frame of a full screen over the battle's", 300);
    bag.Destroy();

    Node& scene = stage.Open("EnemyListScene");
    for (int i = 0; i < 30; ++i) bench.Frame();
    auto& list = *scene.Find("List")->Get<ListView>();
    bench.Frames("a list of 500 entries, at rest", 300);
    Times scroll;
    for (int i = 0; i < 1000; ++i) {
        list.SetOffset(list.Offset() + Vec2{0, 37});
        scroll.all.push_back(bench.Frame());
    }
    scroll.Print("... scrolled by 37 units a frame");
    scene.Destroy();

    // The same without using cells again: 500 rows of 10 objects stand in a scroll view.
    stage.world.templates.Add("rows",
                              R"(<templates><object name="Rows"><Canvas/><object name="View"><Rect size="800 500"/>
        <ScrollView/><object name="Content"><Rect stretch="x" anchor="0 1" pivot="0 1"/><Grid columns="1" fit="y"/></object>
        </object></object></templates>)");
    Node& rows = stage.Open("Rows");
    for (int i = 0; i < 500; ++i) stage.world.templates.Get("EnemyList/Row")->Copy(rows.Find("Content"));
    bench.Frame();
    Times all;
    auto& view = *rows.Find("View")->Get<ScrollView>();
    for (int i = 0; i < 1000; ++i) {
        view.SetOffset(view.Offset() + Vec2{0, 37});
        all.all.push_back(bench.Frame());
    }
    all.Print("500 entries that all exist, scrolled");
    rows.Destroy();

    stage.Open("SettingPopupScene");
    for (int i = 0; i < 30; ++i) bench.Frame();
    for (const char* language : {"ru", "ja", "en"}) {
        const double read = Microseconds([&] { stage.ui.texts.SetLanguage(language); });
        const double firstFrame = bench.Frame();
        std::printf("language %s: %.0f to read, %.0f for the next frame\n", language, read, firstFrame);
    }
}
