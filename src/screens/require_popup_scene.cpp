#include "require_popup_scene.h"

#include "ui/text.h"

REGISTER_COMPONENT(RequirePopupScene)

static void ShowOr(Text* label, const std::string& words, const char* key) {
    if (!label) return;
    if (words.empty()) label->Show(key);
    else label->Write(words);
}

void RequirePopupScene::OnSet(const Question& question) {
    m_answer = question.answer;
    lbContent->Write(question.text);
    ShowOr(lbTitle, question.title, "popup/title_require");
    ShowOr(lbBtnExit, question.no, "button/btnno");
    ShowOr(lbBtnOk, question.yes, "button/btnyes");
}

void RequirePopupScene::OnClickBtn(int isOk) {
    m_isOk = isOk != 0;
    Close();
}

void RequirePopupScene::OnDisable() {
    if (const auto answer = std::exchange(m_answer, nullptr)) answer(m_isOk);
}
