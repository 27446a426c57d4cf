#include "run_loop.h"

#include "base/app_events.h"
#include "base/build_settings.h"
#include "base/device.h"
#include "base/launch_options.h"
#include "picture/background_jobs.h"
#include "picture/headless.h"
#include "picture/renderer.h"
#include "ui/picture_loading.h"

#include <SDL.h>

#include <cstdlib>

namespace {

constexpr const char* kName = "Valdric Kest";
constexpr int kIdleAfterFrames = 30;  // unchanged frames before the loop slows down
constexpr int kIdleFrameMs = 50;      // frame length while idle: delays new animations by this much at most
constexpr int kPausedFrameMs = 250;   // longest wait for a system event while paused

SDL_Window* OpenWindow() {
    if (!RunLoop::HasDisplay()) return nullptr;
    const LaunchOptions& launch = LaunchOptions::Get();
    // A click that brings the window to the front also counts. It is often meant for "Go on", since battles pause.
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    // On phones, the portrait format would make the game too small.
    SDL_SetHint(SDL_HINT_ORIENTATIONS, "LandscapeLeft LandscapeRight");
    uint32_t flags = SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    // On a small screen, the window's edges and the buttons there would be out of reach.
    constexpr int kTitleBar = 40;  // pixels
    if (SDL_Rect free;
        SDL_GetDisplayUsableBounds(0, &free) == 0 && (free.w < launch.width || free.h < launch.height + kTitleBar))
        flags |= SDL_WINDOW_MAXIMIZED;
    return SDL_CreateWindow(kName, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, launch.width, launch.height, flags);
}

}  // namespace

bool RunLoop::HasDisplay() {
#if defined(__linux__) && !defined(__ANDROID__)
    // Without a login session, Wayland's library prints errors. Use X11 there.
    if (!std::getenv("XDG_RUNTIME_DIR") && !std::getenv("WAYLAND_DISPLAY")) SDL_SetHint(SDL_HINT_VIDEODRIVER, "x11");
#endif
    SDL_SetHint(SDL_HINT_APP_NAME, kName);  // for the desktop's volume and energy settings
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    if (driver != "offscreen" && driver != "dummy" && SDL_GetNumVideoDisplays() > 0) return true;
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    return false;
}

RunLoop::RunLoop(const std::string& content, bool headless) {
    const LaunchOptions& launch = LaunchOptions::Get();
    if (!headless) m_window = OpenWindow();
    SDL_Renderer* renderer = m_window ? MakeRenderer(m_window) : MakeHeadlessRenderer(launch.width, launch.height);
    m_program = std::make_unique<Program>(renderer, content, launch.language.empty() ? "en" : launch.language);

    BackgroundJobs::isSynchronous = !m_window || launch.fast || !launch.tapScript.empty();
    int rate = 60;
    if (m_window) {
        m_program->Resize(m_window);
        if (SDL_DisplayMode mode; SDL_GetWindowDisplayMode(m_window, &mode) == 0 && mode.refresh_rate > 0)
            rate = mode.refresh_rate;
    }
    m_frameTicks = SDL_GetPerformanceFrequency() / uint64_t(rate);
    SDL_AddEventWatch(&HandleUrgentEvent, this);
}

RunLoop::~RunLoop() {
    Quit();
    SDL_DelEventWatch(&HandleUrgentEvent, this);
    m_program.reset();
    if (m_window) SDL_DestroyWindow(m_window);
}

void RunLoop::Quit() {
    if (m_isQuitting) return;
    m_isQuitting = true;
    AppEvents::quit.RaiseGuarded();
}

void RunLoop::Pause(bool isPaused) {
    if (m_isPaused == isPaused) return;
    m_isPaused = isPaused;
    AppEvents::pause.RaiseGuarded(isPaused);
}

// Handles events at once that cannot wait in the queue: a phone may stop the program before it reads them.
int RunLoop::HandleUrgentEvent(void* loop, SDL_Event* event) {
    RunLoop& self = *static_cast<RunLoop*>(loop);
    if (event->type == SDL_APP_TERMINATING) self.Quit();
    if (event->type == SDL_APP_WILLENTERBACKGROUND) self.Pause(true);
    if (event->type == SDL_APP_DIDENTERFOREGROUND) self.Pause(false);
    return 0;
}

