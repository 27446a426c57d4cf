#pragma once
#include "base/singleton.h"
#include "engine/event.h"

#include <map>
#include <string>

// Numbers that the makers of the game can change while it is out. They stand as the game was shipped:
// content/tables/RemoteConfig/defaults.csv, until the server sends others.
class RemoteValues : public Singleton<RemoteValues> {
public:
    RemoteValues();
    int GetIntValue(const std::string& name) const;  // 0, and a line in the log, for one that does not exist
    bool GetBoolValue(const std::string& name) const { return GetIntValue(name) != 0; }
    std::string GetStringValue(const std::string& name) const;  // empty: the server has sent none

    // Asks the server, until it has answered once that day: many never close the game.
    void Fetch();
    static inline Engine::Event<const std::string&> Updated;  // its values are in place; the whole answer
    void Parse(const std::string& document);                  // numbers of unknown names are left out

private:
    int64_t m_lastFetchDay = 0;
    std::map<std::string, int> m_values;
    std::map<std::string, std::string> m_texts;
};
