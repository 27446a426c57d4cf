#include "picture/animator.h"
#include "picture/atlas.h"
#include "picture/background_jobs.h"
#include "picture/camera.h"
#include "picture/effect.h"
#include "picture/headless.h"
#include "picture/headwear.h"
#include "picture/health_bar.h"
#include "picture/map_painting.h"
#include "picture/picture_cache.h"
#include "picture/position_history.h"
#include "picture/resolution.h"
#include "picture/scene_assets.h"

#include <SDL.h>
#include <gtest/gtest.h>
#include <sys/resource.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <future>
#include <optional>
#include <random>
#include <thread>

namespace fs = std::filesystem;

static std::vector<std::string> errors;  // logged during a test

struct PictureTest : testing::Test {
    PictureTest() {
        setenv("XDG_CACHE_HOME", testing::TempDir().c_str(), 1);
        errors.clear();
        onError = [](const std::string& message) { errors.push_back(message); };
    }
    ~PictureTest() override {
        onError = nullptr;
        for (const std::string& error : errors) ADD_FAILURE() << error;
    }
    // A software renderer, and one that uses OpenGL if the machine has it.
    static const std::vector<SDL_Renderer*>& Renderers() {
        static const std::vector<SDL_Renderer*> renderers = [] {
            SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
            SDL_InitSubSystem(SDL_INIT_VIDEO);
            std::vector<SDL_Renderer*> all{MakeHeadlessRenderer(200, 100)};
            SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengl");
            SDL_Window* window = SDL_CreateWindow("", 0, 0, 200, 100, SDL_WINDOW_HIDDEN);
            if (SDL_Renderer* gpu = SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED)) all.push_back(gpu);
            return all;
        }();
        return renderers;
    }
};

TEST_F(PictureTest, AtlasAreasNeverOverlapAndCanAllBeFreed) {
    Atlas atlas(256, 256);
    std::vector<Atlas::Area> taken;
    std::mt19937 random(7);
    for (int i = 0; i < 4000; ++i) {
        if (!taken.empty() && random() % 3 == 0) {
            std::swap(taken[random() % taken.size()], taken.back());
            atlas.Free(taken.back());
            taken.pop_back();
        } else if (const auto area = atlas.Allocate(1 + int(random() % 40), 1 + int(random() % 40))) {
            ASSERT_TRUE(area->x >= 0 && area->y >= 0 && area->x + area->width <= 256 && area->y + area->height <= 256);
            for (const Atlas::Area& other : taken)
                ASSERT_FALSE(area->x < other.x + other.width && other.x < area->x + area->width &&
                             area->y < other.y + other.height && other.y < area->y + area->height);
            taken.push_back(*area);
        }
    }
    for (const Atlas::Area& area : taken) atlas.Free(area);
    EXPECT_TRUE(atlas.Allocate(256, 256));
}

