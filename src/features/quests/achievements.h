#pragma once
#include "quest_set.h"

// Quests without a reward. Players know them as milestones, since the quest board has feats already. Test builds have
// none, because a cheat could complete them.
class Achievements {
public:
    static bool AreOpen();
    static const std::vector<std::unique_ptr<Quest>>& All();
    static const std::string& KeyOf(const Quest& achievement);  // its name for platforms
    static std::string NameKey(const std::string& key);         // of its text
    static std::string PictureOf(const std::string& key);
    static void ReportAll();  // to the platform, if that has achievements of its own
};
