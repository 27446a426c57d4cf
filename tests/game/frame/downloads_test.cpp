#include "app/effect_recorder.h"
#include "app/program.h"
#include "base/device.h"
#include "base/files.h"
#include "picture/headless.h"
#include "picture/raster.h"

#include <SDL_image.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

namespace {

struct Waiting : Component {};
REGISTER_COMPONENT(Waiting)

struct Downloads : testing::Test {
    const std::string folder = testing::TempDir() + "downloads_" + std::to_string(getpid()) + "/";
    Program program{MakeHeadlessRenderer(320, 180), CONTENT};
    void SetUp() override {
        Files::bundleFolder = folder + "kept/";
        Files::SafeWriteAllText(folder + "bundle", "maps");
    }
    void TearDown() override { std::filesystem::remove_all(folder); }
    std::string FileUrl(const std::string& file) const { return "file://" + folder + file; }
};

}  // namespace

TEST_F(Downloads, ABundleIsFetchedOnceForEachHash) {
    EXPECT_EQ(Files::LoadCachedBundle(FileUrl("bundle"), "1"), "maps");
    Files::SafeWriteAllText(folder + "bundle", "newer maps");
    EXPECT_EQ(Files::LoadCachedBundle(FileUrl("bundle"), "1"), "maps");
    EXPECT_EQ(Files::LoadCachedBundle(FileUrl("bundle"), "2"), "newer maps");
    EXPECT_EQ(Files::DownloadBundle(FileUrl("missing")), std::nullopt);
}

TEST_F(Downloads, ReportTheirEndWithoutBlockingTheGame) {
    program.world.templates.Add("test", "<templates><object name='Waiting'><Waiting/></object></templates>");
    Component& owner = *Instantiate(*program.world.templates.Get("Waiting"), nullptr).Get<Waiting>();
    std::vector<std::string> results;
    const auto record = [&](const std::string& what) { results.push_back(what); };
    const auto fail = [](const std::string&) { throw std::runtime_error("cannot use it"); };
    owner.Start(Files::DownloadingFile(owner, FileUrl("bundle"), record, {}));
    owner.Start(Files::DownloadingFile(owner, FileUrl("missing"), {}, [&](const std::string&) { record("missing"); }));
    owner.Start(Files::DownloadingFile(owner, FileUrl("bundle"), fail, record));
    owner.Start(Files::DownloadingBundle(
        owner, 7, FileUrl("bundle"), "1", [&](int index) { record(std::to_string(index)); }, record));
    for (int i = 0; i < 500 && results.size() < 4; ++i, SDL_Delay(5)) program.RunFrame(1 / 60.0f);
    std::ranges::sort(results);
    EXPECT_EQ(results, (std::vector<std::string>{"7", "cannot use it", "maps", "missing"}));
}

TEST_F(Downloads, RecordedEffectsHaveATransparentBackground) {
    program.world.templates.AddFolder(TESTS "/game/frame/screens");
    EffectRecorder::outputRoot = folder;
    auto& movie = *Instantiate(*program.world.templates.Get("Movie"), nullptr).Get<EffectRecorder>();
    program.RunFrame(1 / 60.0f);
    movie.StartCapture();
    for (int i = 0; i < 5; ++i) program.RunFrame(1 / 60.0f);
    const auto pictures = Files::FindFiles(folder + "Spark", "*shot.png");
    ASSERT_EQ(pictures.size(), 3u);
    SDL_Surface* picture = IMG_Load(pictures[0].c_str());
    ASSERT_TRUE(picture);
    EXPECT_EQ(picture->w, 160);
    const auto* pixels = static_cast<const uint8_t*>(picture->pixels);
    const uint8_t* middle = pixels + 90 * picture->pitch + 80 * 4;
    EXPECT_EQ(pixels[3], 0);
    EXPECT_NEAR(middle[0], 255, 2);
    EXPECT_NEAR(middle[1], 0, 2);
    EXPECT_NEAR(middle[3], 128, 2);
    SDL_FreeSurface(picture);
    movie.CreateFolder(true);
    EXPECT_EQ(movie.outputFolder, folder + "Spark (1)");
}

TEST_F(Downloads, EffectsAndClipsAreRecordedByName) {
    EffectRecorder::outputRoot = folder;
    for (const std::string name : {"BUILD_TOWER", "Figures/orc/attack"}) {
        ASSERT_TRUE(EffectRecorder::Record(name));
        for (int i = 0; i < 100 && Device::captureFrameRate > 0; ++i) program.RunFrame(1 / 60.0f);
        EXPECT_EQ(Device::captureFrameRate, 0) << name << " does not end";
        const auto pictures = Files::FindFiles(folder + (name == "BUILD_TOWER" ? name : "Figures_orc_attack"), "*.png");
        ASSERT_FALSE(pictures.empty()) << name;
        SDL_Surface* picture = IMG_Load(pictures[pictures.size() / 2].c_str());
        ASSERT_TRUE(picture);
        const auto* pixels = static_cast<const uint8_t*>(picture->pixels);
        const auto alphaAt = [&](int x, int y) { return pixels[y * picture->pitch + x * 4 + 3]; };
        EXPECT_EQ(alphaAt(0, 0), 0);
        EXPECT_GT(alphaAt(picture->w / 2, picture->h * 6 / 10), 128) << name << " is not in the picture";
        SDL_FreeSurface(picture);
        SDL_FlushEvent(SDL_QUIT);
    }
    EXPECT_FALSE(EffectRecorder::Record("Figures/orc/swim"));
    EXPECT_FALSE(EffectRecorder::Record("BUILD_CASTLE"));
}
