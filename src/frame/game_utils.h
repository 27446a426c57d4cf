#pragma once
#include <optional>
#include <string>

// Files of the player's own. A failure is logged and told; whoever reads them at that moment, or after a crash, finds
// the old file or the new one, never a part.
class GameUtils {
public:
    static bool SafeWriteAllText(const std::string& file, const std::string& text);  // makes its folder, too
    static std::optional<std::string> SafeReadAllText(const std::string& file);      // none when there is no such file
    static bool SafeCopyFile(const std::string& from, const std::string& to);
    static bool SafeRenameFile(const std::string& from, const std::string& to);  // replaces what is there
};
