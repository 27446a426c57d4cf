#pragma once
#include "program.h"

#include <memory>

struct SDL_Window;

// Runs the program in its window, or without one where there is no display: events of the system, frames, their pace.
class RunLoop {
public:
    RunLoop(const std::string& content, bool headless);
    ~RunLoop();
    void Run();                 // until the player ends it
    bool Frame(float seconds);  // one frame of this length, for scripts; false once the program shall end
    bool Shot(const std::string& file);  // the last frame
    bool HasWindow() const { return m_window; }

private:
    void Handle(const union SDL_Event& event);
    void Pace();
    void Show();
    SDL_Window* m_window = nullptr;
    std::unique_ptr<Program> m_program;
    bool m_ends = false, m_isPaused = false, m_isShown = true;
    uint64_t m_next = 0;  // when the next frame is due
    uint64_t m_frameTicks = 0;
};