// Draws a picture that is red on the left and green on the right in every way that the painter offers.
TEST_F(PictureTest, PainterPutsTheRightColoursInTheRightPlaces) {
    std::vector<uint32_t> pixels(16 * 16);
    for (size_t i = 0; i < pixels.size(); ++i) pixels[i] = i % 16 < 8 ? 0xff0000ff : 0xff00ff00;
    const auto plain = [](Painter& p, const Picture& one) { p.Draw(one, {50, 50}, {40, 40}); };
    const auto half = [](Painter& p, const Picture& one) { p.Draw(one, {50, 50}, {40, 40}, {255, 255, 255, 128}); };
    struct Case {
        const char* what;
        std::function<void(Painter&, const Picture&)> draw;
        int x, y;
        uint32_t expected;
    };
    const Case cases[] = {
        {"left", plain, 35, 50, 0xff0000},
        {"right", plain, 65, 50, 0x00ff00},
        {"outside", plain, 71, 50, 0x0000ff},
        {"tinted",
         [](Painter& p, const Picture& one) {
             p.Draw(one, {50, 50}, {40, 40}, {128, 0, 0, 255});
         },
         35, 50, 0x800000},
        {"half", half, 35, 50, 0x80007f},
        {"turned by a quarter",
         [](Painter& p, const Picture& one) {
             p.Draw(one, {{70, 30}, {70, 70}, {30, 70}, {30, 30}});
         },
         50, 35, 0xff0000},
        {"clipped",
         [](Painter& p, const Picture& one) {
             p.PushClip({30, 30}, {50, 70}), p.Draw(one, {50, 50}, {40, 40}), p.PopClip();
         },
         65, 50, 0x0000ff},
        {"clip is over",
         [](Painter& p, const Picture& one) {
             p.PushClip({0, 0}, {1, 1}), p.PopClip(), p.Draw(one, {50, 50}, {40, 40});
         },
         65, 50, 0x00ff00},
        {"nine: the border stays",
         [](Painter& p, const Picture& one) {
             p.DrawNineSlice(one, {0, 0}, {160, 40}, {8, 4, 4, 4});
         },
         60, 20, 0x00ff00},
        {"fill",
         [](Painter& p, const Picture&) {
             p.Fill({10, 10}, {20, 20}, {255, 255, 0, 255});
         },
         15, 15, 0xffff00},
        {"upright in a view that counts upwards",
         [](Painter& p, const Picture& one) {
             p.SetView({{1, -1}, {0, 100}}), p.Draw(one, {50, 30}, {40, 40});
         },
         35, 70, 0xff0000},
        {"a group in a group",
         [&](Painter& p, const Picture& one) {
             p.BeginGroup({0, 0}, {100, 100}), p.Draw(one, {50, 50}, {40, 40});
             p.BeginGroup({0, 0}, {50, 100}), p.Fill({0, 0}, {100, 100}, {0, 0, 0, 255}),
                 p.EndGroup({255, 255, 255, 128});
             p.EndGroup({255, 255, 255, 128});
         },
         35, 50, 0x40007f},
        {"two in a group are laid over as one",
         [&](Painter& p, const Picture& one) {
             p.BeginGroup({0, 0}, {100, 100}), p.Draw(one, {50, 50}, {40, 40}), p.Draw(one, {50, 50}, {40, 40}),
                 p.EndGroup({255, 255, 255, 128});
         },
         35, 50, 0x80007f},
    };
    for (SDL_Renderer* renderer : Renderers()) {
        Painter painter(renderer);
        const Picture picture = painter.Add(pixels.data(), 16, 16, {16, 16});
        for (const Case& c : cases) {
            painter.SetView({});
            painter.Fill({0, 0}, {200, 100}, {0, 0, 255, 255});
            c.draw(painter, picture);
            painter.Flush();
            uint32_t pixel = 0;
            const SDL_Rect at{c.x, c.y, 1, 1};
            SDL_RenderReadPixels(renderer, &at, SDL_PIXELFORMAT_ARGB8888, &pixel, 4);
            for (int shift : {0, 8, 16})
                EXPECT_NEAR(int(pixel >> shift & 255), int(c.expected >> shift & 255), 3)
                    << c.what << std::hex << " " << pixel << (painter.CanCacheDrawings() ? "" : " on the GPU");
        }
    }
}

