#include "script_runner.h"

#include "dropdown.h"
#include "input_field.h"
#include "list_view.h"
#include "picture/camera.h"
#include "progress_bar.h"
#include "screen_checker.h"
#include "slider.h"
#include "text.h"
#include "toggle.h"
#include "ui.h"

#include <SDL.h>

#include <algorithm>
#include <istream>
#include <map>
#include <ostream>
#include <sstream>

namespace {

constexpr float kFrameSeconds = 1 / 60.0f, kTapSeconds = 0.05f;

void FindBelow(const Node& top, std::string_view path, std::vector<Node*>& matches) {
    for (Node* child : top.Children()) {
        const size_t length = child->name.size();  // names may contain slashes
        if (child->name == path) matches.push_back(child);
        else if (path.starts_with(child->name) && path[length] == '/')
            FindBelow(*child, path.substr(length + 1), matches);
        FindBelow(*child, path, matches);
    }
}
// Active objects come first, because a closed screen of the same name may still exist.
std::vector<Node*> FindAll(std::string_view path) {
    std::vector<Node*> matches;
    FindBelow(World::Get().Root(), path, matches);
    std::stable_partition(matches.begin(), matches.end(), [](const Node* node) { return node->IsActive(); });
    return matches;
}
Node* FindObject(std::string_view path) {
    const auto matches = FindAll(path);
    return matches.empty() ? nullptr : matches[0];
}

// Whether the object is active, or inside a closed dropdown that the player can open.
bool IsReachable(const Node& node) {
    const auto isClosedDropdown = [](const Dropdown* dropdown) { return dropdown && dropdown->toggle->IsActive(); };
    for (const Node* above = &node; above; above = above->Parent())
        if (!above->IsActiveSelf() && !isClosedDropdown(above->Get<Dropdown>())) return false;
    return true;
}

std::string PathOf(const Node* node) {
    std::string path;
    for (; node && node != &World::Get().Root(); node = node->Parent()) path = "/" + node->name + path;
    return path.empty() ? path : path.substr(1);
}

std::string ShownState(const Node& node) {
    if (const Slider* slider = node.Get<Slider>()) return WriteText(slider->value);
    if (const Toggle* toggle = node.Get<Toggle>()) return toggle->isOn ? "on" : "off";
    if (const InputField* field = node.Get<InputField>()) return field->Value();
    if (const ProgressBar* bar = node.Get<ProgressBar>()) return WriteText(bar->value);
    if (Text* text = node.GetInChildren<Text>()) return text->ShownText();
    return "";
}

void WriteTree(const Node& node, int depth, std::ostream& out) {
    for (const Node* child : node.Children()) {
        if (!child->IsActiveSelf() && !child->Get<Dropdown>()) continue;
        out << std::string(size_t(depth) * 2, ' ') << child->name;
        for (const Component* component : child->Components()) out << " " << component->GetType().name;
        if (Text* text = child->Get<Text>()) out << " \"" << text->ShownText() << "\"";
        out << "\n";
        WriteTree(*child, depth + 1, out);
    }
}

bool ReadNumber(const std::string& text, float& number) {
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size();
}

}  // namespace

void ScriptRunner::RunFrames(float seconds) {
    for (int frames = std::max(1, int(std::lround(seconds / kFrameSeconds))); frames > 0; --frames)
        m_runFrame(kFrameSeconds);
}

void ScriptRunner::SendMouse(uint32_t type, Vec2 pixel) {
    pixel = pixel * (1 / Ui::Get().pixelsPerPoint);
    SDL_Event event{};
    event.type = type;
    if (type == SDL_MOUSEMOTION) {
        event.motion.x = int(std::lround(pixel.x));
        event.motion.y = int(std::lround(pixel.y));
    } else {
        event.button.button = SDL_BUTTON_LEFT;
        event.button.x = int(std::lround(pixel.x));
        event.button.y = int(std::lround(pixel.y));
    }
    Ui::Get().input.Handle(event);
}

// Finds the pixel to touch, for the first object at this path that can be touched. Returns an error if there is none.
std::string ScriptRunner::FindTouchPoint(const std::string& path, Vec2& pixel) {
    std::string error;
    for (const Node* node : FindAll(path)) {
        const std::string reason = FindTouchPoint(path, *node, pixel);
        if (reason.empty()) return "";
        if (error.empty()) error = reason;
    }
    return error.empty() ? "there is no " + path : error;
}

