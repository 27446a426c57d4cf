#include "guide_page.h"

#include "battle/enemies/enemy_kind.h"
#include "battle/towers/base_tower.h"
#include "design/game_tables.h"
#include "design/texts/phrases.h"
#include "design/units/enemy_tables.h"
#include "design/units/tower_data.h"
#include "design/units/tower_tables.h"
#include "hud/unit_picture.h"
#include "player/codex_progress.h"
#include "player/profile.h"
#include "screens/picture_names.h"

static constexpr const char* kUnknownPicture = "Icons/items/unknown";
static constexpr const char* kUnknownText = "???";

static GuidePage LockedPage(std::string hint) {
    return {.picture = kUnknownPicture, .name = kUnknownText, .skill = kUnknownText, .description = std::move(hint)};
}

// The number, from 1, of the first map with this enemy; 0 if there is none.
static int FirstMapOf(int enemy) {
    const auto& maps = GameTables::Instance().enemiesByMap;
    const auto found =
        std::ranges::find_if(maps, [&](const auto& enemies) { return std::ranges::count(enemies, enemy) > 0; });
    return found == maps.end() ? 0 : int(found - maps.begin()) + 1;
}

std::vector<GuidePage> EnemyPages(DifficultyType difficulty) {
    std::vector<GuidePage> pages;
    for (const auto& enemy : Tables::EnemiesOn(difficulty)) {
        const BaseEnemy* kind = EnemyKind::Find(enemy->id);
        if (!kind || !kind->isInCodex) continue;
        const std::string id = std::to_string(enemy->id);
        GuidePage& page = pages.emplace_back();
        if (Profile<CodexProgress>().IsEnemyUnlocked(enemy->id))
            page = {.isLocked = false,
                    .picture = PictureOfEnemy(enemy->id),
                    .name = Phrases::GetText("enemy/enemy_name" + id),
                    .skill = Phrases::GetText("enemy/enemy_skill_" + id),
                    .description = Phrases::GetText("enemy/enemy_details" + id)};
        else page = LockedPage(Phrases::GetText("default/guide_unlock_enemy", {FirstMapOf(enemy->id)}));
        page.unit = enemy;
    }
    return pages;
}

// `keySuffix`: the end of all text keys of this tower.
static std::string SkillsOf(const std::string& keySuffix) {
    std::string skills;
    for (const char* place : {"_0", "_1"}) {
        const std::string key = "tower/tower_skill_name_" + keySuffix + place;
        if (Ui::Get().texts.Has(key)) skills += (skills.empty() ? "" : ", ") + Phrases::GetText(key);
    }
    return skills;
}

std::vector<GuidePage> TowerPages() {
    std::vector<GuidePage> pages;
    for (const AnyTable* table :
         std::initializer_list<const AnyTable*>{&Tables::archers, &Tables::barracks, &Tables::mages, &Tables::golems})
        for (const auto& any : table->AnyRows()) {
            const auto data = std::dynamic_pointer_cast<const BaseTowerData>(any);
            const std::string name = TemplateNames::Tower(data->id, data->level, data->branch);
            if (!World::Get().templates.Has(name)) continue;  // a tower that cannot be built has no page
            const auto* tower = World::Get().templates.Get<BaseTower>(name);
            const std::string keySuffix = std::to_string(data->id) + "_" + std::to_string(data->TableRow());
            GuidePage& page = pages.emplace_back();
            if (Profile<CodexProgress>().IsTowerUnlocked(data->id, data->TableRow()))
                page = {.isLocked = false,
                        .picture = PictureOf(*tower),
                        .name = Phrases::GetText("tower/tower_name_" + keySuffix),
                        .skill = SkillsOf(keySuffix),
                        .description = Phrases::GetText("tower/tower_description_" + keySuffix)};
            else page = LockedPage(Phrases::GetText("default/guide_unlock_tower"));
            page.unit = data;
            page.tower = tower;
            page.hasHealth = data->GetTowerType() == TowerType::Barrack;
            page.canMove = false;
        }
    return pages;
}
