#include "app/program.h"
#include "frame/ss_scene_manager.h"
#include "frame/start_step.h"
#include "picture/headless.h"
#include "ui/button.h"
#include "ui/text.h"

#include <gtest/gtest.h>

static std::string broken, ran;
static const StartStep early(-2, "early", [] {
    ran += "early ";
    if (!broken.empty()) throw std::runtime_error(broken);
});
static const StartStep late(-1, "late", [] { ran += "late "; });

struct Start : testing::Test {
    Program program{MakeHeadlessRenderer(320, 180), CONTENT};
    Node* Open() {
        ran.clear();
        Instantiate(*program.world.templates.Get("Start"), nullptr);
        for (int i = 0; i < 60; ++i) program.Frame(0.02f);
        return &SSSceneManager::Instance().Front()->GetNode();
    }
};

TEST_F(Start, EndsInAMenuThatLeadsToTheWorldMap) {
    Node* menu = Open();
    EXPECT_EQ(ran, "early late ");
    ASSERT_TRUE(menu->Find("Play")->IsActive());
    menu->Find("Play")->Get<Button>()->Click();
    for (int i = 0; i < 20; ++i) program.Frame(0.02f);
    EXPECT_TRUE(SSSceneManager::Instance().IsSceneActive("WorldMap"));
}

TEST_F(Start, SaysWhyItCannotGoOn) {
    broken = "content/tables/x.csv:3: 'ten' is no number";
    Node* menu = Open();
    EXPECT_EQ(ran, "early ");
    EXPECT_FALSE(menu->Find("Play")->IsActive());
    EXPECT_EQ(menu->Find("Fault")->GetInChildren<Text>()->Shown(), broken);
    broken.clear();
}
