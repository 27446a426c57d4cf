#pragma once
#include "base/build_settings.h"
#include "base/local_storage.h"
#include "battle/battle_events.h"
#include "design/game_tables.h"
#include "design/table.h"
#include "player/analytics_data.h"
#include "player/codex_progress.h"
#include "player/compensation.h"
#include "player/days/daily_state.h"
#include "player/heroes/hero_equipment.h"
#include "player/mine_data.h"
#include "player/money.h"
#include "player/player_settings.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/rewards.h"
#include "player/saving/auto_saver.h"
#include "player/social_data.h"
#include "player/tutorial_data.h"

#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

using nlohmann::json;

inline void LoadTables() {
    Table::folder = CONTENT "/tables";
    static const DesignTables loaded = DesignTables::Load([](const std::string& key) { return key; });
    static_cast<DesignTables&>(GameTables::Instance()) = loaded;  // an earlier test may have run steps that add to them
}

// A player with the game's own tables and a store in memory.
class Profiles : public testing::Test {
protected:
    Profiles() {
        errors.clear();
        Engine::onError = [](const std::string& text) { errors.push_back(text); };
        LoadTables();
        PlayerProfile::Unload();
        saver = &Node::Make("Services", nullptr).Add<AutoSaver>();
    }
    ~Profiles() override { Engine::onError = nullptr; }
    void Restart() {
        saver->SaveMarked();
        PlayerProfile::Unload();
        PlayerProfile::Instance().LoadData();
    }
    json StoredSection(const char* key) { return json::parse(settings.GetString(key, "null")); }

    static inline std::vector<std::string> errors;
    LocalStorage settings;
    World world;
    AutoSaver* saver;
};