// Compares a painter that draws only what has changed with one that draws the whole screen.
TEST_F(PictureTest, ChangedFramesLookAsIfDrawnAnew) {
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "software");  // Renderers() may have set another one
    SDL_Renderer* const renderers[] = {MakeHeadlessRenderer(200, 100), MakeHeadlessRenderer(200, 100)};
    Painter painters[] = {Painter(renderers[0]), Painter(renderers[1])};
    std::mt19937 random(5);
    const auto number = [&](int end) { return int(random() % unsigned(end)); };
    struct Thing {
        Picture pictures[2];  // one for each painter
        Vec2 middle, size;
        bool isFading;
    };
    std::vector<Thing> things;
    const auto change = [&](Thing& thing) {
        thing.middle = {float(number(200)), float(number(120))};
        thing.size = {float(8 << number(3)), float(8 << number(3))};
        thing.isFading = number(20) == 0;
    };
    const auto repaint = [&](Thing& thing) {
        std::vector<uint32_t> pixels(16 * 16);
        for (uint32_t& pixel : pixels) pixel = 0xff000000 | uint32_t(random());
        for (int i = 0; i < 2; ++i) {
            painters[i].Free(thing.pictures[i]);
            painters[i].Flush();  // the new picture may take the place of the old one
            thing.pictures[i] = painters[i].Add(pixels.data(), 16, 16, {16, 16});
        }
    };
    uint64_t ground = 1;
    for (int frame = 0; frame < 2000; ++frame) {
        if (things.size() < 4 || number(40) == 0) change(things.emplace_back()), repaint(things.back());
        if (things.size() > 12) things.erase(things.begin() + number(12));
        if (number(3) > 0) change(things[size_t(number(int(things.size())))]);
        if (number(20) == 0) repaint(things[size_t(number(int(things.size())))]);
        if (number(40) == 0) ++ground;
        std::vector<uint32_t> screens[2];
        for (int i = 0; i < 2; ++i) {
            Painter& painter = painters[i];
            if (frame % 100 == 99) {
                for (const int height : {90, 100}) SDL_SetWindowSize(SDL_RenderGetWindow(renderers[i]), 200, height);
                painter.OnWindowResized();
            }
            painter.SetView({});
            if (i == 0) painter.BeginFrame();
            else painter.Fill({}, {200, 100}, {0, 0, 0, 255});
            if (frame % 400 >= 200 && (i == 1 || !painter.RestoreScreen(ground))) {
                painter.Fill({0, 10}, {200, 90}, {uint8_t(ground * 50), 128, 0, 255});
                if (i == 0) painter.SaveScreen(ground);
            }
            for (const Thing& thing : things) {
                if (thing.isFading) painter.BeginGroup({}, {200, 100});
                painter.Draw(thing.pictures[i], thing.middle, thing.size);
                if (thing.isFading) painter.EndGroup({255, 255, 255, 128});
            }
            int width = 0, height = 0;
            screens[i] = painter.ReadScreen(width, height);
        }
        ASSERT_TRUE(screens[0] == screens[1]) << "frame " << frame;
    }
}

TEST_F(PictureTest, EmptyPagesAreReused) {
    for (SDL_Renderer* renderer : Renderers()) {
        Painter painter(renderer);
        const std::vector<uint32_t> red(400 * 400, 0xff0000ff), green(400 * 400, 0xff00ff00);
        const auto add = [&](const std::vector<uint32_t>& pixels) {
            return painter.Add(pixels.data(), 400, 400, {8, 8});
        };
        std::vector<Picture> others;
        for (int i = 0; i < 20; ++i) others.push_back(add(green));
        const Picture stays = add(red);
        for (const Picture& other : others) painter.Free(other);
        for (int frame = 0; frame < 256; ++frame) painter.Flush();
        const Picture late = add(green);
        EXPECT_LT(late.page, stays.page) << "the pages of freed pictures are reused";
        painter.SetView({});
        painter.Draw(stays, {4, 4}, {8, 8});
        painter.Draw(late, {14, 4}, {8, 8});
        painter.Fill({20, 0}, {28, 8}, {0, 0, 255, 255});
        painter.Flush();
        uint32_t pixels[30];
        const SDL_Rect line{0, 4, 30, 1};
        SDL_RenderReadPixels(renderer, &line, SDL_PIXELFORMAT_ARGB8888, pixels, sizeof pixels);
        EXPECT_TRUE((pixels[4] & 0xffffff) == 0xff0000 && (pixels[14] & 0xffffff) == 0xff00 &&
                    (pixels[24] & 0xffffff) == 0xff);
    }
}

TEST_F(PictureTest, ReducedResolutionsFillTheWindow) {
    for (SDL_Renderer* renderer : Renderers()) {
        Painter painter(renderer);
        Resolution resolution;
        Resolution::scale = 0.6f;
        const Vec2 size = Resolution::DrawnSize(renderer);
        EXPECT_EQ(size, (painter.CanCacheDrawings() ? Vec2{200, 100} : Vec2{120, 60}));
        resolution.BeginFrame(renderer);
        painter.SetView({});
        painter.Fill({}, size, {0, 0, 255, 255});
        painter.BeginGroup({size.x / 2, 0}, size);
        painter.Fill({size.x / 2, 0}, size, {255, 0, 0, 255});
        painter.EndGroup();
        painter.Flush();
        resolution.EndFrame(renderer);
        Resolution::scale = 1;
        for (const auto& [x, y, expected] :
             {std::array{2, 2, 0xff}, {90, 98, 0xff}, {110, 2, 0xff0000}, {197, 97, 0xff0000}}) {
            uint32_t pixel = 0;
            const SDL_Rect at{x, y, 1, 1};
            SDL_RenderReadPixels(renderer, &at, SDL_PIXELFORMAT_ARGB8888, &pixel, 4);
            EXPECT_EQ(pixel & 0xffffff, uint32_t(expected)) << x << " " << y;
        }
    }
}

