#include "base/option.h"
#include "base/start_step.h"
#include "base/types/hero_type.h"
#include "battle/battle_setup.h"
#include "screens/screen_stack.h"

namespace {

std::vector<int> ParseNumbers(std::string_view text, char separator) {
    std::vector<int> numbers;
    while (!text.empty()) {
        const std::string_view item = TakeItem(text, separator);
        int& number = numbers.emplace_back(-1);
        if (std::from_chars(item.data(), item.data() + item.size(), number).ptr != item.data() + item.size()) return {};
    }
    return numbers;
}

std::vector<int> heroes{0, 2};

// For scripts and developers. Players start a battle from the world map.
bool StartBattle(const std::string& text) {
    const std::vector<int> numbers = ParseNumbers(text, ':');
    if (numbers.empty() || numbers.size() > 2 || numbers.back() < 0 || (numbers.size() == 2 && numbers[1] > 2))
        return false;
    if (!World::Get().templates.Has("Maps/map_" + std::to_string(numbers[0]))) return false;
    StartStep::RunAll();
    BattleSetup battle;
    battle.mapId = numbers[0];
    battle.difficulty = DifficultyType(numbers.size() == 2 ? numbers[1] : 0);
    if (battle.difficulty == DifficultyType::HELL) battle.mode = GameMode::CHALLENGE;
    battle.heroes = heroes;
    ScreenStack::Instance().OpenMain(battle);
    return true;
}

const Option battle("--battle", "MAP[:DIFFICULTY]", "starts this battle at once; difficulty 0 to 2", StartBattle,
                    Option::DEFERRED);
const Option chosen("--heroes", "ID,ID,ID", "who fights in it", [](const std::string& text) {
    heroes = ParseNumbers(text, ',');
    const auto isHero = [](int id) { return id >= 0 && id < int(HeroType::None); };
    return !heroes.empty() && std::ranges::all_of(heroes, isHero);
});

}  // namespace
