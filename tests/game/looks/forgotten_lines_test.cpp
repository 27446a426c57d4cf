#include "../battle/battle_run.h"
#include "../crash_helpers.h"
#include "../random_seeds.h"
#include "battle/rules/battle_rewards.h"
#include "design/config_statics.h"
#include "design/units/hero_tables.h"
#include "looks.h"
#include "player/days/daily_state.h"

#include <sys/resource.h>

#include <iostream>

// Content authors forget lines and cells.
// Without a line, `valdric --check` must name the table, or the game must work. So one test leaves out the first and
// the last line of each table. To be quick, it shortens many tables at once, and each of them alone only if something
// fails. A long run takes them one by one. With an empty cell, `valdric --check` must always name the table, since the
// game would take the cell for a price of 0 or the first kind of gift. So the other test empties a cell in each column
// that all lines fill.

namespace {

constexpr int kParts = 8;  // that run in parallel; neighbours, which often belong together, are in different parts

enum class Line { FIRST, LAST };

// Columns in which an empty cell has a meaning. The code that reads them says which.
const std::set<std::string_view> kMayBeEmpty{"lane", "no", "victim"};

// Nothing reads these tables.
const std::set<std::string_view> kUnusedTables{"BattlePassDataLoader/season2LevelConfig", "DeadArrowSkill/skillData",
                                               "TournamentDataLoader/tournamentGift", "UnitDataLoader/golemMinionData"};

// A copy of all tables, in which some lack a line or a cell.
class IncompleteTables {
public:
    IncompleteTables() {
        std::filesystem::copy(CONTENT "/tables", m_folder.path, std::filesystem::copy_options::recursive);
    }
    void Shorten(const std::string& name, Line omitted) const {
        const std::string text = ReadFile(CONTENT "/tables/" + name + ".csv");
        size_t line = text.find('\n') + 1, next = text.find('\n', line) + 1;
        if (omitted == Line::LAST) {
            const auto lineBefore = [&](size_t end) { return text.rfind('\n', end - 2) + 1; };
            line = lineBefore(text.size()), next = text.size();
            // All lines of an item, which would otherwise only lose a part, such as one of its gifts.
            const std::string item = text.substr(line, text.find(',', line) + 1 - line);
            const bool hasIds = text.substr(0, text.find(',')).ends_with("id");
            while (hasIds && text.compare(lineBefore(line), item.size(), item) == 0) line = lineBefore(line);
        }
        std::ofstream(Path(name)) << text.substr(0, line) + text.substr(next);
    }
    // Empties a cell of the column, in a line that `choice` selects. Returns where that is.
    std::string EmptyCell(const std::string& name, size_t column, size_t choice) const {
        const Table table = Table::Open(name);
        const size_t line = table[choice % table.Size()].LineNumber();
        std::string text = ReadFile(CONTENT "/tables/" + name + ".csv");
        size_t cell = 0;
        for (size_t i = 1; i < line; ++i) cell = text.find('\n', cell) + 1;
        for (size_t i = 0; i < column; ++i) cell = text.find(',', cell) + 1;
        std::ofstream(Path(name)) << text.erase(cell, text.find_first_of(",\n", cell) - cell);
        return name + ".csv:" + std::to_string(line) + ", column " + std::string(table.Columns()[column]);
    }
    void Restore(const std::string& name) const {
        std::ofstream(Path(name)) << ReadFile(CONTENT "/tables/" + name + ".csv");
    }
    const std::string& Folder() const { return m_folder.path; }

private:
    std::string Path(const std::string& name) const { return m_folder.path + "/" + name + ".csv"; }
    const TestFolder m_folder;
};

struct Outcome {
    std::string output;
    bool hasFailed = false;
};
// Runs `work` in a process of its own, since it may crash.
Outcome RunInProcess(const std::function<void()>& work) {
    const TestFolder folder;
    const std::string file = folder.path + "/output";
    std::cout << std::flush;
    const testing::TestResult& own = *testing::UnitTest::GetInstance()->current_test_info()->result();
    const int before = own.total_part_count();  // failures of other tables, which the child inherits
    const pid_t child = fork();
    if (child == 0) {
        if (!std::freopen(file.c_str(), "w", stdout)) _exit(1);
        const rlimit longest{900, 900};  // seconds of processor time
        setrlimit(RLIMIT_CPU, &longest);
        work();
        std::cout << std::flush;
        _exit(own.total_part_count() > before);
    }
    int status = 0;
    waitpid(child, &status, 0);
    std::string output = ReadFile(file);
    if (WIFSIGNALED(status)) output += "ended by signal " + std::to_string(WTERMSIG(status)) + "\n";
    return {output, status != 0};
}

constexpr const char* kOpened = "after opening ";

// Opens all screens of a player who has played with the whole tables before.
class ScreensWithout : public Looks {
public:
    ScreensWithout() : Looks(true, "en") {}
    void OpenAll(const std::string& tables) {
        Table::folder = tables;
        StartStep::RunAll();
        AnnounceAllEvents();
        DailyState& daily = Profile<DailyState>();
        daily.trialHero.day = ConfigStatics::TRIAL_HERO_DAYS - 2;  // shows the last and the first trial
        daily.SaveSoon();
        for (int map = 0; map < GameTables::Instance().configMap.mapCount; ++map) {
            BattleResult battle;
            battle.isVictory = true, battle.mapId = map, battle.stars = 3;
            BattleRewards::BeforeGrant.Raise(battle);  // adds what the events bring
        }
        CheckAllScreens();
    }

private:
    void TestBody() override {}
    void CheckScreen(const std::string& name) override {
        std::cout << kOpened << name << std::endl;
        CheckContent();
    }
};

using Names = std::vector<std::string>;

// Returns the positions of the columns that all lines fill.
std::vector<size_t> FullColumns(const std::string& name) {
    const Table table = Table::Open(name);
    std::vector<size_t> full;
    for (size_t i = 0; i < table.Columns().size(); ++i) {
        const std::string_view column = table.Columns()[i];
        size_t filled = 0;
        for (const Row row : table) filled += !row.Cell(column).empty();
        if (filled > 0 && filled == table.Size() && !kMayBeEmpty.contains(column)) full.push_back(i);
    }
    return full;
}

// Returns a battle for each of the tables that holds waves.
std::vector<BattleSetup> BattlesOf(const Names& tables) {
    static const std::regex kWaves("MapDataLoader/(list|challenge|tournament|trialHero)Maps/(\\d+).*");
    std::vector<BattleSetup> battles;
    std::smatch found;
    for (const std::string& name : tables) {
        if (!std::regex_match(name, found, kWaves)) continue;
        const std::string kind = found[1];
        const int number = std::stoi(found[2]);
        BattleSetup battle{.mapId = number};
        if (kind == "challenge") battle.mode = GameMode::CHALLENGE;
        else if (kind == "tournament") battle.mode = GameMode::TOURNAMENT;
        else if (kind == "trialHero") {
            battle.mode = GameMode::HERO_TRIAL, battle.trialIndex = number;
            for (const auto& trial : Tables::trialHeroes)
                if (trial->mapDataId == number) battle.mapId = trial->mapId;
        }
        battles.push_back(battle);
    }
    return battles;
}

// Fights some waves with all heroes, and with a tower of each kind, which learns its skills.
void Fight(const BattleSetup& battle) {
    constexpr int kWaves = 3, kSecondsPerWave = 15;
    Engine::onError = [](const std::string& text) { ADD_FAILURE() << text; };
    LocalStorage settings;
    BattleRun run(
        battle.mapId, 0.1f, 7, {160, 90},
        [&](BattleSetup& setup) {
            setup = battle, setup.heroes.clear();
            for (const HeroItem* hero : Profile<Progress>().GetHeroes())
                if (hero->id != ConfigStatics::SUMMONED_HERO_ID) setup.heroes.push_back(hero->id);
        },
        false);
    const std::vector<BaseTower*> kinds = TowerSpawner::Templates();
    const size_t slots = run.CurrentBattle().map->Slots().size();
    for (size_t slot = 0; slot < slots; ++slot) {
        const BaseTower& kind = *kinds[kinds.size() * slot / slots];
        BaseTower& tower = *BattleRun::BuildTower(slot, kind.id, kind.level, kind.branch);
        for (int skill = 0; skill < int(tower.mySkills.size()); ++skill) tower.UpgradeSkill(skill);
    }
    for (int wave = 0; wave < kWaves; ++wave) run.CallWave(), run.Run(kSecondsPerWave);
}

class RandomTables : public testing::TestWithParam<int> {
protected:
    static Names OwnTables() {
        const Names all = Table::Names();
        Names tables;
        for (size_t i = size_t(GetParam()); i < all.size(); i += kParts) tables.push_back(all[i]);
        return tables;
    }
    static void PrintLoadingFaults() {
        Names faults;
        DesignTables::Load([](const std::string& key) { return key; }, &faults);
        for (const std::string& fault : faults) std::cout << fault << "\n";
    }
    static void PrintAllFaults() {
        LocalStorage settings;
        const Program program(MakeHeadlessRenderer(160, 90), CONTENT);
        ContentCheck::RunAll({"maps", "things on the maps", "waves", "templates", "figures"});  // these take long
    }
    // A fault begins with the table's path. Some also name a second table, without its folder.
    static bool IsNamed(const std::string& table, const std::string& report) {
        const std::string file = table + ".csv";
        return report.find(file) != report.npos || report.find(" " + file.substr(file.rfind('/') + 1)) != report.npos;
    }
    // Restores the tables that the check names, until it names no others.
    void RestoreReported(Names& tables, void (*printFaults)()) const {
        for (size_t before = 0; before != tables.size();) {
            before = tables.size();
            const std::string report = RunInProcess(printFaults).output;
            std::erase_if(tables, [&](const std::string& name) {
                const bool isReported = IsNamed(name, report);
                if (isReported) m_copy.Restore(name);
                return isReported;
            });
        }
    }
    // Returns what goes wrong without a line in each of the tables, except for those that the check reports.
    std::string FindHarm(Names tables, Line omitted) const {
        for (const std::string& name : tables) m_copy.Shorten(name, omitted);
        RestoreReported(tables, PrintLoadingFaults);
        RestoreReported(tables, PrintAllFaults);
        if (IsVerbose())
            for (const std::string& name : tables) std::cout << "accepted: " << name << "\n";
        std::string harm;
        const auto add = [&](const Outcome& result) {
            const size_t last = result.output.rfind(kOpened);  // the others are of no interest
            if (result.hasFailed) harm += result.output.substr(last == std::string::npos ? 0 : last);
        };
        if (!tables.empty()) {
            add(RunInProcess([&] { ScreensWithout().OpenAll(m_copy.Folder()); }));
            std::vector<BattleSetup> battles = BattlesOf(tables);
            if (battles.empty()) battles.emplace_back();
            constexpr size_t kFewBattles = 2;
            if (!IsLongRun()) battles.resize(std::min(battles.size(), kFewBattles));
            for (const BattleSetup& battle : battles) add(RunInProcess([&] { Fight(battle); }));
        }
        for (const std::string& name : tables) m_copy.Restore(name);
        return harm;
    }
    void Test(const Names& tables, Line omitted) const {
        const std::string harm = FindHarm(tables, omitted);
        if (harm.empty()) return;
        bool isFound = false;
        for (const std::string& name : tables)
            if (const std::string own = tables.size() == 1 ? harm : FindHarm({name}, omitted); !own.empty()) {
                isFound = true;
                ADD_FAILURE() << "`valdric --check` accepts " << name << ".csv without its "
                              << (omitted == Line::FIRST ? "first" : "last") << " line, but then:\n"
                              << own;
            }
        EXPECT_TRUE(isFound) << "several tables together lack a line, and then:\n" << harm;
    }

