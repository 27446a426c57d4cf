#pragma once
#include "ads_manager.h"
#include "base_button_ui.h"
#include "ui/text.h"

// Gives something for watching a video.
class WatchAdButtonUI : public BaseButtonUI {
public:
    Ref<Node> icon;
    Ref<Text> nameLb;
    FIELDS(BaseButtonUI, icon, nameLb)
    using BaseButtonUI::SetData;
    void SetData(const std::string& nameBtn, const Delegate<>& onClickBtn, bool isInteractable, bool isShowIcon,
                 bool isShowName);
    // The usual case: it shows a video of this place and is grey while there is none.
    void Offer(AdsPlacementType placement, const AdsManager::Answer& answer);
    void Watch();

private:
    AdsPlacementType m_placement{};
    AdsManager::Answer m_answer;
};
