#include "require_popup_scene.h"

#include "ui/text.h"

REGISTER_COMPONENT(RequirePopupScene)

static void ShowOr(Text* label, const std::string& words, const char* key) {
    if (!label) return;
    if (words.empty()) label->Show(key);
    else label->Write(words);
}

void RequirePopupScene::OnSet(const std::any& data) {
    m_isOk = false;
    m_data = {};
    const auto* given = std::any_cast<RequirePopupData>(&data);
    if (!given) return;
    m_data = *given;
    lbContent->Write(m_data.details);
    ShowOr(lbTitle, m_data.title, "popup/title_require");
    ShowOr(lbBtnExit, m_data.btnExitName, "button/btnno");
    ShowOr(lbBtnOk, m_data.btnOkName, "button/btnyes");
}

void RequirePopupScene::OnClickBtn(int isOk) {
    m_isOk = isOk != 0;
    Close();
}

void RequirePopupScene::OnDisable() {
    if (const auto callback = std::exchange(m_data.callback, nullptr)) callback(m_isOk);
}
