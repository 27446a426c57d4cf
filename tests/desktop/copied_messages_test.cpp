#include "../game/online/fake_server.h"
#include "../game/played_screens.h"
#include "base/launch_options.h"
#include "base/online/external_links.h"

#include <SDL.h>

// Messages to friends, which the player copies.
class CopiedMessages : public PlayedScreens {
protected:
    CopiedMessages() {
        LaunchOptions::Get().headless = true;  // leaves this computer's reminders alone
        SDL_setenv("SDL_VIDEODRIVER", "dummy", 1);
        EXPECT_EQ(SDL_InitSubSystem(SDL_INIT_VIDEO), 0);
        SDL_SetClipboardText("");
    }
    ~CopiedMessages() override {
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        LaunchOptions::Get().headless = false;
        ExternalLinks::SetStoreUrl("");
        GameClient::Close();
    }
    // Lets the player answer an invitation. Returns the clipboard's text.
    std::string Invite(const std::string& answer, SharingService::Result expected) {
        auto result = SharingService::FAILED;
        SharingService::current->Invite("Come!", [&](SharingService::Result answered, int) { result = answered; });
        EXPECT_EQ(Play("wait CopyMessageScene\nrun 0.5\ntap CopyMessageScene/" + answer + "\nrun 0.5\n"), "");
        EXPECT_EQ(result, expected);
        const std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), SDL_free);
        return text.get();
    }
    static void Connect(const std::string& host) {
        GameClient::Close();
        GameClient::Endpoint endpoint;
        endpoint.transport = std::make_unique<FakeServer>(std::make_shared<CannedResponses>());
        endpoint.host = host;
        endpoint.url = "http://" + host + ":8080/";
        GameClient::Open(std::move(endpoint));
    }
};

TEST_F(CopiedMessages, NameTheGameAndTheServerOfThePlayer) {
    EXPECT_EQ(Invite("No", SharingService::CANCELLED), "");
    EXPECT_EQ(Invite("Yes", SharingService::COPIED), "Come!");
    Connect("localhost");
    EXPECT_EQ(Invite("Yes", SharingService::COPIED), "Come!") << "friends cannot reach it";
    Connect("192.168.0.7");
    EXPECT_EQ(Invite("Yes", SharingService::COPIED), "Come!\nhttp://192.168.0.7:8080/");
    ExternalLinks::SetStoreUrl("https://store.example/game");
    EXPECT_EQ(Invite("Yes", SharingService::COPIED), "Come!\nhttps://store.example/game\nhttp://192.168.0.7:8080/");
}
