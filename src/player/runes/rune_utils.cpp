#include "rune_utils.h"

#include "base/build_settings.h"
#include "base/chance.h"
#include "design/base_data.h"
#include "design/goods/rune_rate_type_data.h"
#include "design/goods/rune_summon_data.h"
#include "design/texts/phrases.h"
#include "player/base_user.h"
#include "player/dialogue.h"
#include "player/heroes/accessory.h"
#include "player/money.h"

int RuneUtils::RandomRuneStar(const std::vector<float>& rates) {
    const float roll = Chance::Range(0.f, 100.f);
    const int highest = BuildSettings::Instance().limitMaxStarRune;
    float sum = 0;
    for (int i = int(rates.size()) - 1, star = highest; i >= 0 && star >= 0; --i, --star)
        if (sum += rates[size_t(i)]; roll <= sum) return star;
    return 0;
}

static std::shared_ptr<const RuneSummonItemData> SummonRow(bool isMultiple) {
    return BaseData::Instance().GetLocalData<RuneSummonItemData>(LocalDataType::RuneSummon, isMultiple);
}

template<class StarOf>
static Runes Summon(int number, const StarOf& starOf) {
    Runes runes;
    if (const auto row = SummonRow(number != 1))
        for (int i = 0; i < number; ++i) runes.push_back(std::make_shared<RuneItem>(GetRandomRuneType(), starOf(*row)));
    return runes;
}
Runes RuneUtils::SummonRune(int numberRune) {
    return Summon(numberRune, [](const auto& row) { return RandomRuneStar(row.rates); });
}
Runes RuneUtils::SummonRune(int numberRune, int star) {
    return Summon(numberRune, [&](const auto&) { return star; });
}

bool RuneUtils::IsLessBetter(StatValueType type) {
    return type == StatValueType::RESPAWN_TIME || type == StatValueType::SKILL_COOLDOWN;
}

static bool IsBonusDamage(const StatValueItem& stat) {
    return stat.type == StatValueType::BONUS_DAMAGE_FROM_ARMOR ||
           stat.type == StatValueType::BONUS_DAMAGE_FROM_RESISTANCE;
}
static std::string Signed(const StatValueItem& stat, const char* sign, const char* pattern) {
    std::string number;
    Texts::Format(number, pattern, {std::abs(stat.value) * (stat.isRatio ? 100 : 1)});
    const std::string unit = stat.isRatio || IsBonusDamage(stat)        ? "%"
                             : stat.type == StatValueType::RESPAWN_TIME ? Phrases::GetText("default/format_seconds")
                                                                        : "";
    return (sign ? sign : RuneUtils::IsLessBetter(stat.type) ? "-" : "+") + number + unit;
}

std::string RuneUtils::GetDetails(const StatValueItem& stat, const std::string& valueColor) {
    if (!IsBonusDamage(stat)) return GetEnhanceDetails(stat, valueColor);
    const auto percent = [&](float value) {
        std::string number;
        Texts::Format(number, "{0:0.##}", {value * (stat.isRatio ? 100 : 1)});
        return number;
    };
    return Phrases::GetText("rune/bonus_damage",
                            {percent(stat.ratio), percent(stat.value), Phrases::GetRuneValueName(stat.type)});
}

std::string RuneUtils::GetEnhanceDetails(const StatValueItem& stat, const std::string& valueColor, const char* sign) {
    const std::string name = IsBonusDamage(stat) ? Phrases::GetText("rune/enhance_details_bonus_damage")
                                                 : Phrases::GetRuneValueName(stat.type);
    const std::string value = Signed(stat, sign, "{0:F}");
    return name + " " + (valueColor.empty() ? value : "<color=" + valueColor + ">" + value + "</color>");
}

static std::string OfSet(const StatValueItem& stat, bool isBase, const char* sign) {
    const std::string value = Signed(stat, sign, "{0:0.##}");
    if (IsBonusDamage(stat)) {
        const float percent = std::abs(stat.value) * (stat.isRatio ? 100 : 1);
        return (sign ? sign : "+") +
               Phrases::GetText("rune/bonus_damage_set", {percent, Phrases::GetRuneValueName(stat.type)});
    }
    return value + " " + (isBase ? Phrases::GetText("rune/base_name") + " " : "") +
           Phrases::GetRuneValueName(stat.type);
}

std::string RuneUtils::GetDetailsSet(const StatValueItem& stat, const char* sign) {
    // These begin at 0 or are parts themselves, so a set adds to them plainly.
    static constexpr StatValueType plain[] = {StatValueType::CRIT_RATE, StatValueType::LIFE_STEAL,
                                              StatValueType::RESPAWN_TIME, StatValueType::SKILL_COOLDOWN};
    return OfSet(stat, std::ranges::find(plain, stat.type) == std::end(plain), sign);
}
std::string RuneUtils::GetStatDetails(const StatValueItem& stat) { return OfSet(stat, stat.isApplyBase, nullptr); }

bool RuneUtils::CheckInventoryLimit(int requireNumber) {
    return !Profile<Accessory>().Runes().CheckLimitNumber(requireNumber);
}

void RuneUtils::ExpandRuneBag(std::function<void(bool)> callback, bool isRequire) {
    const auto tell = [callback = std::move(callback)](bool isLarger) {
        if (callback) callback(isLarger);
    };
    const RuneBag& bag = Profile<Accessory>().Runes();
    if (bag.CheckMaxNumber() || bag.CheckMaxLimit()) {
        Dialogue::Now().Tell(Phrases::GetText("shop/notify_bag_max"));
        return tell(false);
    }
    const auto row = SummonRow(false);
    const auto price = row ? row->GetExpandSpentItem(bag.limitNumber) : nullptr;
    if (!price) return;
    const BaseItem cost(price->id, -price->quantity, price->Type());
    const int places =
        std::min(row->expandReward.quantity, BuildSettings::Instance().limitMaxInventory - bag.limitNumber);
    Dialogue::Now().AskYesNo(Phrases::GetText(isRequire ? "rune/require_expand_bag_full" : "rune/require_expand_bag",
                                              {cost.quantity, Phrases::GetItemName(cost, false), places}),
                             [=](bool isYes) {
                                 if (!isYes) return;
                                 const bool isPaid = Profile<Money>().Pay(cost, "rune");
                                 if (isPaid) {
                                     Accessory& accessory = Profile<Accessory>();
                                     accessory.Runes().limitNumber += places;
                                     accessory.SaveSoon();
                                 }
                                 tell(isPaid);
                             });
}
