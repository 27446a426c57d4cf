#include "side_map_btn_ui.h"

#include "base/sound/sound_manager.h"
#include "design/texts/phrases.h"
#include "screens/popups.h"

REGISTER_COMPONENT(SideMapBtnUI)

static constexpr float kDarkAlpha = 0.6f, kDarkenSeconds = 1, kFadeSeconds = 0.5f;

void SideMapBtnUI::SetData(bool isShown) {
    GetNode().SetActive(isShown);
    img->GetNode().SetActive(isShown);
    effectImg->SetActive(false);
    darkOverlay->GetNode().SetActive(false);
}

// The place darkens before its picture appears.
float SideMapBtnUI::AnimateReveal() {
    GetNode().SetActive(true);
    img->GetNode().SetActive(false);
    Node& dark = darkOverlay->GetNode();
    dark.SetActive(true);
    Ui::Get().tweens.Stop(dark);
    Ui::Get().tweens.Fade(dark, kDarkAlpha, kDarkenSeconds).From(0).Then<&SideMapBtnUI::HandleDarkened>(this);
    return kDarkenSeconds;
}

void SideMapBtnUI::HandleDarkened() {
    SoundManager::PlayUISound(UiSound::POPUP_OPEN);
    effectImg->SetActive(true);
    img->GetNode().SetActive(true);
}

float SideMapBtnUI::FadeOverlayOut() {
    Node& dark = darkOverlay->GetNode();
    Ui::Get().tweens.Stop(dark);
    Ui::Get().tweens.Fade(dark, 0, kFadeSeconds).Then<&SideMapBtnUI::HandleOverlayGone>(this);
    return kFadeSeconds;
}

void SideMapBtnUI::HandleOverlayGone() { SetData(true); }

void SideMapBtnUI::OnClick() { Popups::Notify(Phrases::GetText("default/coming_soon")); }
