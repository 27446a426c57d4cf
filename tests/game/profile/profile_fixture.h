#pragma once
#include "battle/event_manager.h"
#include "design_data/table.h"
#include "frame/lock_scene.h"
#include "profile/accessory.h"
#include "profile/analytics_data.h"
#include "profile/auto_save_data.h"
#include "profile/base_data.h"
#include "profile/base_user.h"
#include "profile/compensation.h"
#include "profile/guide.h"
#include "profile/info.h"
#include "profile/mine_data.h"
#include "profile/money.h"
#include "profile/setting.h"
#include "profile/social_data.h"
#include "profile/tutorial_data.h"
#include "quests/daily.h"
#include "settings/settings.h"
#include "shop/reward_utils.h"

#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

using nlohmann::json;

inline void LoadTables() {
    Table::folder = CONTENT "/tables";
    static const bool loaded =
        (BaseData::Instance().LoadDesignTables([](const std::string& key) { return key; }), true);
    static_cast<void>(loaded);
}

// A player with the game's own tables and a store in memory.
class Profiles : public testing::Test {
protected:
    Profiles() {
        errors.clear();
        Engine::onError = [](const std::string& text) { errors.push_back(text); };
        LoadTables();
        BaseUser::Forget();
        saver = &Node::Make("Services", nullptr).Add<AutoSaveData>();
    }
    ~Profiles() override { Engine::onError = nullptr; }
    void Restart() {
        saver->CheckAndSaveData();
        BaseUser::Forget();
        BaseUser::Instance().LoadData();
    }
    json Stored(const char* key) { return json::parse(settings.GetString(key, "null")); }

    static inline std::vector<std::string> errors;
    Settings settings;
    World world;
    AutoSaveData* saver;
};
