#pragma once
#include "profile/profile_fixture.h"

// All that is stored of a player at some moment, to go back there. An empty one is that of a new player.
class StoredGame {
public:
    static StoredGame Now() {
        AutoSaver::Instance()->CheckAndSaveData();
        const Settings& settings = Settings::Get();
        StoredGame game;
        for (const std::string& key : settings.KeysFrom(""))
            if (const std::string text = settings.GetString(key); !text.empty()) game.m_entries.push_back({key, text});
            else game.m_entries.push_back({key, settings.GetLong(key)});
        return game;
    }
    void Load() const {
        AutoSaver::Instance()->ClearStack();
        Settings& settings = Settings::Get();
        for (const std::string& key : settings.KeysFrom("")) settings.Delete(key);
        settings.Write(m_entries);
        PlayerProfile::Forget();
        PlayerProfile::Instance().LoadData();
    }

private:
    std::vector<Settings::Entry> m_entries;
};
