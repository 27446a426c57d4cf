#include "player/days/device_reminders.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

// Replaces the programs that the reminders use. A reminder is due as soon as it is scheduled.
struct ShownReminders : testing::Test {
    std::filesystem::path folder = testing::TempDir() + "reminders_" + std::to_string(getpid());
    ShownReminders() {
        std::filesystem::create_directories(folder);
        AddProgram("systemctl", "");
        AddProgram("notify-send", "");
        AddProgram("systemd-run", "for word; do case $word in *=file:*) echo 7 > \"${word#*=file:}\";; esac; done");
        AddProgram("busctl", "echo \"$@\" >> " + (folder / "calls").string());
        setenv("PATH", (folder.string() + ":" + std::getenv("PATH")).c_str(), 1);
        setenv("XDG_RUNTIME_DIR", folder.c_str(), 1);
    }
    ~ShownReminders() override { std::filesystem::remove_all(folder); }
    void AddProgram(const char* name, const std::string& script) {
        std::ofstream(folder / name) << "#!/bin/sh\n" << script << "\n";
        std::filesystem::permissions(folder / name, std::filesystem::perms::owner_all);
    }
    std::string ReadCalls() {
        std::ifstream file(folder / "calls");
        return {std::istreambuf_iterator(file), {}};
    }
};

TEST_F(ShownReminders, LeaveTheDesktopWhenThePlayerReturns) {
    DeviceReminders::Scheduled.Raise({.id = 1, .title = "Valdric Kest", .body = "Come back", .deliveryTime = 1});
    EXPECT_EQ(ReadCalls(), "");
    DeviceReminders::Cancelled.Raise();
    const std::string calls = ReadCalls();
    EXPECT_TRUE(calls.ends_with("CloseNotification u 7\n")) << calls;
    DeviceReminders::Cancelled.Raise();
    EXPECT_EQ(ReadCalls(), calls) << "only once";
}
