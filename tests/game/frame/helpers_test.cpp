#include "app/program.h"
#include "base/bezier.h"
#include "base/files.h"
#include "battle/units/hit.h"
#include "picture/headless.h"
#include "screens/picture_names.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <filesystem>

TEST(PictureNames, EveryPictureExists) {
    Program program(MakeHeadlessRenderer(320, 180), CONTENT);
    const auto check = [&](const std::string& name) { EXPECT_TRUE(program.ui.pictures.Has(name)) << name; };
    for (int type = -1; type <= int(ItemType::RemoveAd); ++type)
        if (ItemType(type) != ItemType::Hero) check(PictureNames::GetIcon(ItemType(type), 2));
    for (int stat = 0; stat <= int(StatType::SKILL_COOLDOWN); ++stat) check(PictureNames::StatIcon(StatType(stat)));
    for (int kind = -1; kind < 12; ++kind) check(PictureNames::RuneIcon(kind));
    for (int star = 0; star < 5; ++star) check(PictureNames::RuneRim(star));
    for (int skill = 0; skill < 4; ++skill) check(PictureNames::HeroSkillIcon(13, skill));
    check("Portraits/bram");
}

TEST(WindowSize, ScreensFollowItInAnyFrame) {
    Program program(MakeHeadlessRenderer(320, 180), CONTENT);
    SDL_SetWindowSize(SDL_RenderGetWindow(program.renderer), 640, 300);  // the event is never handled
    program.RunFrame(0.01f);
    SDL_RenderPresent(program.renderer);  // above SDL 3, only this gives the renderer its new size
    program.RunFrame(0.01f);
    EXPECT_EQ(program.ui.Pixels(), Vec2(640, 300));
}

TEST(Piercing, IgnoresAPartOfTheArmour) {
    EXPECT_FLOAT_EQ(AfterArmor(PiercingDamage(100, 50, 1), 50), 100);
    EXPECT_FLOAT_EQ(AfterArmor(PiercingDamage(100, 50, 0.5f), 50), AfterArmor(100, 25));
    EXPECT_FLOAT_EQ(PiercingDamage(100, 50, 0), 100);
    EXPECT_FLOAT_EQ(PiercingDamage(-5, 50, 0.5f), -5);
}

TEST(Bezier, RunsFromItsFirstPointToItsLast) {
    const Vec3 a{0, 0}, b{0, 2}, c{2, 2}, d{2, 0};
    EXPECT_EQ(Bezier::GetPoint(a, b, c, d, -1), a);
    EXPECT_EQ(Bezier::GetPoint(a, b, c, d, 2), d);
    EXPECT_EQ(Bezier::GetPoint(a, b, c, d, 0.5f), Vec3(1, 1.5f));
    EXPECT_EQ(Bezier::GetFirstDerivative(a, b, c, d, 0), Vec3(0, 6));
}

TEST(Files, AFileIsReplacedWholeOrNotAtAll) {
    const std::string parent = testing::TempDir() + "files_" + std::to_string(getpid());
    const std::string folder = parent + "/new/", file = folder + "a.txt";
    EXPECT_FALSE(Files::SafeReadAllText(file));
    EXPECT_TRUE(Files::SafeWriteAllText(file, "old"));
    EXPECT_TRUE(Files::SafeCopyFile(file, folder + "b.txt"));
    EXPECT_FALSE(Files::SafeCopyFile(folder + "missing", folder + "b.txt"));
    EXPECT_FALSE(Files::SafeRenameFile(folder + "missing", folder + "b.txt"));
    EXPECT_EQ(Files::SafeReadAllText(folder + "b.txt"), "old");
    std::filesystem::remove_all(parent);
}

TEST(Files, FilesAreFoundInAllFolders) {
    const std::string folder = testing::TempDir() + "found_" + std::to_string(getpid()) + "/";
    for (const char* file : {"a.PNG", "b.txt", "deep/c.png", "deep/er/d"})
        Files::SafeWriteAllLines(folder + file, {"1", "2"});
    const std::vector<std::string> pictures{".png"};
    const auto names = [&](const std::vector<std::string>& files) {
        std::string all;
        for (const std::string& file : files) all += file.substr(folder.size()) + " ";
        return all;
    };
    EXPECT_EQ(names(Files::FindFiles(folder, pictures)), "a.PNG deep/c.png ");
    EXPECT_EQ(names(Files::FindFiles(folder, pictures, true)), "b.txt deep/er/d ");
    EXPECT_EQ(names(Files::FindFiles(folder, "*.txt")), "b.txt ");
    EXPECT_EQ(names(Files::ListFolders(folder)), "deep deep/er ");
    EXPECT_EQ(Files::SafeReadAllLines(folder + "b.txt"), (std::vector<std::string>{"1", "2"}));
    EXPECT_TRUE(Files::SafeClearDir(folder));
    EXPECT_TRUE(Files::ListFiles(folder).empty());
    EXPECT_TRUE(Files::SafeDeleteDir(folder));
    EXPECT_TRUE(Files::SafeClearDir(""));
}
