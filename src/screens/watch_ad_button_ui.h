#pragma once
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
};