// A large map takes seconds to paint. Small pictures must not wait for it while other cores are idle.
TEST_F(PictureTest, AJobDoesNotWaitForABusyThread) {
    if (BackgroundJobs::MaxThreads() < 2) GTEST_SKIP() << "there is only one thread for jobs";
    std::promise<void> isStarted, isNextDone;
    std::future<void> next = isNextDone.get_future();
    BackgroundJobs jobs;
    jobs.Post([&]() -> BackgroundJobs::Completion {
        isStarted.set_value();
        EXPECT_EQ(next.wait_for(std::chrono::seconds(20)), std::future_status::ready);
        return {};
    });
    isStarted.get_future().wait();
    jobs.Post([&]() -> BackgroundJobs::Completion {
        isNextDone.set_value();
        return {};
    });
    jobs.WaitForAll();
}

TEST_F(PictureTest, CacheServesManyGamesAndSurvivesDamage) {
    const std::string folder = testing::TempDir() + "pictures_" + std::to_string(getpid());
    std::atomic<int> painted = 0;
    const auto paint = [&] {
        ++painted;
        return std::vector<Raster>{{300, 200, 3, 4, std::vector<uint32_t>(60000, 0x12345678)}, {}};
    };
    const auto check = [&] {
        const std::vector<Raster> got = PictureCache(folder).Get("picture", 2, paint);
        return got.size() == 2 && got[0].width == 300 && got[0].top == 4 &&
               got[0].pixels == std::vector<uint32_t>(60000, 0x12345678);
    };
    std::vector<std::thread> games;
    std::atomic<int> right = 0;
    for (int i = 0; i < 16; ++i) games.emplace_back([&] { right += check(); });
    for (std::thread& game : games) game.join();
    EXPECT_EQ(right, 16);
    painted = 0;
    EXPECT_TRUE(check());
    EXPECT_EQ(painted, 0);
    ASSERT_EQ(std::distance(fs::directory_iterator(folder), fs::directory_iterator()), 1);
    const fs::path file = fs::directory_iterator(folder)->path();
    fs::resize_file(file, 1000);
    EXPECT_TRUE(check());
    EXPECT_EQ(painted, 1);
    fs::last_write_time(file, fs::file_time_type::clock::now() - std::chrono::hours(24 * 60));
    PictureCache later(folder);
    EXPECT_FALSE(fs::exists(file));
    fs::remove_all(folder);
}

// In all clips of the game no value may jump, neither between two keys nor where a loop starts again.
TEST_F(PictureTest, ClipsHaveNoJumps) {
    int tracks = 0;
    for (const char* folder : {"figures", "towers", "effects"})
        for (const fs::directory_entry& file : fs::directory_iterator(std::string(CONTENT) + "/" + folder + "/clips"))
            for (const auto& motion : ReadMotions(file.path().string()))
                for (const MotionTrack& track : motion->tracks) {
                    ++tracks;
                    for (size_t i = 1; i < track.segments.size(); ++i) {
                        const MotionTrack::Segment &before = track.segments[i - 1], &piece = track.segments[i];
                        const float end = before.rate > 0 ? before.coefficients[0] + before.coefficients[1] +
                                                                before.coefficients[2] + before.coefficients[3]
                                                          : before.coefficients[0];
                        const bool holds =
                            before.coefficients[1] == 0 && before.coefficients[2] == 0 && before.coefficients[3] == 0;
                        if (!holds) {
                            EXPECT_NEAR(end, piece.coefficients[0], 0.01f)
                                << file.path() << " " << motion->name << " " << track.part;
                        }
                    }
                }
    EXPECT_GT(tracks, 1000);
}

struct Listener : Component {
    std::string eventLog;
    OPERATIONS(Component, Log, Turn)
    void Log(const std::string& what) { eventLog += what; }
    void Turn() { Get<Animator>()->Play("other"); }
};
REGISTER_COMPONENT(Listener)

