#include "run_loop.h"

#include "app_events.h"
#include "launch.h"
#include "picture/headless.h"
#include "picture/renderer.h"

#include <SDL.h>

static SDL_Window* OpenWindow() {
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0 || SDL_GetNumVideoDisplays() < 1) return nullptr;
    const Launch& launch = Launch::Get();
    return SDL_CreateWindow("Valdric Kest", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, launch.width, launch.height,
                            SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
}

RunLoop::RunLoop(const std::string& content, bool headless) {
    const Launch& launch = Launch::Get();
    if (!headless) m_window = OpenWindow();
    SDL_Renderer* renderer = m_window ? MakeRenderer(m_window) : MakeHeadlessRenderer(launch.width, launch.height);
    m_program = std::make_unique<Program>(renderer, content, launch.language.empty() ? "en" : launch.language);

    int rate = 60;
    if (SDL_DisplayMode mode; m_window && SDL_GetWindowDisplayMode(m_window, &mode) == 0 && mode.refresh_rate > 0)
        rate = mode.refresh_rate;
    m_frameTicks = SDL_GetPerformanceFrequency() / uint64_t(rate);
}

RunLoop::~RunLoop() {
    AppEvents::quit.RaiseGuarded();
    m_program.reset();
    if (m_window) SDL_DestroyWindow(m_window);
}

void RunLoop::Handle(const SDL_Event& event) {
    const auto pause = [&](bool isPaused) {
        if (std::exchange(m_isPaused, isPaused) != isPaused) AppEvents::pause.RaiseGuarded(isPaused);
    };
    switch (event.type) {
        case SDL_QUIT:
        case SDL_APP_TERMINATING:
            m_ends = true;
            break;
        case SDL_APP_WILLENTERBACKGROUND:
            pause(true);
            break;
        case SDL_APP_DIDENTERFOREGROUND:
            pause(false);
            break;
        case SDL_KEYDOWN:
            if (m_window && !event.key.repeat &&
                (event.key.keysym.sym == SDLK_F11 ||
                 (event.key.keysym.sym == SDLK_RETURN && event.key.keysym.mod & KMOD_ALT))) {
                const bool isFull = SDL_GetWindowFlags(m_window) & SDL_WINDOW_FULLSCREEN_DESKTOP;
                SDL_SetWindowFullscreen(m_window, isFull ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
            }
            break;
        case SDL_WINDOWEVENT:
            switch (event.window.event) {
                case SDL_WINDOWEVENT_SIZE_CHANGED:
                    m_program->Resize(m_window);
                    break;
                case SDL_WINDOWEVENT_MINIMIZED:
                case SDL_WINDOWEVENT_HIDDEN:
                    pause(true);
                    break;
                case SDL_WINDOWEVENT_RESTORED:
                case SDL_WINDOWEVENT_SHOWN:
                    pause(false);
                    break;
                case SDL_WINDOWEVENT_FOCUS_GAINED:
                case SDL_WINDOWEVENT_FOCUS_LOST:
                    AppEvents::focus.RaiseGuarded(event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED);
                    break;
                default:
                    break;
            }
            break;
        default:
            break;
    }
    m_program->ui.input.Handle(event);
}

void RunLoop::Show() {
    if (!std::exchange(m_isShown, true) && m_window) SDL_RenderPresent(m_program->renderer);
}

// Waits for the time of the next frame, also where the screen does not hold the program back.
void RunLoop::Pace() {
    const uint64_t now = SDL_GetPerformanceCounter(), second = SDL_GetPerformanceFrequency();
    if (now < m_next) SDL_Delay(uint32_t((m_next - now) * 1000 / second));
    m_next = std::max(m_next + m_frameTicks, now);
}

bool RunLoop::Frame(float seconds) {
    Show();  // not before: a script may take a picture of the last frame
    if (!Launch::Get().fast) Pace();
    for (SDL_Event event; SDL_PollEvent(&event);) Handle(event);
    m_program->Frame(seconds);
    m_isShown = false;
    return !m_ends;
}

void RunLoop::Run() {
    const double second = double(SDL_GetPerformanceFrequency());
    for (uint64_t last = SDL_GetPerformanceCounter(); !m_ends;) {
        if (m_isPaused) {
            if (SDL_Event event; SDL_WaitEvent(&event)) Handle(event);
            last = SDL_GetPerformanceCounter();
            continue;
        }
        const uint64_t now = SDL_GetPerformanceCounter();
        Frame(Launch::Get().fast ? 1 / 60.0f : float(double(now - last) / second));
        last = now;
        Show();
    }
}

bool RunLoop::Shot(const std::string& file) { return SavePng(m_program->renderer, file); }
