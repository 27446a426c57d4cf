#pragma once
#include "profile/profile_fixture.h"

// Everything that is stored about a player at one moment, to restore it later. An empty snapshot is a new player's.
class GameSnapshot {
public:
    static GameSnapshot Capture() {
        AutoSaver::Instance()->SaveMarked();
        const LocalStorage& settings = LocalStorage::Get();
        GameSnapshot game;
        for (const std::string& key : settings.KeysWithPrefix(""))
            if (const std::string text = settings.GetString(key); !text.empty()) game.m_entries.push_back({key, text});
            else game.m_entries.push_back({key, settings.GetLong(key)});
        return game;
    }
    void Restore() const {
        AutoSaver::Instance()->DiscardMarked();
        LocalStorage& settings = LocalStorage::Get();
        for (const std::string& key : settings.KeysWithPrefix("")) settings.Delete(key);
        settings.Write(m_entries);
        PlayerProfile::Unload();
        PlayerProfile::Instance().LoadData();
    }

private:
    std::vector<LocalStorage::Entry> m_entries;
};
