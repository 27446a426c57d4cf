#include "version_check.h"

#include "base/app_version.h"
#include "base/local_storage.h"
#include "base/online/external_links.h"
#include "base/online/game_client.h"
#include "base/online/wire/untrusted_json.h"
#include "design/texts/phrases.h"
#include "player/player_dialogs.h"

#include <nlohmann/json.hpp>

using Code = VerifyResponseCode;

void VersionCheck::Verify(std::function<void(std::optional<Code>)> callback, bool isShowLoading) {
    const std::function<void()> hideWaiting = isShowLoading ? PlayerDialogs::Get().ShowWaiting() : nullptr;
    const auto onReply = [=, this](const std::string& body, int status) {
        if (hideWaiting) hideWaiting();
        const auto reply = UntrustedJson::Parse(status == HttpStatus::OK ? body : "");
        const auto code = reply.is_object() ? reply.find("code") : reply.end();
        std::optional<Code> verdict;
        if (code != reply.end() && code->is_number_integer() && *code >= 0 && *code <= int(Code::None)) {
            responseCode = Code(code->get<int>());
            verdict = responseCode;
            LocalStorage::Get().Write(
                {{"verify_client_code", int64_t(responseCode)}, {"verify_client_version", AppVersion()}});
            const auto store = reply.find("data");
            if (store != reply.end() && store->is_object() && store->contains("storeUrl") &&
                (*store)["storeUrl"].is_string())
                ExternalLinks::SetStoreUrl((*store)["storeUrl"]);
        }
        if (callback) callback(verdict);
    };
    constexpr const char* kOtherPlatform = "2";
    const GameClient::Endpoint* endpoint = GameClient::GetEndpoint();
    GameClient::SendGet("check-version",
                        {{"platform", kOtherPlatform},
                         {"version", std::to_string(endpoint ? endpoint->versionCode : 0)},
                         {"product", "0"}},
                        onReply, GameClient::Headers::NONE);
}

Code VersionCheck::StoredCode() {
    const LocalStorage& settings = LocalStorage::Get();
    const int code = settings.GetInt("verify_client_code");
    const bool isThisVersion = settings.GetString("verify_client_version") == AppVersion();
    return isThisVersion && code >= 0 && code <= int(Code::None) ? Code(code) : Code::Normal;
}

void VersionCheck::RequireSupported(std::function<void(bool)> callback) {
    const auto refuse = [=](const char* reason) {
        PlayerDialogs::Get().ShowMessage(Phrases::GetText(reason));
        if (callback) callback(false);
    };
    // IsOnline only tells whether the last request succeeded, perhaps long ago. So try again.
    if (!GameClient::IsOnline())
        return Verify(
            [=, this](std::optional<Code> verdict) {
                verdict ? RequireSupported(callback) : refuse("social/connect_internet");
            },
            true);
    switch (responseCode) {
        case Code::Normal:
            if (callback) callback(true);
            break;
        case Code::ShouldUpdate:
            if (!callback) break;
            if (ExternalLinks::Url(ExternalLink::DOWNLOAD).empty())
                PlayerDialogs::Get().ShowMessage(Phrases::GetText("social/update_available"));
            else
                PlayerDialogs::Get().AskYesNo(Phrases::GetText("social/notify_update_client"), [](bool answer) {
                    if (answer) PlayerDialogs::Get().OpenPage(ExternalLink::DOWNLOAD);
                });
            callback(true);
            break;
        case Code::ForceUpdate:
            return refuse("social/must_update");
        case Code::None:
            Verify(
                [=, this](std::optional<Code>) {
                    if (responseCode == Code::None) refuse("social/connect_internet");
                    else if (responseCode == Code::ForceUpdate) refuse("social/must_update");
                    else if (callback) callback(true);
                },
                true);
    }
}
