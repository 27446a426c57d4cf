#include <gtest/gtest.h>

#include <filesystem>

TEST(Content, IsWhereTheGameLooks) { EXPECT_TRUE(std::filesystem::is_directory(CONTENT "/tables")); }
