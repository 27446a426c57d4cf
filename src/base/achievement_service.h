#pragma once
#include <memory>
#include <string>

// The platform's own list of what players have achieved, such as phones have.
class AchievementService {
public:
    static inline std::unique_ptr<AchievementService> current;  // none on this platform: nothing is counted for it

    virtual ~AchievementService() = default;
    virtual void Unlock(const std::string& key) = 0;  // also again: it may not have been heard the first time
    virtual bool Show() = 0;                          // the list itself; false: the player has not signed in there
};
