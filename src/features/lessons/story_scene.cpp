#include "story_scene.h"

#include "screens/screen_stack.h"
#include "ui/image.h"

#include <charconv>

static constexpr float kEntrance = 0.5f;  // real seconds until somebody speaks

static int ReadNumber(std::string_view word) {
    int number = 0;
    std::from_chars(word.data(), word.data() + word.size(), number);
    return number;
}

StoryScene::Line StoryScene::Read(std::string_view line) {
    const std::string_view who = TakeItem(line, '_'), side = TakeItem(line, '_');
    return {ReadNumber(who), ReadNumber(side) == 1, std::string(TakeItem(line, '_'))};
}

void StoryScene::Begin(const std::vector<std::string>& lines) {
    m_lines.clear();
    for (const std::string& line : lines) m_lines.push_back(Read(line));
    for (Clips* speaker : speakers) speaker->GetNode().SetActive(false);
    Start(Appearing());
}

Routine StoryScene::Appearing() {
    co_await RealSeconds(kEntrance);
    m_isOpen = true;
    OnTap();
}

void StoryScene::OnTap() {
    if (!m_isOpen || m_isClosing) return;
    if (m_next < m_lines.size()) return Speak(m_lines[m_next++]);
    m_isClosing = true;
    for (size_t i = 0; i < m_sides.size(); ++i)
        if (m_sides[i].character >= 0) speakers[i]->Play("disappear");
    dialogText->Write("");
    Finish();
}

void StoryScene::Speak(const Line& line) {
    Side& side = m_sides[size_t(line.side)];
    if (side.character != line.id) Enter(line);
    else if (!side.isSaying) speakers[size_t(line.side)]->Play("say");
    side = {line.id, true};
    if (std::exchange(m_sides[size_t(1 - line.side)].isSaying, false)) speakers[size_t(1 - line.side)]->Play("listen");
    dialogText->Write(line.text);
}

void StoryScene::Enter(const Line& line) {
    Clips& speaker = *speakers[size_t(line.side)];
    const bool isKnown = line.id >= 0 && size_t(line.id) < characters.size();
    speaker.GetNode().SetActive(isKnown);
    if (!isKnown) return;
    speaker.Get<Image>()->sprite = characters[size_t(line.id)];
    speaker.Play("say");  // who stood here before may have stepped back
    speaker.Play("appear");
}

void StoryScene::OnSkip() {
    m_next = m_lines.size();
    OnTap();
}

// The server knows him by the key of the device on which he played.
void StoryScene::OnIPlayedBeforeButtonClick() { ScreenStack::Instance().PopUp("RestorePopupScene"); }
