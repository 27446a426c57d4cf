#pragma once
#include "base/singleton.h"

#include <map>
#include <string>

// Numbers that the makers of the game can change while it is out. They stand as the game was shipped:
// content/tables/RemoteConfig/defaults.csv. Nobody sends others yet.
class RemoteConfigManager : public Singleton<RemoteConfigManager> {
public:
    RemoteConfigManager();
    int GetIntValue(const std::string& name) const;  // 0, and a line in the log, for one that does not exist
    bool GetBoolValue(const std::string& name) const { return GetIntValue(name) != 0; }

private:
    std::map<std::string, int> m_values;
};
