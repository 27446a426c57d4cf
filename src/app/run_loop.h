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

    void Run();                                    // until the player ends it
    bool RunFrame(float seconds);                  // one of this length, for scripts; false once the program shall end
    bool SaveScreenshot(const std::string& file);  // of the last frame

private:
    static int HandleUrgentEvent(void* loop, SDL_Event* event);
    void HandleEvent(const SDL_Event& event);
    void HandleWindowEvent(uint8_t event);
    void Pause(bool isPaused);
    void Quit();
    bool UpdateIdle();
    void WaitForNextFrame();
    void PresentFrame();

    SDL_Window* m_window = nullptr;
    std::unique_ptr<Program> m_program;
    bool m_isQuitting = false, m_isPaused = false, m_isPresented = true;
    uint64_t m_frameTicks = 0, m_nextFrame = 0;  // of the processor's clock: a frame's length, when the next one is due
    uint64_t m_lastFrameHash = 0;                // of the last frame
    int m_idleFrames = 0;                        // that looked the same
};