std::string ScriptRunner::FindTouchPoint(const std::string& path, const Node& object, Vec2& pixel) {
    const Node* node = &object;
    if (!node->IsActive() && IsReachable(*node))
        if (const std::string error = OpenDropdown(*node); !error.empty()) return error;
    if (!node->IsActive()) {
        const Node* inactive = node;
        for (const Node* above = node; above; above = above->Parent())
            if (!above->IsActiveSelf()) inactive = above;
        return path + " is not active: " + (inactive == node ? "it" : PathOf(inactive)) + " is switched off";
    }
    if (!node->GetInParents<Canvas>() && Camera::Main()) {  // an object in the battle
        pixel = Camera::Main()->ToScreen(node->Position());
        const Vec2 screen = Ui::Get().Pixels();
        if (pixel.x < 0 || pixel.y < 0 || pixel.x > screen.x || pixel.y > screen.y) return path + " is out of sight";
        const Node* above = Ui::Get().FindNodeAt(pixel);
        return above ? path + " is covered by " + PathOf(above) : "";
    }
    const LayoutFrame frame = Layout::FrameOf(*node);
    pixel = frame.Middle();
    if (!frame.Contains(pixel)) return path + " is not on the screen or scrolled out of sight";
    const Node* hit = Ui::Get().FindNodeAt(pixel);
    for (const Node* above = hit; above; above = above->Parent())
        if (above == node) return "";
    const Touchable* wanted = node->GetInParents<Touchable>();
    if (hit && wanted && hit->GetInParents<Touchable>() == wanted) return "";
    return hit ? path + " is covered by " + PathOf(hit) : path + " takes no touches";
}

std::string ScriptRunner::OpenDropdown(const Node& node) {
    constexpr float kOpening = 0.3f;
    const Node& opener = node.GetInParents<Dropdown>()->toggle->GetNode();
    Vec2 at;
    if (const std::string error = FindTouchPoint(PathOf(&opener), opener, at); !error.empty()) return error;
    Click(at, kTapSeconds);
    RunFrames(kOpening);
    return "";
}

bool ScriptRunner::Run(std::istream& script, std::ostream& out, std::ostream* errors) {
    int number = 0;
    for (std::string line; std::getline(script, line);) {
        ++number;
        if (line.empty() || line[0] == '#') continue;
        const std::string error = RunLine(line, out);
        if (error.empty()) continue;
        (errors ? *errors : out) << "line " << number << ": " << line << ": " << error << std::endl;
        return false;
    }
    return true;
}

std::string ScriptRunner::RunLine(const std::string& line, std::ostream& out) {
    static const std::map<std::string_view, std::string (ScriptRunner::*)(const Command&)> handlers = {
        {"tap", &ScriptRunner::Tap},
        {"hold", &ScriptRunner::Tap},
        {"drag", &ScriptRunner::Drag},
        {"type", &ScriptRunner::Type},
        {"back", &ScriptRunner::Back},
        {"wait", &ScriptRunner::Wait},
        {"gone", &ScriptRunner::Wait},
        {"run", &ScriptRunner::RunSeconds},
        {"language", &ScriptRunner::SetLanguage},
        {"shot", &ScriptRunner::SaveScreenshot},
        {"print", &ScriptRunner::Print},
        {"expect", &ScriptRunner::Expect},
        {"tree", &ScriptRunner::Tree},
        {"inspect", &ScriptRunner::Inspect}};
    std::istringstream words(line);
    std::string name, path, rest;
    words >> name >> path;
    std::getline(words >> std::ws, rest);
    const bool isPress = name == "tap" || name == "hold" || name == "back";
    while (isPress && !Ui::Get().input.IsReadyForTap())
        RunFrames(kFrameSeconds);  // until the game accepts the next tap
    const auto found = handlers.find(name);
    return found == handlers.end() ? "unknown command" : (this->*found->second)({name, path, rest, out});
}

std::string ScriptRunner::Tap(const Command& command) {
    Vec2 at;
    const bool isPlace = ReadNumber(command.path, at.x) && ReadNumber(command.rest, at.y);
    if (isPlace) at = at * Ui::Get().Scale();
    else if (const std::string error = FindTouchPoint(command.path, at); !error.empty()) return error;
    Click(at, command.name == "hold" ? 0.7f : kTapSeconds);
    return "";
}

