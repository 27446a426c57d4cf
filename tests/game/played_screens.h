#pragma once
#include "app/program.h"
#include "base/sharing_service.h"
#include "picture/headless.h"
#include "profile/profile_fixture.h"
#include "screens/screen_stack.h"
#include "ui/script_runner.h"

#include <sstream>

// Plays a script of taps. Returns an empty string on success, else a description of what failed.
inline std::string PlayScript(Program& program, const std::string& script) {
    std::istringstream in(script);
    std::ostringstream out;
    ScriptRunner driver([&](float seconds) { program.RunFrame(seconds); }, [](const std::string&) { return true; });
    return driver.Run(in, out) ? "" : out.str();
}

// Sends each message to one friend at once.
struct InstantSharing : SharingService {
    void Share(const std::string&, const Callback& callback) override { callback(SENT, 1); }
    void Invite(const std::string&, const Callback& callback) override { callback(SENT, 1); }
};

// Shows the game's own screens to a new player.
class PlayedScreens : public testing::Test {
protected:
    PlayedScreens() : program(MakeHeadlessRenderer(640, 360), CONTENT) {
        LoadTables();
        PlayerProfile::Unload();
        saver = &Node::Make("Services").Add<AutoSaver>();
        if (!SharingService::current) SharingService::current = std::make_unique<InstantSharing>();
    }
    ~PlayedScreens() override { PlayerProfile::Unload(); }
    std::string Play(const std::string& script) { return PlayScript(program, script); }
    // Closes the details that a tap shows on a gift that cannot be taken yet.
    static inline const std::string closeDetails =
        "wait RewardDetailsScene\nrun 0.5\nback\ngone RewardDetailsScene 5\n";
    // Waits until everything that opens by itself has opened, and notices have closed.
    void WaitUntilIdle(int frames = 12) {
        const auto isBusy = [] {
            const Screen* front = ScreenStack::Instance().Front();
            return ScreenStack::Instance().IsBusy() || (front && front->isNotice);
        };
        for (int i = 0; i < 60 && (i < frames || isBusy()); ++i) program.RunFrame(0.1f);
    }
    void Restart() {
        saver->SaveMarked();
        PlayerProfile::Unload();
        PlayerProfile::Instance().LoadData();
    }
    LocalStorage settings;
    Program program;
    AutoSaver* saver;
};
