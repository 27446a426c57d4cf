#include "side_map_btn_ui.h"

#include "base/sound/sound_manager.h"
#include "design/texts/phrases.h"
#include "screens/popups.h"

REGISTER_COMPONENT(SideMapBtnUI)

static constexpr float kShieldAlpha = 0.6f, kEnableSeconds = 1, kDisableSeconds = 0.5f;

void SideMapBtnUI::SetData(bool isShown) {
    GetNode().SetActive(isShown);
    img->GetNode().SetActive(isShown);
    effectImg->SetActive(false);
    shield->GetNode().SetActive(false);
}

// The place darkens before its picture comes.
float SideMapBtnUI::ShowEnableAnimation() {
    GetNode().SetActive(true);
    img->GetNode().SetActive(false);
    Node& dark = shield->GetNode();
    dark.SetActive(true);
    Ui::Get().tweens.Stop(dark);
    Ui::Get().tweens.Fade(dark, kShieldAlpha, kEnableSeconds).From(0).Then<&SideMapBtnUI::HandleEnabled>(this);
    return kEnableSeconds;
}

void SideMapBtnUI::HandleEnabled() {
    SoundManager::PlayUISound(UiSound::POPUP_OPEN);
    effectImg->SetActive(true);
    img->GetNode().SetActive(true);
}

float SideMapBtnUI::ShowDisableShieldAnimation() {
    Node& dark = shield->GetNode();
    Ui::Get().tweens.Stop(dark);
    Ui::Get().tweens.Fade(dark, 0, kDisableSeconds).Then<&SideMapBtnUI::HandleShieldGone>(this);
    return kDisableSeconds;
}

void SideMapBtnUI::HandleShieldGone() { SetData(true); }

void SideMapBtnUI::OnClick() { Popups::Tell(Phrases::GetText("default/coming_soon")); }
