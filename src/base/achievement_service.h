#pragma once
#include <memory>
#include <string>

// A platform's own achievements, for example on a phone. They replace the game's list and notices.
class AchievementService {
public:
    static inline std::unique_ptr<AchievementService> current;  // null: the game shows the achievements itself

    virtual ~AchievementService() = default;
    // The player has done `count` of `required` steps; with all of them the achievement is complete. Reports are
    // repeated, in case an earlier one failed.
    virtual void Report(const std::string& key, int count, int required) = 0;
    virtual bool Show() = 0;  // opens the platform's list; false if the player is not signed in
};