void ScriptRunner::Click(Vec2 at, float seconds) {
    SendMouse(SDL_MOUSEBUTTONDOWN, at);
    RunFrames(seconds);
    SendMouse(SDL_MOUSEBUTTONUP, at);
    RunFrames(kFrameSeconds);
}

std::string ScriptRunner::Drag(const Command& command) {
    Vec2 from, to, distance;
    if (const std::string error = FindTouchPoint(command.path, from); !error.empty()) return error;
    std::istringstream numbers(command.rest);
    if (numbers >> distance.x >> distance.y) to = from + distance * Ui::Get().Scale();
    else if (const Node* target = FindObject(command.rest)) to = Layout::FrameOf(*target).Middle();
    else return "there is no " + command.rest;
    SendMouse(SDL_MOUSEBUTTONDOWN, from);
    for (int i = 1; i <= 12; ++i) {
        SendMouse(SDL_MOUSEMOTION, from + (to - from) * (float(i) / 12));
        RunFrames(kFrameSeconds);
    }
    SendMouse(SDL_MOUSEBUTTONUP, to);
    RunFrames(kFrameSeconds);
    return "";
}

std::string ScriptRunner::Type(const Command& command) {
    Input& input = Ui::Get().input;
    if (!input.Focus()) return "no field has the keyboard";
    const std::string text = command.rest.empty() ? command.path : command.path + " " + command.rest;
    for (size_t at = 0; at < text.size();) {  // an SDL event holds less than 32 bytes
        size_t end = std::min(at + 24, text.size());
        while (end < text.size() && (uint8_t(text[end]) & 0xc0) == 0x80) --end;
        SDL_Event event{};
        event.type = SDL_TEXTINPUT;
        text.copy(event.text.text, end - at, at);
        input.Handle(event);
        at = end;
    }
    RunFrames(kFrameSeconds);
    return "";
}

std::string ScriptRunner::Back(const Command&) {
    SDL_Event event{};
    event.key.keysym.sym = SDLK_ESCAPE;
    for (const uint32_t type : {SDL_KEYDOWN, SDL_KEYUP}) {
        event.type = type;
        Ui::Get().input.Handle(event);
        RunFrames(kFrameSeconds);
    }
    return "";
}

std::string ScriptRunner::Wait(const Command& command) {
    const bool shouldExist = command.name == "wait";
    const auto exists = [&] {
        const auto matches = FindAll(command.path);
        return std::ranges::any_of(matches, [](const Node* node) { return IsReachable(*node); });
    };
    float seconds = 0;
    if (!ReadNumber(command.rest, seconds)) seconds = 5;
    for (int frames = int(seconds / kFrameSeconds); exists() != shouldExist; --frames) {
        if (frames <= 0) return shouldExist ? "it did not come" : "it is still there";
        RunFrames(kFrameSeconds);
    }
    return "";
}

std::string ScriptRunner::RunSeconds(const Command& command) {
    float seconds = 0;
    if (!ReadNumber(command.path, seconds)) return "how many seconds?";
    RunFrames(seconds);
    return "";
}

std::string ScriptRunner::SetLanguage(const Command& command) {
    if (!Ui::Get().texts.SetLanguage(command.path)) return "there is no such language";
    RunFrames(kFrameSeconds);
    return "";
}

std::string ScriptRunner::SaveScreenshot(const Command& command) {
    return m_saveScreenshot(command.path) ? "" : "cannot write it";
}

std::string ScriptRunner::Print(const Command& command) {
    const Node* node = FindObject(command.path);
    if (!node) return "there is no " + command.path;
    command.out << ShownState(*node) << std::endl;  // flushed, because another program may wait for this line
    return "";
}

std::string ScriptRunner::Expect(const Command& command) {
    const Node* node = FindObject(command.path);
    if (!node) return "there is no " + command.path;
    const std::string state = ShownState(*node);
    return state == command.rest ? "" : "it says \"" + state + "\"";
}

std::string ScriptRunner::Tree(const Command& command) {
    const Node* node = command.path.empty() ? &World::Get().Root() : FindObject(command.path);
    if (!node) return "there is no " + command.path;
    WriteTree(*node, 0, command.out);
    return "";
}

std::string ScriptRunner::Inspect(const Command& command) {
    for (const ScreenChecker::Flaw& flaw : ScreenChecker::Check())
        command.out << flaw.path << ": " << flaw.what << "\n";
    return "";
}
