#include "game_utils.h"

#include "log.h"

#include <filesystem>
#include <fstream>

namespace fs = std::filesystem;

static bool Tell(const char* what, const std::string& file, const std::error_code& error) {
    if (error) Log::Error(std::string("[Files] ") + what + " " + file + ": " + error.message());
    return !error;
}

bool GameUtils::SafeWriteAllText(const std::string& file, const std::string& text) {
    std::error_code error;
    if (const fs::path folder = fs::path(file).parent_path(); !folder.empty()) fs::create_directories(folder, error);
    const std::string unfinished = file + ".new";
    std::ofstream stream(unfinished, std::ios::binary);
    stream << text;
    stream.close();
    if (!stream) return Tell("cannot write", file, std::make_error_code(std::errc::io_error));
    return SafeRenameFile(unfinished, file);
}

std::optional<std::string> GameUtils::SafeReadAllText(const std::string& file) {
    std::ifstream stream(file, std::ios::binary);
    if (!stream) return std::nullopt;
    return std::string(std::istreambuf_iterator<char>(stream), {});
}

bool GameUtils::SafeCopyFile(const std::string& from, const std::string& to) {
    const std::optional<std::string> text = SafeReadAllText(from);
    return text && SafeWriteAllText(to, *text);
}

bool GameUtils::SafeRenameFile(const std::string& from, const std::string& to) {
    std::error_code error;
    fs::rename(from, to, error);
    return Tell("cannot replace", to, error);
}
