#include "base/online/external_links.h"
#include "base/online/game_client.h"
#include "base/sharing_service.h"
#include "design/texts/phrases.h"
#include "screens/popups.h"

#include <SDL.h>

// Desktops have no common way to send a message. So the player copies it, and pastes it wherever friends read it.
class ClipboardSharing : public SharingService {
public:
    void Share(const std::string& message, const Callback& callback) override {
        Show(message + Line(ExternalLink::DOWNLOAD), callback);
    }
    // The server's page tells friends how to join.
    void Invite(const std::string& message, const Callback& callback) override {
        Show(message + Line(ExternalLink::STORE) + Line(ExternalLink::SERVER), callback);
    }

private:
    static std::string Line(ExternalLink link) {
        const std::string& url = ExternalLinks::Url(link);
        return url.empty() || (url == ExternalLinks::Url(ExternalLink::SERVER) && IsServerLocal()) ? "" : "\n" + url;
    }
    static bool IsServerLocal() {  // friends cannot reach it
        const std::string& host = GameClient::GetEndpoint()->host;
        return host == "localhost" || host == "[::1]" || host.starts_with("127.");
    }
    static void Show(const std::string& text, const Callback& callback) {
        const auto copy = [text, callback](bool isWanted) {
            if (!isWanted) return callback(CANCELLED, 0);
            const bool isCopied = SDL_SetClipboardText(text.c_str()) == 0;
            callback(isCopied ? COPIED : FAILED, 1);  // one message counts as one friend
        };
        Popups::Ask({.text = text,
                     .title = Phrases::GetText("setting/community"),
                     .yes = Phrases::GetText("button/btn_copy"),
                     .no = Phrases::GetText("button/btn_later"),
                     .scene = "CopyMessageScene",
                     .answer = copy});
    }
};
static const bool isRegistered = (SharingService::current = std::make_unique<ClipboardSharing>(), true);
