#include "game_process.h"

#include <fcntl.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <sstream>

GameProcess::GameProcess(const std::string& folder, const std::string& script, std::vector<std::string> options)
    : m_output(folder + ".txt") {
    std::filesystem::create_directories(folder);
    const std::string play = folder + ".script";
    std::ofstream(play) << script;
    std::vector<std::string> words = {GAME, "--headless", "--fast", "--data", folder, "--drive", play};
    words.insert(words.end(), options.begin(), options.end());
    std::vector<char*> pointers;
    for (std::string& word : words) pointers.push_back(word.data());
    pointers.push_back(nullptr);
    m_process = fork();
    if (m_process != 0) return;
    const int output = open(m_output.c_str(), O_CREAT | O_TRUNC | O_WRONLY, 0600);
    dup2(output, STDOUT_FILENO), dup2(output, STDERR_FILENO);
    execv(GAME, pointers.data());
    _exit(127);
}

bool GameProcess::IsOver() {
    if (m_process && waitpid(m_process, &m_status, WNOHANG) == m_process) m_process = 0;
    return !m_process;
}

int GameProcess::Wait() {
    if (m_process) waitpid(m_process, &m_status, 0);
    m_process = 0;
    return WIFEXITED(m_status) ? WEXITSTATUS(m_status) : -1;
}

void GameProcess::Kill() {
    if (m_process) kill(m_process, SIGKILL), Wait();
}

std::string GameProcess::Printed() const {
    std::ostringstream text;
    text << std::ifstream(m_output).rdbuf();
    return text.str();
}
