#pragma once
#include <string>
#include <vector>

// The game as a program of its own, played by a script.
class GameProcess {
public:
    GameProcess(const std::string& folder, const std::string& script, std::vector<std::string> options);
    ~GameProcess() { Kill(); }
    GameProcess(const GameProcess&) = delete;
    bool HasExited();
    int Wait();  // its exit code
    void Kill();
    std::string Output() const;  // by the script; and why it failed

private:
    const std::string m_outputFile;
    int m_processId = 0, m_exitStatus = 0;
};
