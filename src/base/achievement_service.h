#pragma once
#include <memory>
#include <string>

// The platform's own achievements, for example on a phone.
class AchievementService {
public:
    static inline std::unique_ptr<AchievementService> current;  // null if the platform has none

    virtual ~AchievementService() = default;
    virtual void Unlock(const std::string& key) = 0;  // may be repeated, in case the first call failed
    virtual bool Show() = 0;                          // opens the platform's list; false if the player is not signed in
};
