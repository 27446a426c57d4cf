#include "cup_hero_boost.h"

#include "base/game_clock.h"
#include "base/random.h"
#include "base/types/hero_type.h"
#include "battle/heroes/base_hero_data_module.h"
#include "design/config_statics.h"
#include "design/design_table.h"
#include "design/units/base_hero_data.h"
#include "design/units/hero_tables.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/progress.h"

REGISTER_SECTION(CupHeroBoost, .cloud = "04", .load = 150)

// Indexed by StatType. Rows are levels; row 0 is unused.
constexpr size_t kLevels = 7;
static const auto byLevel = EachLine<StatBuffData>();
static const DesignTable<StatBuffData> cupBuffs[] = {{"TournamentDataLoader/hpBuffStat", byLevel, kLevels},
                                                     {"TournamentDataLoader/moveSpeedBuffStat", byLevel, kLevels},
                                                     {"TournamentDataLoader/attackSpeedBuffStat", byLevel, kLevels},
                                                     {"TournamentDataLoader/armorBuffStat", byLevel, kLevels},
                                                     {"TournamentDataLoader/resistanceBuffStat", byLevel, kLevels},
                                                     {"TournamentDataLoader/damageBuffStat", byLevel, kLevels},
                                                     {"TournamentDataLoader/critRateBuffStat", byLevel, kLevels},
                                                     {"TournamentDataLoader/critDamageBuffStat", byLevel, kLevels},
                                                     {"TournamentDataLoader/lifeStealBuffStat", byLevel, kLevels},
                                                     {"TournamentDataLoader/attackRangeBuffStat", byLevel, kLevels},
                                                     {"TournamentDataLoader/hpRegenBuffStat", byLevel, kLevels},
                                                     {"TournamentDataLoader/timeRespawnBuffStat", byLevel, kLevels},
                                                     {"TournamentDataLoader/skillCooldownBuffStat", byLevel, kLevels}};
static const DesignTable heroPrices("TournamentDataLoader/rollHeroCost", EachLine<BaseItemData>());
static const DesignTable statPrices("TournamentDataLoader/rollStatCost", EachLine<BaseItemData>());
static const DesignTable trainingPrices("TournamentDataLoader/upgradeStatCost", EachLine<BaseItemData>(), kLevels);

static const bool isCupBuffRegistered = [] {
    BaseHeroDataModule::buffProviders.push_back([](int hero, GameMode mode) {
        BaseHeroDataModule::Buffs buffs;
        if (mode != GameMode::TOURNAMENT) return buffs;
        const CupHeroBoost& boost = Profile<CupHeroBoost>();
        if (std::ranges::count(boost.Heroes(), hero))
            if (const auto buff = boost.Buff(boost.Level())) buffs.push_back(buff);
        return buffs;
    });
    return true;
}();

void CupHeroBoost::DescribeSaved(SavedFields& saved) {
    saved("00", m_heroes), saved("01", m_stats), saved("02", m_nextRollTime), saved("03", m_heroQuestionMutedDay);
    saved("04", m_statQuestionMutedDay), saved("05", m_receivedGift);
}

std::vector<int> CupHeroBoost::Heroes() const {
    std::vector<int> ids;
    for (const auto& [id, isBoosted] : m_heroes)
        if (isBoosted > 0) ids.push_back(id);
    return ids;
}

StatType CupHeroBoost::Stat() const {
    for (const auto& [stat, level] : m_stats)
        if (level > 0 && size_t(stat) < std::size(cupBuffs)) return StatType(stat);
    return StatType::HEALTH;
}

int CupHeroBoost::Level() const {
    const auto level = m_stats.find(int(Stat()));
    return level == m_stats.end() ? 0 : level->second;
}

std::shared_ptr<const StatBuffData> CupHeroBoost::Buff(int level) const {
    const auto& table = cupBuffs[size_t(Stat())];
    return level > 0 && level < table.Size() ? table[level] : nullptr;
}

bool CupHeroBoost::NeedsRoll(int bannedHero, int64_t endOfSeason) const {
    const GameClock& time = GameClock::Instance();
    if (!time.IsSynced()) return false;
    const std::vector<int> boosted = Heroes();
    const bool isOtherSeason =
        m_nextRollTime < time.NowInSeconds() || m_nextRollTime > endOfSeason + GameClock::DAY_SECONDS;
    return int(boosted.size()) < kHeroCount || isOtherSeason || Level() < 1 || std::ranges::count(boosted, bannedHero);
}

// A longer attack range does not help melee heroes.
static bool IsUsefulFor(StatType stat, int hero) {
    const auto row = Tables::heroes[hero];
    return stat != StatType::ATTACK_RANGE || (row && row->minRangedDamage > 0);
}

void CupHeroBoost::RollHeroes(int bannedHero) {
    const std::vector<int> last = Heroes();
    std::vector<int> others, all;
    for (int id = 0; id < int(HeroType::None); ++id) {
        if (id == bannedHero || id == ConfigStatics::SUMMONED_HERO_ID || !IsUsefulFor(Stat(), id)) continue;
        all.push_back(id);
        if (!std::ranges::count(last, id)) others.push_back(id);
    }
    const int first = Random::Pick(others);  // at least one hero is new
    std::erase(all, first);
    m_heroes = {{first, 1}, {Random::Pick(all), 1}};
    SaveSoon();
}

void CupHeroBoost::RollStat() {
    const std::vector<int> heroes = Heroes();
    std::vector<int> others;
    for (int stat = 0; stat < int(std::size(cupBuffs)); ++stat)
        if (stat != int(Stat()) && std::ranges::all_of(heroes, [&](int id) { return IsUsefulFor(StatType(stat), id); }))
            others.push_back(stat);
    m_stats = {{Random::Pick(others), 1}};
    SaveSoon();
}

BaseItem CupHeroBoost::HeroRollPrice() { return BaseItem(*heroPrices[0]); }
BaseItem CupHeroBoost::StatRollPrice() { return BaseItem(*statPrices[0]); }

std::shared_ptr<const BaseItemData> CupHeroBoost::TrainingPrice() const {
    const int next = Level() + 1;
    return Level() > 0 && Buff(next) && next < trainingPrices.Size() ? trainingPrices[next] : nullptr;
}

int CupHeroBoost::MaxLevel() { return cupBuffs[0].Size() - 1; }

bool CupHeroBoost::CanTrain() const {
    const auto price = TrainingPrice();
    return price && Profile<Money>().RequireBalance(BaseItem(*price), false) &&
           std::ranges::any_of(Heroes(), [](int id) { return Profile<Progress>().IsHeroUnlocked(id); });
}

void CupHeroBoost::Train() {
    ++m_stats[int(Stat())];
    SaveSoon();
}

bool CupHeroBoost::ShouldAsk(Question question) const {
    return GameClock::Instance().EndOfDay() != (question == HEROES ? m_heroQuestionMutedDay : m_statQuestionMutedDay);
}

void CupHeroBoost::StopAskingToday(Question question) {
    const GameClock& time = GameClock::Instance();
    if (!time.IsSynced()) return;
    (question == HEROES ? m_heroQuestionMutedDay : m_statQuestionMutedDay) = time.EndOfDay();
    SaveSoon();
}
