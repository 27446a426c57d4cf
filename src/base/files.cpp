#include "files.h"

#include "log.h"

#include <fnmatch.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <sstream>

namespace fs = std::filesystem;

static bool Succeeded(const char* operation, const std::string& path, const std::error_code& error,
                      const char* with = " with err = ") {
    if (error) Log::Error(std::string(operation) + " failed! path = " + path + with + error.message());
    return !error;
}
static std::error_code IoError() { return std::make_error_code(std::errc::io_error); }

std::string Files::ToForwardSlashes(std::string path) {
    std::ranges::replace(path, '\\', '/');
    return path;
}
std::string Files::ToBackslashes(std::string path) {
    std::ranges::replace(path, '/', '\\');
    return path;
}
std::string Files::GetFileExtension(const std::string& path) {
    std::string extension = fs::path(path).extension().string();
    std::ranges::transform(extension, extension.begin(),
                           [](unsigned char letter) { return char(std::tolower(letter)); });
    return extension;
}

template<class Test>
static std::vector<std::string> ListRecursively(const std::string& path, Test test) {
    std::vector<std::string> found;
    std::error_code error;
    for (fs::recursive_directory_iterator entry(path, error), end; !error && entry != end; entry.increment(error))
        if (test(*entry)) found.push_back(entry->path().string());
    std::ranges::sort(found);
    return found;
}

std::vector<std::string> Files::FindFiles(const std::string& path, const std::vector<std::string>& extensions,
                                          bool findOthers) {
    return ListRecursively(path, [&](const fs::directory_entry& entry) {
        if (!entry.is_regular_file()) return false;
        const bool isListed = std::ranges::count(extensions, GetFileExtension(entry.path().string())) > 0;
        return extensions.empty() || isListed != findOthers;
    });
}
std::vector<std::string> Files::FindFiles(const std::string& path, const std::string& pattern) {
    return ListRecursively(path, [&](const fs::directory_entry& entry) {
        return entry.is_regular_file() && fnmatch(pattern.c_str(), entry.path().filename().c_str(), 0) == 0;
    });
}
std::vector<std::string> Files::ListFiles(const std::string& path) {
    return FindFiles(path, std::vector<std::string>{});
}
std::vector<std::string> Files::ListFolders(const std::string& path) {
    return ListRecursively(path, [](const fs::directory_entry& entry) { return entry.is_directory(); });
}

// Ignores errors: the following write into the folder reports them.
void Files::CreateParentFolder(const std::string& filePath) { CreateFolder(fs::path(filePath).parent_path().string()); }
void Files::CreateFolder(const std::string& folderPath) {
    std::error_code error;
    if (!folderPath.empty()) fs::create_directories(folderPath, error);
}

static bool Write(const char* operation, const std::string& file, const std::string& bytes) {
    if (file.empty()) return false;
    Files::CreateParentFolder(file);
    const std::string temporaryFile = file + ".new";
    std::ofstream stream(temporaryFile, std::ios::binary);
    stream << bytes;
    stream.close();
    std::error_code error = stream ? std::error_code() : IoError();
    if (!error) fs::rename(temporaryFile, file, error);
    return Succeeded(operation, file, error);
}
bool Files::SafeWriteAllBytes(const std::string& outFile, const std::string& bytes) {
    return Write("SafeWriteAllBytes", outFile, bytes);
}
bool Files::SafeWriteAllLines(const std::string& outFile, const std::vector<std::string>& lines) {
    std::string text;
    for (const std::string& line : lines) text += line + "\n";
    return Write("SafeWriteAllLines", outFile, text);
}
bool Files::SafeWriteAllText(const std::string& outFile, const std::string& text) {
    return Write("SafeWriteAllText", outFile, text);
}

static std::optional<std::string> Read(const char* operation, const std::string& file) {
    std::error_code error;
    if (!fs::exists(file, error)) return std::nullopt;
    std::ifstream stream(file, std::ios::binary);
    std::ostringstream bytes;
    if (stream && stream.peek() != EOF) bytes << stream.rdbuf();
    const bool isRead = stream.is_open() && !stream.bad() && bytes && !fs::is_directory(file, error);
    return Succeeded(operation, file, isRead ? std::error_code() : IoError()) ? std::optional(bytes.str())
                                                                              : std::nullopt;
}
std::optional<std::string> Files::SafeReadAllBytes(const std::string& inFile) {
    return Read("SafeReadAllBytes", inFile);
}
std::optional<std::string> Files::SafeReadAllText(const std::string& inFile) { return Read("SafeReadAllText", inFile); }
std::optional<std::vector<std::string>> Files::SafeReadAllLines(const std::string& inFile) {
    const std::optional<std::string> text = Read("SafeReadAllLines", inFile);
    if (!text) return std::nullopt;
    std::vector<std::string> lines;
    std::istringstream stream(*text);
    for (std::string line; std::getline(stream, line); lines.push_back(line))
        if (line.ends_with('\r')) line.pop_back();
    return lines;
}

bool Files::SafeClearDir(const std::string& folderPath) {
    if (folderPath.empty()) return true;
    std::error_code error;
    fs::remove_all(folderPath, error);
    if (!error) fs::create_directories(folderPath, error);
    return Succeeded("SafeClearDir", folderPath, error);
}
bool Files::SafeDeleteDir(const std::string& folderPath) {
    std::error_code error;
    if (!folderPath.empty()) fs::remove_all(folderPath, error);
    return Succeeded("SafeDeleteDir", folderPath, error, " with err: ");
}
bool Files::SafeDeleteFile(const std::string& filePath) {
    std::error_code error;
    if (!filePath.empty()) fs::remove(filePath, error);
    return Succeeded("SafeDeleteFile", filePath, error, " with err: ");
}
bool Files::SafeRenameFile(const std::string& sourceFileName, const std::string& destFileName) {
    if (sourceFileName.empty()) return false;
    std::error_code error;
    fs::rename(sourceFileName, destFileName, error);
    return Succeeded("SafeRenameFile", sourceFileName, error, " with err: ");
}
bool Files::SafeCopyFile(const std::string& fromFile, const std::string& toFile) {
    const std::optional<std::string> bytes = Read("SafeCopyFile", fromFile);
    return bytes && Write("SafeCopyFile", toFile, *bytes);
}
void Files::DeleteDirectory(const std::string& dirPath) { fs::remove_all(dirPath); }
