#include "game_tables.h"

#include "base/launch_options.h"
#include "base/start_step.h"

GameTables& GameTables::Instance() {
    static GameTables data;
    return data;
}

void GameTables::LoadDesignTables(const TextLookup& text) {
    static_cast<DesignTables&>(*this) = DesignTables::Load(text);
}

static const StartStep tables(10, "tables", [] {
    GameTables::Instance().LoadDesignTables([](const std::string& key) { return Ui::Get().texts.Get(key); });
});
