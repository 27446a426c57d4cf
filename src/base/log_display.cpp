#include "log_display.h"

#include "ui/text.h"

#include <deque>
#include <mutex>

REGISTER_COMPONENT(LogDisplay)

static std::mutex s_mutex;
static std::deque<std::string> s_lines;
static bool s_hasChanged = false;

void LogDisplay::Show(bool isShown) {
    if (s_instance) s_instance->GetNode().SetActive(isShown);
    else if (const Node* original = isShown ? World::Get().templates.Get("LogDisplay") : nullptr)
        Instantiate(*original, nullptr);
}

void LogDisplay::Add(const std::string& line) {
    constexpr size_t kMaxLines = 12;
    const std::lock_guard lock(s_mutex);
    if (s_lines.size() == kMaxLines) s_lines.pop_front();
    s_lines.push_back(line);
    s_hasChanged = true;
}

void LogDisplay::OnCreate() {
    s_instance = this;
    static void (*const print)(const std::string&) = Engine::onError;
    Engine::onError = [](const std::string& text) {
        if (print) print(text);
        Add(text);
    };
}

void LogDisplay::OnUpdate() {
    std::string text;
    {
        const std::lock_guard lock(s_mutex);
        if (!std::exchange(s_hasChanged, false)) return;
        for (const std::string& line : s_lines) text += line + '\n';
    }
    Get<Text>()->SetPlainText(text);
}