// The rules of the battle depend on clip events, so they must also come when nothing is drawn.
TEST_F(PictureTest, ClipsCallOperationsOnTime) {
    World world;
    world.templates.Add("test", R"xml(<templates><object name="unit"><Animator startClip="walk">
        <clip name="walk" length="1" loop="true"><event time="0" call="Log(w)"/><event time="0.5" call="Log(W)"/></clip>
        <clip name="attack" length="1" tag="busy"><event time="0.5" call="Log(a)"/><event time="1" call="Log(A)"/></clip>
        <clip name="turn" length="1"><event time="0.2" call="Turn"/><event time="0.2" call="Log(never)"/></clip>
        <clip name="other" length="1" holdsLastPose="true"><event time="1" call="Log(o)"/></clip>
        <clip name="die" length="1"/>
        </Animator><Listener/></object></templates>)xml");
    struct Case {
        const char* play;
        float speed, seconds;
        const char *eventLog, *then;
        bool over;
    };
    const Case cases[] = {
        {"walk", 1, 2.1f, "wWwWw", "walk", false},    {"walk", 2, 1.05f, "wWwWw", "walk", false},
        {"attack", 1, 0.6f, "a", "attack", false},    {"attack", 1, 1.6f, "aAwW", "walk", false},
        {"turn", 1, 3, "o", "other", true},           {"die", 1, 3, "", "die", true},
        {"walk", 10, 0.3f, "wWwWwWw", "walk", false},
    };
    for (const Case& c : cases) {
        Node& node = Instantiate(*world.templates.Get("unit"), nullptr);
        Animator& animator = *node.Get<Animator>();
        animator.speed = c.speed;
        animator.Play(c.play);
        for (int frame = 0; frame < int(c.seconds * 100 + 0.5f); ++frame) world.RunFrame(0.01f);
        EXPECT_EQ(node.Get<Listener>()->eventLog, c.eventLog) << c.play << " " << c.speed;
        EXPECT_EQ(animator.CurrentClip(), c.then) << c.play;
        EXPECT_EQ(animator.HasFinished(), c.over) << c.play;
        node.Destroy();
    }
}

TEST_F(PictureTest, CameraHoldsThePlaceUnderTheFingerAndItsLimits) {
    World world;
    Camera& camera = Node::Make("camera").Add<Camera>();
    constexpr float kHigh = 5.625f;  // the limits have the aspect ratio of the screen
    camera.limitFrom = {-10, -kHigh}, camera.limitTo = {10, kHigh};
    std::mt19937 random(3);
    const auto any = [&](float to) { return float(random() % 1000) / 1000 * to; };
    for (int i = 0; i < 1000; ++i) {
        camera.MoveTo({any(30) - 15, any(20) - 10});
        const Vec2 pixel{any(1280), any(720)}, before = camera.ToScene(pixel);
        const float zoom = camera.Zoom();
        camera.SetZoom(any(3), pixel);
        const Drawable::Box seen = camera.VisibleArea();
        const float pixelSize = 1.5f / (camera.pixelsPerUnit * camera.Zoom());
        ASSERT_TRUE(seen.from.x >= -10 - pixelSize && seen.to.x <= 10 + pixelSize &&
                    seen.from.y >= -kHigh - pixelSize && seen.to.y <= kHigh + pixelSize);
        // Zooming in never meets a limit, so the place must stay under the pointer.
        if (camera.Zoom() >= zoom) {
            ASSERT_LT((camera.ToScene(pixel) - before).Length(), 2 * pixelSize + 1.5f / (camera.pixelsPerUnit * zoom));
        }
    }
}

// Trails need the position at any time of the last second, at any frame rate.
TEST_F(PictureTest, PositionHistoryReturnsPastPositions) {
    for (const float framesPerSecond : {15.0f, 60.0f, 240.0f, 1000.0f}) {
        PositionHistory history;
        for (int frame = 0; float(frame) < 3 * framesPerSecond; ++frame) {
            const float time = float(frame) / framesPerSecond;
            history.Add(time, {time * 10, 0});
        }
        for (const float back : {0.0f, 0.01f, 0.5f, 1.0f}) {
            const float time = 3 - 1 / framesPerSecond - back;
            EXPECT_NEAR(history.At(time).x, time * 10, 0.02f) << framesPerSecond << " " << back;
        }
    }
}

