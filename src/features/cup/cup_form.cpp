#include "cup_form.h"

#include "base/chance.h"
#include "base/game_clock.h"
#include "base/types/hero_type.h"
#include "battle/heroes/base_hero_data_module.h"
#include "design/config_statics.h"
#include "design/design_table.h"
#include "design/units/base_hero_data.h"
#include "design/units/hero_tables.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/progress.h"

REGISTER_SECTION(CupForm, .cloud = "04", .load = 150)

// By StatType; each by level, the first row unused.
constexpr size_t kLevels = 7;
static const auto byLevel = Each<StatItemLocalData>();
static const DesignTable<StatItemLocalData> cupBuffs[] = {
    {"TournamentDataLoader/hpBuffStat", byLevel, kLevels},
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
static const DesignTable heroPrices("TournamentDataLoader/rollHeroCost", Each<BaseItemData>());
static const DesignTable statPrices("TournamentDataLoader/rollStatCost", Each<BaseItemData>());
static const DesignTable trainingPrices("TournamentDataLoader/upgradeStatCost", Each<BaseItemData>(), kLevels);

static const bool lends = [] {
    BaseHeroDataModule::lenders.push_back([](int hero, GameMode mode) {
        BaseHeroDataModule::Buffs buffs;
        if (mode != GameMode::TOURNAMENT) return buffs;
        const CupForm& form = Profile<CupForm>();
        if (std::ranges::count(form.Heroes(), hero))
            if (const auto buff = form.Buff(form.Level())) buffs.push_back(buff);
        return buffs;
    });
    return true;
}();

void CupForm::DescribeSaved(SavedFields& saved) {
    saved("00", m_heroes), saved("01", m_stats), saved("02", m_drawsAgain), saved("03", m_asksAboutHeroes);
    saved("04", m_asksAboutStat), saved("05", m_receivedGift);
}

std::vector<int> CupForm::Heroes() const {
    std::vector<int> ids;
    for (const auto& [id, isInForm] : m_heroes)
        if (isInForm > 0) ids.push_back(id);
    return ids;
}

StatType CupForm::Stat() const {
    for (const auto& [stat, level] : m_stats)
        if (level > 0 && size_t(stat) < std::size(cupBuffs)) return StatType(stat);
    return StatType::HEALTH;
}

int CupForm::Level() const {
    const auto level = m_stats.find(int(Stat()));
    return level == m_stats.end() ? 0 : level->second;
}

std::shared_ptr<const StatItemLocalData> CupForm::Buff(int level) const {
    const auto& table = cupBuffs[size_t(Stat())];
    return level > 0 && level < table.Size() ? table[level] : nullptr;
}

bool CupForm::MustDraw(int restingHero, int64_t endOfSeason) const {
    const GameClock& time = GameClock::Instance();
    if (!time.IsSyncedTimeWithServer()) return false;
    const std::vector<int> inForm = Heroes();
    const bool isOther = m_drawsAgain < time.NowInSeconds() || m_drawsAgain > endOfSeason + GameClock::DAY_SECONDS;
    return int(inForm.size()) < kHeroes || isOther || Level() < 1 || std::ranges::count(inForm, restingHero);
}

// No sword gets longer by more range.
static bool IsOfUse(StatType stat, int hero) {
    const auto row = Tables::heroes[hero];
    return stat != StatType::ATTACK_RANGE || (row && row->minRangedDamage > 0);
}

void CupForm::DrawHeroes(int restingHero) {
    const std::vector<int> last = Heroes();
    std::vector<int> others, all;
    for (int id = 0; id < int(HeroType::None); ++id) {
        if (id == restingHero || id == ConfigStatics::HERO_ID_SKIP || !IsOfUse(Stat(), id)) continue;
        all.push_back(id);
        if (!std::ranges::count(last, id)) others.push_back(id);
    }
    const int first = Chance::Random(others);  // somebody new is always among them
    std::erase(all, first);
    m_heroes = {{first, 1}, {Chance::Random(all), 1}};
    SaveSoon();
}

void CupForm::DrawStat() {
    const std::vector<int> heroes = Heroes();
    std::vector<int> others;
    for (int stat = 0; stat < int(std::size(cupBuffs)); ++stat)
        if (stat != int(Stat()) && std::ranges::all_of(heroes, [&](int id) { return IsOfUse(StatType(stat), id); }))
            others.push_back(stat);
    m_stats = {{Chance::Random(others), 1}};
    SaveSoon();
}

BaseItem CupForm::PriceOfHeroes() { return BaseItem(*heroPrices[0]); }
BaseItem CupForm::PriceOfStat() { return BaseItem(*statPrices[0]); }

std::shared_ptr<const BaseItemData> CupForm::PriceOfTraining() const {
    const int next = Level() + 1;
    return Level() > 0 && Buff(next) && next < trainingPrices.Size() ? trainingPrices[next] : nullptr;
}

int CupForm::HighestLevel() { return cupBuffs[0].Size() - 1; }

bool CupForm::CanTrain() const {
    const auto price = PriceOfTraining();
    return price && Profile<Money>().CheckCanBuyItem(BaseItem(*price), false) &&
           std::ranges::any_of(Heroes(), [](int id) { return Profile<Progress>().CheckUnlockHero(id); });
}

void CupForm::Train() {
    ++m_stats[int(Stat())];
    SaveSoon();
}

bool CupForm::MayAsk(Question question) const {
    return GameClock::Instance().EndTimeOfDaySeconds() != (question == HEROES ? m_asksAboutHeroes : m_asksAboutStat);
}

void CupForm::AskNoMoreToday(Question question) {
    const GameClock& time = GameClock::Instance();
    if (!time.IsSyncedTimeWithServer()) return;
    (question == HEROES ? m_asksAboutHeroes : m_asksAboutStat) = time.EndTimeOfDaySeconds();
    SaveSoon();
}