    void SetUp() override {
        Table::folder = m_copy.Folder();
        Log::isInfoEnabled = false;
    }
    void TearDown() override { Table::folder = CONTENT "/tables"; }
    const IncompleteTables m_copy;
};

}  // namespace

TEST_P(RandomTables, AreReportedOrWorkWithoutTheirFirstOrLastLine) {
    RunRandomSeeds(1, [&](unsigned seed) {
        const Names all = Table::Names(), tables = IsLongRun() ? Names{all[seed % all.size()]} : OwnTables();
        for (const Line omitted : {Line::FIRST, Line::LAST}) Test(tables, omitted);
    });
}
TEST_P(RandomTables, ReportEmptyCells) {
    RunRandomSeeds(1, [&](unsigned seed) {
        std::map<std::string, std::vector<size_t>> columns;
        for (const std::string& name : OwnTables())
            if (!kUnusedTables.contains(name)) columns[name] = FullColumns(name);
        for (bool isDone = false; !isDone;) {  // a column of each table at a time
            Names tables;
            std::map<std::string, std::string> emptied;
            for (auto& [name, left] : columns) {
                if (left.empty()) continue;
                emptied[name] = m_copy.EmptyCell(name, left.back(), seed * 7 + left.size());
                tables.push_back(name);
                left.pop_back();
            }
            isDone = tables.empty();
            RestoreReported(tables, PrintLoadingFaults);
            RestoreReported(tables, PrintAllFaults);
            for (const std::string& name : tables) {
                ADD_FAILURE() << "`valdric --check` accepts an empty cell: " << emptied[name];
                m_copy.Restore(name);
            }
        }
    });
}
INSTANTIATE_TEST_SUITE_P(Part, RandomTables, testing::Range(0, kParts));
