#include "battle/effects/scene_text.h"

#include "app/program.h"
#include "picture/camera.h"
#include "picture/headless.h"

#include <gtest/gtest.h>

TEST(SceneWords, LookTheSameAfterTheWindowHasChanged) {
    Program program(MakeHeadlessRenderer(320, 180), CONTENT);
    Node::Make("Camera").Add<Camera>();
    Node::Make("Words").Add<SceneText>().text = "5,000";
    const auto look = [&] {
        program.RunFrame(1 / 60.0f);
        int width, height;
        return program.painter.ReadScreen(width, height);
    };
    const std::vector<uint32_t> before = look();
    EXPECT_NE(std::ranges::count(before, before[0]), long(before.size())) << "the text is not drawn";
    program.ui.Resize(320, 180);
    EXPECT_EQ(look(), before);
}
