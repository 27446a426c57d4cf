#include "server_fixture.h"

#include <signal.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstring>
#include <fstream>

using nlohmann::json;

json TestSettings(int64_t seasonSeconds) {
    json settings = json::parse(std::ifstream("content/server.json"));
    settings["cup"]["1"]["0"] = seasonSeconds;
    settings["cup"]["7"]["1"]["10"] = 17;  // fixed points, so that changes of the game's balance do not matter
    for (json& gift : settings["giftCodes"]) gift["until"] = GameServer::SystemClock() / 1000 + 365 * 86400;
    settings["cupRuns"]["fastest"] = 10000;  // tests play faster than the clock
    return settings;
}

json MakeCupResult(const json& settings, int season, int points) {
    const json &turns = settings["cupTurns"]["maps"], &worth = settings["cup"]["7"]["1"];
    const json& map = settings["cupWaves"][turns[size_t(season - 1) % turns.size()].get<size_t>()];
    const int perSecond = settings["cup"]["7"]["0"], early = settings["cupRuns"]["earlySecondsPerWave"];
    const size_t again = map["again"], first = map["waves"].size();
    std::map<std::string, int> beaten;
    int waves = 0;
    double seconds = 0;
    for (; waves < map["all"] && points > waves * early * perSecond; waves++) {
        const size_t wave = size_t(waves);
        const json& like = map["waves"][wave < first ? wave : again + (wave - first) % (first - again)];
        seconds += like[0].get<double>();
        for (const auto& [enemy, count] : like[1].items())
            for (int i = 0; i < count && points >= worth[enemy]; i++)
                points -= worth[enemy].get<int>(), beaten[enemy]++;
    }
    return {{"1", season},       {"2", waves}, {"3", points / perSecond}, {"4", beaten},
            {"5", int(seconds)}, {"6", {0}},   {"7", json::object()}};
}

TemporaryFolder::TemporaryFolder() {
    // Prefers a folder in memory: the disk is slow, and not what these tests are about.
    const std::filesystem::path memory = "/dev/shm";
    constexpr uintmax_t kEnough = 1 << 30;
    std::error_code missing;
    const auto space = std::filesystem::space(memory, missing);
    const bool isEnough = !missing && space.available >= kEnough;
    path = (isEnough ? memory : std::filesystem::temp_directory_path()) / "valdric_server_XXXXXX";
    if (!mkdtemp(path.data())) throw std::runtime_error("no folder");
}

TestPlayer::TestPlayer(const json& settings)
    : giftKey(settings["keys"]["giftCode"]), encryption(settings["keys"]["password"], settings["keys"]["salt"]) {
    credentials.token = ClientCredentials::MakeRandomId();
    credentials.clientKey = settings["keys"]["client"], credentials.passphrase = settings["keys"]["passphrase"];
}

Request TestPlayer::MakeGetRequest(const std::string& path, Fields query, int64_t now) const {
    return {"GET", path, std::move(query), credentials.MakeSecuredHeaders(encryption, now), ""};
}
Request TestPlayer::MakePostRequest(const std::string& path, Fields form, const std::string& body, int64_t now) const {
    return {"POST", path, std::move(form), credentials.MakeSecuredHeaders(encryption, now), body};
}
Request TestPlayer::MakeGiftRequest(const std::string& code, int64_t now) const {
    std::string upper = code;
    std::erase(upper, ' ');
    for (char& letter : upper) letter = char(std::toupper(letter));
    const std::string time = std::to_string(now);
    return {"POST",
            "giftcode/claim",
            {{"auth_provider", "12"},
             {"auth_token", credentials.token},
             {"code", code},
             {"game_id", "1"},
             {"create_time", time},
             {"hash", HashHelper::HashSHA256("12" + credentials.token + upper + "1" + time + giftKey)}},
            {{"api_version", "1"}},
            ""};
}

ServerProcess::ServerProcess(const std::string& folder, std::vector<std::string> more, unsigned maxFiles) {
    const std::string settings = folder + "/settings.json";
    std::ofstream(settings) << TestSettings();
    int pipes[2];
    if (pipe(pipes)) throw std::runtime_error("no pipe");
    m_processId = fork();
    if (m_processId == 0) {
        dup2(pipes[1], STDOUT_FILENO), close(pipes[0]), close(pipes[1]);
        std::vector<std::string> words = {SERVER, "--port", "0", "--data", folder, "--settings", settings};
        words.insert(words.end(), more.begin(), more.end());
        std::vector<char*> pointers;
        for (std::string& word : words) pointers.push_back(word.data());
        pointers.push_back(nullptr);
        const rlimit files{maxFiles, maxFiles};
        if (maxFiles) setrlimit(RLIMIT_NOFILE, &files);
        execv(SERVER, pointers.data());
        _exit(127);
    }
    close(pipes[1]);
    char line[100] = "", url[100] = "";
    const ssize_t size = read(pipes[0], line, sizeof line - 1);
    close(pipes[0]);
    if (size <= 0 || std::sscanf(line, "Listening on %s", url) != 1) throw std::runtime_error("It does not listen");
    address = url;
}

int ServerProcess::Stop() {
    if (!m_processId) return -1;
    int status = 0;
    kill(m_processId, SIGTERM), waitpid(m_processId, &status, 0);
    m_processId = 0;
    return WIFEXITED(status) ? WEXITSTATUS(status) : -1;
}

void ServerProcess::Kill() { kill(m_processId, SIGKILL), waitpid(m_processId, nullptr, 0), m_processId = 0; }

size_t ServerProcess::ResidentKilobytes() const {
    std::ifstream status("/proc/" + std::to_string(m_processId) + "/status");
    size_t kilobytes = 0;
    for (std::string line; std::getline(status, line);) std::sscanf(line.c_str(), "VmRSS: %zu", &kilobytes);
    return kilobytes;
}

double ServerProcess::CpuSeconds() const {
    clockid_t clock;
    timespec time{};
    if (clock_getcpuclockid(m_processId, &clock) == 0) clock_gettime(clock, &time);
    return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}

std::string GetStartError(const std::string& folder, const std::string& options) {
    const std::filesystem::path server = SERVER;
    const std::string command = "cd " + folder + " && PATH=" + server.parent_path().string() + ":$PATH timeout 10 " +
                                server.filename().string() + " --port 0 --data . " + options + " 2>&1";
    FILE* const output = popen(command.c_str(), "r");
    char text[500] = "";
    text[std::fread(text, 1, sizeof text - 1, output)] = 0;
    const int result = pclose(output);
    if (result != 1 << 8 && result != 2 << 8) throw std::runtime_error("the server started, or crashed: " + command);
    return text;
}