void RunLoop::HandleWindowEvent(uint8_t event) {
    switch (event) {
        case SDL_WINDOWEVENT_SIZE_CHANGED:
            m_program->Resize(m_window);
            break;
        case SDL_WINDOWEVENT_MINIMIZED:
        case SDL_WINDOWEVENT_HIDDEN:
            Pause(true);
            break;
        case SDL_WINDOWEVENT_RESTORED:
        case SDL_WINDOWEVENT_SHOWN:
            Pause(false);
            break;
        case SDL_WINDOWEVENT_FOCUS_GAINED:
            m_hasFocus = true;
            SDL_DisableScreenSaver();
            AppEvents::focus.RaiseGuarded(true);
            break;
        case SDL_WINDOWEVENT_FOCUS_LOST:
            m_hasFocus = false;
            SDL_EnableScreenSaver();  // nobody plays: the computer may lock its screen and sleep
            AppEvents::focus.RaiseGuarded(false);
            break;
        default:
            break;
    }
}

void RunLoop::HandleEvent(const SDL_Event& event) {
    m_idleFrames = 0;
    const auto isFullScreenKey = [](const SDL_Keysym& key) {
        return key.sym == SDLK_F11 || (key.sym == SDLK_RETURN && key.mod & KMOD_ALT);
    };
    if (event.type == SDL_QUIT) Quit();
    if (event.type == SDL_WINDOWEVENT && m_window) HandleWindowEvent(event.window.event);
    if (event.type == SDL_KEYDOWN && m_window && !event.key.repeat && isFullScreenKey(event.key.keysym)) {
        const uint32_t flags = SDL_GetWindowFlags(m_window);
        if (flags & SDL_WINDOW_FULLSCREEN) {
            SDL_SetWindowFullscreen(m_window, 0);
            if (m_wasMaximized) SDL_MaximizeWindow(m_window);
        } else {
            m_wasMaximized = flags & SDL_WINDOW_MAXIMIZED;
            SDL_SetWindowFullscreen(m_window, SDL_WINDOW_FULLSCREEN_DESKTOP);
        }
        return;
    }
    m_program->ui.input.Handle(event);
}

void RunLoop::PresentFrame() {
    if (!m_isPresented && m_window && !PictureLoading::isScreenLoading) SDL_RenderPresent(m_program->renderer);
    m_isPresented = true;
}

bool RunLoop::UpdateIdle() {
    const uint64_t hash = m_program->painter.TakeFrameHash();
    m_idleFrames = hash == m_lastFrameHash ? m_idleFrames + 1 : 0;
    m_lastFrameHash = hash;
    return m_idleFrames > kIdleAfterFrames || !m_hasFocus;  // battles are paused then
}

// Limits the frame rate, also on screens without vertical synchronisation.
void RunLoop::WaitForNextFrame() {
    const uint64_t now = SDL_GetPerformanceCounter(), ticksPerSecond = SDL_GetPerformanceFrequency();
    if (now < m_nextFrame) SDL_Delay(uint32_t((m_nextFrame - now) * 1000 / ticksPerSecond));
    const int maxRate = Device::maxFrameRate;
    m_nextFrame = std::max(m_nextFrame, now) +
                  (maxRate > 0 ? std::max(m_frameTicks, ticksPerSecond / uint64_t(maxRate)) : m_frameTicks);
}

bool RunLoop::RunFrame(float seconds) {
    PresentFrame();  // only now, so that a script could take a screenshot of the last frame
    if (!LaunchOptions::Get().fast) WaitForNextFrame();
    for (SDL_Event event; SDL_PollEvent(&event);) HandleEvent(event);
    SetDrawingEnabled(m_program->renderer, m_window || !LaunchOptions::Get().fast || Device::captureFrameRate > 0);
    m_program->RunFrame(seconds);
    m_isPresented = false;
    return !m_isQuitting;
}

void RunLoop::Run() {
    const double ticksPerSecond = double(SDL_GetPerformanceFrequency());
    for (uint64_t last = SDL_GetPerformanceCounter(); !m_isQuitting;) {
        if (m_isPaused && !BuildSettings::Instance().runInBackground) {  // draw nothing while the game is hidden
            if (SDL_Event event; SDL_WaitEventTimeout(&event, kPausedFrameMs)) HandleEvent(event);
            last = SDL_GetPerformanceCounter();
            continue;
        }
        const uint64_t now = SDL_GetPerformanceCounter();
        RunFrame(LaunchOptions::Get().fast ? 1 / 60.0f : float(double(now - last) / ticksPerSecond));
        last = now;
        if (!UpdateIdle()) PresentFrame();
        else if (SDL_WaitEventTimeout(nullptr, kIdleFrameMs)) m_idleFrames = 0;
    }
}

bool RunLoop::SaveScreenshot(const std::string& file) {
    SDL_Renderer* renderer = m_program->renderer;
    if (!IsDrawingEnabled(renderer)) {
        SetDrawingEnabled(renderer, true);
        m_program->Redraw();
    }
    return SavePng(renderer, file);
}
