#pragma once
#include "engine/routine.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

// Files and downloads. What is called safe never throws: a failure is logged and told. Whoever reads a file while it is
// written, or after a crash, finds the old one or the new one, never a part.
class Files {
public:
    static std::string ToForwardSlashes(std::string path);         // with / between the folders
    static std::string ToBackslashes(std::string path);            // with backslashes
    static std::string GetFileExtension(const std::string& path);  // ".png", always in lower case

    // With all folders below; sorted. Extensions as GetFileExtension gives them, none for every file.
    static std::vector<std::string> FindFiles(const std::string& path, const std::vector<std::string>& extensions,
                                              bool exclude = false);
    static std::vector<std::string> FindFiles(const std::string& path, const std::string& pattern);
    static std::vector<std::string> ListFiles(const std::string& path);
    static std::vector<std::string> ListFolders(const std::string& path);

    static void CreateParentFolder(const std::string& filePath);
    static void CreateFolder(const std::string& folderPath);

    // Writing makes the file's folder, too. Reading gives none when there is no such file.
    static bool SafeWriteAllBytes(const std::string& outFile, const std::string& bytes);
    static bool SafeWriteAllLines(const std::string& outFile, const std::vector<std::string>& lines);
    static bool SafeWriteAllText(const std::string& outFile, const std::string& text);
    static std::optional<std::string> SafeReadAllBytes(const std::string& inFile);
    static std::optional<std::vector<std::string>> SafeReadAllLines(const std::string& inFile);
    static std::optional<std::string> SafeReadAllText(const std::string& inFile);
    static bool SafeClearDir(const std::string& folderPath);
    static bool SafeDeleteDir(const std::string& folderPath);
    static bool SafeDeleteFile(const std::string& filePath);
    static bool SafeRenameFile(const std::string& sourceFileName, const std::string& destFileName);  // replaces
    static bool SafeCopyFile(const std::string& fromFile, const std::string& toFile);
    static void DeleteDirectory(const std::string& dirPath);  // throws

    // A content bundle's bytes, from the internet or a file:// address. With a hash it is downloaded only once.
    static std::optional<std::string> LoadCachedBundle(const std::string& assetBundleName, const std::string& hash);
    static std::optional<std::string> DownloadBundle(const std::string& assetBundleName);

    // The same without holding up the game; they end with their owner.
    using OnFailed = std::function<void(const std::string& error)>;
    static Engine::Routine DownloadingBundle(Engine::Component& owner, int index, std::string url, std::string hash,
                                             std::function<void(int index)> onSuccess, OnFailed onFailed);
    static Engine::Routine DownloadingFile(Engine::Component& owner, std::string url,
                                           std::function<void(const std::string& bytes)> onSuccess, OnFailed onError);
    static inline std::string bundleFolder;  // where downloaded bundles are kept
};
