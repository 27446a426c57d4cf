#pragma once
#include <string>
#include <vector>

// The game as a process of its own, played by a script.
class GameProcess {
public:
    GameProcess(const std::string& folder, const std::string& script, std::vector<std::string> options);
    ~GameProcess() { Kill(); }
    GameProcess(const GameProcess&) = delete;
    bool HasExited();
    int Wait();  // returns the exit code
    void Kill();
    std::string Output() const;  // what the script has printed, and the reason if it failed

private:
    const std::string m_outputFile;
    int m_processId = 0, m_exitStatus = 0;
};