TEST_F(PictureTest, PartsFromAnotherClipKeepTheirTimes) {
    const std::string file = testing::TempDir() + "clips_" + std::to_string(getpid()) + ".xml";
    std::ofstream(file) << R"(<clips><clip name="attack" t="0 1"><part id="arm" x="0 9"/></clip>
<clip name="attack_up" like="attack" t="0 .5 1"><part id="leg" x="0 5 0"/></clip></clips>)";
    const Motions clips = ReadMotions(file);
    fs::remove(file);
    ASSERT_EQ(clips.at(1)->tracks.size(), 2u);
    EXPECT_EQ(clips[1]->tracks[1].ValueAt(0.5f), clips[0]->tracks[0].ValueAt(0.5f));
}

TEST_F(PictureTest, FiguresCanWearHeadwear) {
    const auto hasHat = [](const std::string& figure) { return figure.find("\"hat\"") != figure.npos; };
    const std::string bare = Headwear::ReadFigure(CONTENT, "figures/orc"),
                      dressed = Headwear::ReadFigure(CONTENT, "figures/orc+crown");
    EXPECT_FALSE(hasHat(bare));
    EXPECT_TRUE(hasHat(dressed));
    EXPECT_GT(SvgSize(dressed).y, SvgSize(bare).y) << "the picture grows to hold the hat";
    EXPECT_FALSE(hasHat(Headwear::ReadFigure(CONTENT, "figures/bram+crown"))) << "this figure has no place for a hat";
}

TEST_F(PictureTest, UnreadableFilesAreReported) {
#ifdef __SANITIZE_ADDRESS__
    GTEST_SKIP() << "the sanitizer opens pipes to check addresses";
#endif
    const std::string file = CONTENT "/figures/orc.svg";
    rlimit usual{};
    getrlimit(RLIMIT_NOFILE, &usual);
    const rlimit none{0, usual.rlim_max};  // the program can open no more files
    setrlimit(RLIMIT_NOFILE, &none);
    EXPECT_EQ(ReadFile(file), "");
    setrlimit(RLIMIT_NOFILE, &usual);
    EXPECT_EQ(std::exchange(errors, {}), std::vector<std::string>{file + ": cannot be read"});
    EXPECT_EQ(ReadFile(CONTENT "/figures/nothing.svg"), "") << "some files are optional";
}

// All art files must exist and fit together. Errors in the log name what does not.
TEST_F(PictureTest, AllArtFilesAreComplete) {
    Painter painter(Renderers()[0]);
    painter.folder = CONTENT;
    SceneAssets assets(painter, 20);
    World world;
    std::vector<std::string> names;
    for (const char* folder : {"figures", "towers"})
        for (const fs::directory_entry& file : fs::directory_iterator(painter.folder + "/" + folder))
            if (file.path().extension() == ".svg")
                names.push_back(std::string(folder) + "/" + file.path().stem().string());
    assets.PreloadFigures(names);
    for (const std::string& name : names) {
        const auto figure = assets.FindFigure(name);
        ASSERT_TRUE(figure) << name;
        EXPECT_TRUE(figure->FindClip("idle")) << name;
    }
    for (const fs::directory_entry& file : fs::directory_iterator(painter.folder + "/maps")) {
        if (!file.is_regular_file()) continue;
        const MapLayout layout(painter.folder + "/maps", file.path().stem().string());
        EXPECT_FALSE(layout.towerSlots.empty() || layout.roads.empty()) << file.path();
        for (const MapLayout::Items* items : {&layout.flatItems, &layout.standingItems})
            for (const MapLayout::Item& item : *items)
                EXPECT_TRUE(fs::exists(layout.pictureFolder + item.picture + ".svg") ||
                            fs::exists(layout.commonPictureFolder + item.picture + ".svg"))
                    << file.path() << " " << item.picture;
    }
}

