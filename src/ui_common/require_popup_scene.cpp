#include "require_popup_scene.h"

#include "localize_utils.h"

void RequirePopupScene::OnSet(const std::any& data) {
    const auto* given = std::any_cast<RequirePopupData>(&data);
    if (!given) return;
    m_data = std::make_shared<RequirePopupData>(*given);
    const auto show = [](Text* label, const std::string& text, const char* usual) {
        if (label) label->Write(text.empty() ? LocalizeUtils::GetText(usual) : text);
    };
    show(lbContent, given->details, "popup/title_require");
    show(lbTitle, given->title, "popup/title_require");
    if (exit) show(exit->GetNode().GetInChildren<Text>(), given->btnExitName, "button/btnno");
    if (ok) show(ok->GetNode().GetInChildren<Text>(), given->btnOkName, "button/btnyes");
}

void RequirePopupScene::OnClickOk() {
    m_isOk = true;
    Close();
}

void RequirePopupScene::OnDisable() {
    if (const auto data = std::exchange(m_data, nullptr); data && data->callback) data->callback(m_isOk);
}

REGISTER_COMPONENT(RequirePopupScene)
