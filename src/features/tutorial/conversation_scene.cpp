#include "conversation_scene.h"

#include "screens/screen_stack.h"
#include "ui/canvas.h"
#include "ui/image.h"
#include "ui/picture_loading.h"

#include <charconv>

static constexpr float kEntranceSeconds = 0.5f;  // real seconds before the first line

static int ReadNumber(std::string_view word) {
    int number = 0;
    std::from_chars(word.data(), word.data() + word.size(), number);
    return number;
}

ConversationScene::Line ConversationScene::ParseLine(std::string_view line) {
    const std::string_view character = TakeItem(line, '_'), side = TakeItem(line, '_');
    return {ReadNumber(character), ReadNumber(side) == 1, std::string(TakeItem(line, '_'))};
}

void ConversationScene::StartConversation(const std::vector<std::string>& lines) {
    m_lines.clear();
    for (const std::string& line : lines) m_lines.push_back(ParseLine(line));
    for (TweenClips* speaker : speakers) speaker->GetNode().SetActive(false);
    Start(Appearing());
}

Routine ConversationScene::Appearing() {
    co_await Until([this] { return !PictureLoading::IsHidden(*Get<Canvas>()); });  // its pictures may still be loading
    co_await RealSeconds(kEntranceSeconds);
    m_isOpen = true;
    OnTap();
}

void ConversationScene::OnTap() {
    if (!m_isOpen || m_isClosing) return;
    if (m_nextLine < m_lines.size()) return ShowLine(m_lines[m_nextLine++]);
    m_isClosing = true;
    for (size_t i = 0; i < m_sides.size(); ++i)
        if (m_sides[i].character >= 0) speakers[i]->Play("disappear");
    dialogText->SetText("");
    Finish();
}

void ConversationScene::ShowLine(const Line& line) {
    Side& side = m_sides[size_t(line.side)];
    if (side.character != line.character) ShowSpeaker(line);
    else if (!side.isSpeaking) speakers[size_t(line.side)]->Play("say");
    side = {line.character, true};
    if (std::exchange(m_sides[size_t(1 - line.side)].isSpeaking, false))
        speakers[size_t(1 - line.side)]->Play("listen");
    dialogText->SetText(line.text);
}

void ConversationScene::ShowSpeaker(const Line& line) {
    TweenClips& speaker = *speakers[size_t(line.side)];
    const bool isKnown = line.character >= 0 && size_t(line.character) < characters.size();
    speaker.GetNode().SetActive(false);  // so that the last speaker is not shown while the new picture loads
    speaker.GetNode().SetActive(isKnown);
    if (!isKnown) return;
    speaker.Get<Image>()->sprite = characters[size_t(line.character)];
    speaker.Play("say");  // undoes the dimming of the previous speaker on this side
    speaker.Play("appear");
}

void ConversationScene::OnSkip() {
    m_nextLine = m_lines.size();
    OnTap();
}

// The player can restore a game from another device instead of repeating the tutorial.
void ConversationScene::OnIPlayedBeforeButtonClick() { ScreenStack::Instance().PopUp("RestorePopupScene"); }
