#pragma once
#include "base/singleton.h"
#include "engine/event.h"

#include <map>
#include <string>

// Numbers that the developers can change after the release. content/tables/RemoteConfig/defaults.csv has the defaults,
// which apply until the server sends other values.
class RemoteValues : public Singleton<RemoteValues> {
public:
    RemoteValues();
    int GetIntValue(const std::string& name) const;  // logs an unknown name and returns 0
    bool GetBoolValue(const std::string& name) const { return GetIntValue(name) != 0; }
    // The variant that the server has chosen, from 0 to `count` - 1. The first one if only newer versions of the game
    // know the server's choice.
    int GetVariant(const std::string& name, int count) const;
    std::string GetStringValue(const std::string& name) const;  // empty if the server has sent none

    // Fetches the values once a day. Call it often, since players may keep the game open for days.
    void Fetch();
    static inline Engine::Event<const std::string&> Updated;  // new values are set; the argument is the whole response
    void Parse(const std::string& document);                  // ignores numbers with unknown names

private:
    int64_t m_lastFetchDay = 0;
    std::map<std::string, int> m_values;
    std::map<std::string, std::string> m_texts;
};