TEST_F(PictureTest, TruncatedMapsAreReportedAndNotLoaded) {
    const std::string folder = testing::TempDir() + "cut_maps_" + std::to_string(getpid());
    for (const char* name : {"/03.xml", "/themes/meadow.xml"}) {
        const std::string whole = ReadFile(CONTENT "/maps" + std::string(name));
        for (size_t length = 0; length < whole.size(); length += whole.size() / 9) {
            fs::remove_all(folder);
            fs::create_directories(folder + "/themes");
            fs::copy(CONTENT "/maps/03.xml", folder), fs::copy(CONTENT "/maps/themes/meadow.xml", folder + "/themes");
            std::ofstream(folder + name) << whole.substr(0, length);
            MapLayout layout(folder, "03");
            EXPECT_NE(layout.error.find(name), std::string::npos) << length << ": " << layout.error;
            layout.Generate();
        }
    }
    fs::remove_all(folder);
}

// The player may leave a battle while its map is painted. The map must still be complete the next time.
TEST_F(PictureTest, MapsAreCompleteAfterAnAbandonedPainting) {
    const std::string folder = testing::TempDir() + "maps_" + std::to_string(getpid());
    const PictureCache cache(folder);
    const auto paint = [&] {
        const auto layout = std::make_shared<MapLayout>(CONTENT "/maps", "meadow");
        return std::make_unique<MapPainting>(layout, 40, cache);
    };
    for (int i = 0; i < 6; ++i) {
        const auto givenUp = paint();
        std::this_thread::sleep_for(std::chrono::milliseconds(i * 15));
    }
    const auto whole = paint();
    whole->Wait();
    EXPECT_EQ(whole->Progress(), 1);
    int height = 0;
    float line = whole->Tiles().front().from.y;
    for (const MapPainting::Tile& tile : whole->Tiles()) {
        EXPECT_EQ(tile.from.y, std::exchange(line, tile.to.y));  // any gap would be visible as a dark line
        height += tile.raster.height;
        EXPECT_EQ(tile.raster.width, 1060);
        for (const uint32_t pixel : tile.raster.pixels) ASSERT_EQ(pixel >> 24, 255u);
    }
    EXPECT_EQ(height, 620);

    const auto hall = std::make_shared<MapLayout>(CONTENT "/maps", "38");
    hall->paintsAllItems = true;
    MapPainting small(hall, 5, cache);
    small.Wait();
    size_t all = 0, green = 0;
    for (const MapPainting::Tile& tile : small.Tiles())
        for (const uint32_t pixel : tile.raster.pixels) {
            const uint32_t middle = pixel >> 8 & 255;
            ++all, green += middle > (pixel & 255) && middle > (pixel >> 16 & 255);
        }
    EXPECT_LT(green, all / 10) << "the hall's floor must cover the grass";
    fs::remove_all(folder);
}

// Draws a hero frame by frame.
struct Poses : PictureTest {
    Poses() {
        painter.folder = CONTENT;
        assets.emplace(painter, 80);
        world.emplace();
        Node::Make("camera").Add<Camera>().screenSize = {200, 100};
        Node& node = Node::Make("bram");
        node.SetActive(false);
        bram = &node.Add<Animator>();
        bram->figure = "Figures/bram";
        node.SetActive(true);
    }
    std::vector<uint32_t> DrawFrame(const char* clip) {
        bram->Play(clip);
        painter.BeginFrame();
        world->RunFrame(1 / 60.0f);
        int width = 0, height = 0;
        return painter.ReadScreen(width, height);
    }
    static int CountDifferences(const std::vector<uint32_t>& a, const std::vector<uint32_t>& b) {
        int count = 0;
        for (size_t i = 0; i < a.size(); ++i) count += a[i] != b[i];
        return count;
    }
    Painter painter{Renderers()[0]};
    std::optional<SceneAssets> assets;
    std::optional<World> world;
    Animator* bram = nullptr;
};

TEST_F(Poses, AClipOfOneFrameDoesNotInterruptTheMotion) {
    const std::vector<uint32_t> standing = DrawFrame("idle");
    for (int i = 0; i < 12; ++i) DrawFrame("move");
    const std::vector<uint32_t> walking = DrawFrame("move");
    DrawFrame("idle");
    const std::vector<uint32_t> next = DrawFrame("attack");
    EXPECT_LT(CountDifferences(next, walking), CountDifferences(next, standing));
}

