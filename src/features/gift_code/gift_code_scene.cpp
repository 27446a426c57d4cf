#include "gift_code_scene.h"

#include "base/online/server_error_texts.h"
#include "design/texts/phrases.h"
#include "features/settings/world_map_setting_scene.h"
#include "gift_code.h"
#include "player/saving/cloud_copy.h"
#include "player/saving/version_check.h"
#include "screens/popups.h"
#include "screens/server_wait_overlay.h"

REGISTER_COMPONENT(GiftCodeScene)

static size_t CountCodePoints(const std::string& text) {
    return size_t(std::ranges::count_if(text, [](char letter) { return (uint8_t(letter) & 0xc0) != 0x80; }));
}

static void HandleReply(int result, const std::string& data, GiftCodeScene* scene) {
    const bool mayWorkLater = result == GiftCode::FAIL || result == GiftCode::SERVER_ERROR;
    if (scene && !mayWorkLater) scene->inputField->SetValue("");
    if (result != GiftCode::SUCCESS) return Popups::Notify(ServerErrorTexts::GiftCodeText(result));
    const auto gifts = GiftCode::ReadGifts(data);
    if (!gifts) return Popups::NotifyError();
    GiftCode::Give(*gifts, "gift_code");
    CloudCopy::AutoSave("[Gift code] Back up after its gifts");
    if (!gifts->empty()) WorldMapSettingScene::SetResult(PopupAnswer::ReloadWorldMap);
    if (scene) scene->Close();
    Popups::ShowGifts(*gifts);
}

void GiftCodeScene::OnClickBtn() {
    constexpr size_t kMinLength = 4, kMaxLength = 32;
    const std::string code = inputField->Value();
    const auto refuse = [](const char* key) { Popups::Notify(Phrases::GetText(key)); };
    if (code.empty()) return refuse("worldmap/giftcode_not_exist");
    VersionCheck::Instance().RequireSupported(WhileAlive(this, [=, this](bool isAllowed) {
        if (!isAllowed) return;
        const size_t length = CountCodePoints(code);
        if (length < kMinLength || length > kMaxLength) return refuse("reward/gift_code_lenght_invalid");
        // The server gives a code's gifts only once, so the player must get them even if this popup has closed.
        const auto reply = [self = Ref<GiftCodeScene>(this)](int result, const std::string& data) {
            HandleReply(result, data, self);
        };
        GiftCode::Claim(code, ServerWaitOverlay::ShowUntil(reply, 15));
    }));
}
