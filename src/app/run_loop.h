#pragma once
#include "program.h"

#include <memory>

struct SDL_Window;
union SDL_Event;

// Runs the program's main loop: handles system events and limits the frame rate. Works without a window where there is
// no display.
class RunLoop {
public:
    RunLoop(const std::string& content, bool headless);
    ~RunLoop();
    RunLoop(const RunLoop&) = delete;
    static bool HasDisplay();
    bool HasWindow() const { return m_window; }

    void Run();                    // returns when the player quits
    bool RunFrame(float seconds);  // returns false once the program should end
    bool SaveScreenshot(const std::string& file);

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
    bool m_isQuitting = false, m_isPaused = false, m_hasFocus = true, m_isPresented = true;
    bool m_wasMaximized = false;  // before full screen
    // In ticks of SDL's performance counter: the length of a frame and the time of the next one.
    uint64_t m_frameTicks = 0, m_nextFrame = 0;
    uint64_t m_lastFrameHash = 0;  // to detect frames without a change
    int m_idleFrames = 0;          // number of frames in a row that looked the same
};
