#pragma once
#include "engine/routine.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

// Files and downloads. Functions named Safe never throw: they log a failure and return false or nullopt. Writes are
// atomic: during a write, and after a crash, a file has either its old or its new content.
class Files {
public:
    static std::string ToForwardSlashes(std::string path);
    static std::string ToBackslashes(std::string path);
    static std::string GetFileExtension(const std::string& path);  // in lower case, with the dot: ".png"

    // The Find and List functions search subfolders, too, and return sorted paths. Extensions are written as
    // GetFileExtension returns them. An empty list finds all files. `findOthers` finds files without these extensions.
    // `pattern` is for the file name, such as "map_*.csv".
    static std::vector<std::string> FindFiles(const std::string& path, const std::vector<std::string>& extensions,
                                              bool findOthers = false);
    static std::vector<std::string> FindFiles(const std::string& path, const std::string& pattern);
    static std::vector<std::string> ListFiles(const std::string& path);
    static std::vector<std::string> ListFolders(const std::string& path);

    static void CreateParentFolder(const std::string& filePath);
    static void CreateFolder(const std::string& folderPath);

    // Writing creates missing folders. Reading a missing file returns nullopt.
    static bool SafeWriteAllBytes(const std::string& outFile, const std::string& bytes);
    static bool SafeWriteAllLines(const std::string& outFile, const std::vector<std::string>& lines);
    static bool SafeWriteAllText(const std::string& outFile, const std::string& text);
    static std::optional<std::string> SafeReadAllBytes(const std::string& inFile);
    static std::optional<std::vector<std::string>> SafeReadAllLines(const std::string& inFile);
    static std::optional<std::string> SafeReadAllText(const std::string& inFile);
    static bool SafeClearDir(const std::string& folderPath);
    static bool SafeDeleteDir(const std::string& folderPath);
    static bool SafeDeleteFile(const std::string& filePath);
    static bool SafeRenameFile(const std::string& sourceFileName, const std::string& destFileName);  // overwrites
    static bool SafeCopyFile(const std::string& fromFile, const std::string& toFile);
    static void DeleteDirectory(const std::string& dirPath);  // throws on failure

    // Return the bytes of a content bundle from an http, https or file URL, and block until the download has finished.
    // LoadCachedBundle downloads each URL and hash only once.
    static std::optional<std::string> LoadCachedBundle(const std::string& url, const std::string& hash);
    static std::optional<std::string> DownloadBundle(const std::string& url);

    // Downloads in the background. They are cancelled when the owner is destroyed.
    using OnFailed = std::function<void(const std::string& error)>;
    static Engine::Routine DownloadingBundle(Engine::Component& owner, int index, std::string url, std::string hash,
                                             std::function<void(int index)> onSuccess, OnFailed onFailed);
    static Engine::Routine DownloadingFile(Engine::Component& owner, std::string url,
                                           std::function<void(const std::string& bytes)> onSuccess, OnFailed onFailed);
    static inline std::string bundleFolder;  // the cache of downloaded bundles; ends with /
};
