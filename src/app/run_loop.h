#pragma once
#include "program.h"

#include <memory>

struct SDL_Window;
union SDL_Event;

// Runs the program in its window, or without one where there is no display: the system's events, frames, their pace.
class RunLoop {
public:
    RunLoop(const std::string& content, bool headless);
    ~RunLoop();
    RunLoop(const RunLoop&) = delete;
    static bool HasDisplay();
    bool HasWindow() const { return m_window; }

    void Run();                          // until the player ends it
    bool Frame(float seconds);           // one of this length, for scripts; false once the program shall end
    bool Shot(const std::string& file);  // of the last frame

private:
    static int HandleAtOnce(void* loop, SDL_Event* event);
    void Handle(const SDL_Event& event);
    void HandleWindow(uint8_t event);
    void Pause(bool isPaused);
    void End();
    bool IsStill();
    void Wait();
    void Show();

    SDL_Window* m_window = nullptr;
    std::unique_ptr<Program> m_program;
    bool m_ends = false, m_isPaused = false, m_isShown = true;
    uint64_t m_frameTicks = 0, m_next = 0;  // of the processor's clock: a frame's length, when the next one is due
    uint64_t m_look = 0;                    // of the last frame
    int m_stillFrames = 0;                  // that looked the same
};
