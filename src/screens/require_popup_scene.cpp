#include "require_popup_scene.h"

#include "ui/text.h"

REGISTER_COMPONENT(RequirePopupScene)

static void ShowOrDefault(Text* label, const std::string& words, const char* key) {
    if (!label) return;
    if (words.empty()) label->ShowKey(key);
    else label->SetText(words);
}

void RequirePopupScene::OnOpenWith(const Question& question) {
    m_answer = question.answer;
    m_opensMain = question.opensMain;
    lbContent->SetText(question.text);
    ShowOrDefault(lbTitle, question.title, "popup/title_require");
    ShowOrDefault(lbBtnExit, question.no, "button/btnno");
    ShowOrDefault(lbBtnOk, question.yes, "button/btnyes");
}

void RequirePopupScene::OnClickBtn(int isOk) {
    m_isOk = isOk != 0;
    Close();
    if (m_isOk && m_opensMain) Answer();
}

void RequirePopupScene::Answer() {
    if (const auto answer = std::exchange(m_answer, nullptr)) answer(m_isOk);
}
