#include "game_process.h"

#include <fcntl.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <sstream>

GameProcess::GameProcess(const std::string& folder, const std::string& script, std::vector<std::string> options)
    : m_outputFile(folder + ".txt") {
    std::filesystem::create_directories(folder);
    const std::string play = folder + ".script";
    std::ofstream(play) << script;
    std::vector<std::string> words = {GAME, "--headless", "--fast", "--data", folder, "--drive", play};
    words.insert(words.end(), options.begin(), options.end());
    std::vector<char*> pointers;
    for (std::string& word : words) pointers.push_back(word.data());
    pointers.push_back(nullptr);
    m_processId = fork();
    if (m_processId != 0) return;
    const int output = open(m_outputFile.c_str(), O_CREAT | O_TRUNC | O_WRONLY, 0600);
    dup2(output, STDOUT_FILENO), dup2(output, STDERR_FILENO);
    execv(GAME, pointers.data());
    _exit(127);
}

bool GameProcess::HasExited() {
    if (m_processId && waitpid(m_processId, &m_exitStatus, WNOHANG) == m_processId) m_processId = 0;
    return !m_processId;
}

int GameProcess::Wait() {
    if (m_processId) waitpid(m_processId, &m_exitStatus, 0);
    m_processId = 0;
    return WIFEXITED(m_exitStatus) ? WEXITSTATUS(m_exitStatus) : -1;
}

void GameProcess::Kill() {
    if (m_processId) kill(m_processId, SIGKILL), Wait();
}

std::string GameProcess::Output() const {
    std::ostringstream text;
    text << std::ifstream(m_outputFile).rdbuf();
    return text.str();
}