TEST_F(Poses, AFigureAppearsInThePoseOfItsClip) {
    const auto enableWith = [&](const char* startClip) {
        bram->GetNode().SetActive(false);
        bram->startClip = startClip;
        bram->GetNode().SetActive(true);
    };
    enableWith("die");
    const std::vector<uint32_t> dying = DrawFrame("die");
    enableWith("idle");  // such as a golem that is built and at once jumps into its ring
    EXPECT_LT(CountDifferences(DrawFrame("die"), dying), 100);
    enableWith("move");
    bram->opacity = 0;  // such as the King while he teleports
    for (int i = 0; i < 12; ++i) DrawFrame("move");
    bram->opacity = 1;
    EXPECT_LT(CountDifferences(DrawFrame("die"), dying), 100);
}

TEST_F(Poses, AHitFigureDoesNotStayWhiteWhileTheGameIsFrozen) {
    for (int i = 0; i < 12; ++i) DrawFrame("idle");
    world->clock.pauseCount = 1;  // as after a boss's death
    const std::vector<uint32_t> unhurt = DrawFrame("idle");
    bram->Flash(0.05f);
    EXPECT_GT(CountDifferences(unhurt, DrawFrame("idle")), 100);
    for (int i = 0; i < 12; ++i) DrawFrame("idle");
    EXPECT_EQ(CountDifferences(unhurt, DrawFrame("idle")), 0);
}

TEST_F(PictureTest, TheFirstWoundLeavesARedRest) {
    Painter painter(Renderers()[0]);
    painter.folder = CONTENT;
    SceneAssets assets(painter, 80);
    World world;
    Node::Make("camera").Add<Camera>().screenSize = {200, 100};
    HealthBar& bar = Node::Make("bar").Add<HealthBar>();
    bar.width = 2;          // 160 pixels
    bar.SetEnabled(false);  // as for units with full health
    for (int frame = 0; frame < 40; ++frame) world.RunFrame(0.05f);
    bar.value = 0.5f;
    bar.SetEnabled(true);
    world.RunFrame(0.05f);
    int width = 0, height = 0;
    const uint32_t pixel = painter.ReadScreen(width, height)[50 * 200 + 140];
    EXPECT_GT(pixel & 255, 150u) << "red";
    EXPECT_LT(pixel >> 8 & 255, 150u) << "green";
}

// Otherwise it would be drawn beside its place whenever a crowd pushes that unit aside.
TEST_F(PictureTest, AReusedEffectForgetsTheUnitThatItFollowed) {
    World world;
    Effect& effect = Effect::Show(5, {0, 0});
    effect.Follow(Node::Make("unit"));
    world.RunFrame(0.05f);
    ASSERT_EQ(&Effect::Show(5, {3, 0}), &effect);
    EXPECT_EQ(&effect.AnchorNode(), &effect.GetNode());
}

// Every effect must end, by itself or when End is called, and its object must be reused.
TEST_F(PictureTest, AllEffectsEnd) {
    Painter painter(Renderers()[0]);
    painter.folder = CONTENT;
    SceneAssets assets(painter, 20);
    World world;
    Node::Make("camera").Add<Camera>();
    for (int number = 0; number < 400; ++number)
        for (const bool missile : {false, true}) {
            const EffectConfig* line = missile ? assets.effects.FindMissile(number) : assets.effects.FindEffect(number);
            if (!line) continue;
            Effect& effect = missile ? Effect::Launch(number, {0, 0}) : Effect::Show(number, {0, 0});
            const uint64_t id = effect.Id();
            for (int frame = 0; frame < 10; ++frame) world.RunFrame(0.05f);
            if (line->loop && line->length == 0) {
                EXPECT_TRUE(effect.IsActive()) << number;
                effect.End();
                world.RunFrame(0.05f);
                for (const ParticleConfig* trail : line->trailParticles)
                    EXPECT_TRUE(effect.IsActive() || trail->lifetime.y < 0.1f) << number << ": its trail fades first";
            }
            for (int frame = 0; frame < 120 && effect.IsActive(); ++frame) world.RunFrame(0.05f);
            EXPECT_FALSE(effect.IsActive()) << number << (missile ? " missile" : " effect");
            EXPECT_EQ(Effect::Show(5, {0, 0}).Id(), id);
            effect.End();
            for (int frame = 0; frame < 40; ++frame) world.RunFrame(0.05f);
        }
}
