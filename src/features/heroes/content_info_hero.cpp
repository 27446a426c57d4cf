#include "content_info_hero.h"

#include "design/base_data.h"
#include "design/texts/phrases.h"
#include "design/texts/unit_words.h"
#include "design/units/base_hero_data.h"

REGISTER_COMPONENT(ContentInfoHero)

static std::string Number(float value) {
    std::string text;
    Texts::Format(text, "{0:0.00}", {value});
    return text;
}

// "12.50% (+2.50%)": the extra only when there is some.
static std::string WithExtra(const std::string& value, float extra, const std::string& unit = "", char sign = '+') {
    constexpr float kLeastShown = 0.005f;
    if (extra < kLeastShown) return value + unit;
    return value + unit + " <color=green>(" + sign + Number(extra) + unit + ")</color>";
}
static std::string Plain(float total, float base) { return WithExtra(Number(total), total - base); }
static std::string Percent(float total, float base) {
    return WithExtra(Number(total * 100), (total - base) * 100, "%");
}
static std::string InBrackets(const std::string& word) { return word.empty() ? "" : " (" + word + ")"; }

void ContentInfoHero::Refresh(int heroId) {
    const auto row = BaseData::Instance().GetLocalData<BaseHeroData>(LocalDataType::Hero, heroId);
    if (!row) return;
    const BaseHeroCacheData &total = row->GetStats(CacheType::Total), &base = row->GetStats(CacheType::Base);
    lbHp->Write(Plain(total.Health, base.Health));
    const bool isRanged = total.MinRangedDamage > 0;
    const float least = isRanged ? total.MinRangedDamage : total.MinDamage;
    const float most = isRanged ? total.MaxRangedDamage : total.MaxDamage;
    lbAtkMax->Write(
        WithExtra(Number(least) + " - " + Number(most), least - (isRanged ? base.MinRangedDamage : base.MinDamage)));
    lbDef->Write(Plain(total.Armor, base.Armor));
    lbRes->Write(Plain(total.Resistance, base.Resistance));
    // The stat is the time between two attacks; players read attacks a second.
    const auto rate = [](float seconds) { return seconds > 0 ? 1 / seconds : 0; };
    lbAtkSpd->Write(Plain(rate(total.AttackSpeed), rate(base.AttackSpeed)) +
                    InBrackets(UnitWords::GetAttackSpeedText(total.AttackSpeed)));
    lbAtkRange->Write(Plain(total.AttackRange, base.AttackRange) +
                      InBrackets(UnitWords::GetRangeText(total.AttackRange)));
    lbCritRate->Write(Percent(total.CritChance, base.CritChance));
    lbCritDamage->Write(Percent(total.CritDamage, base.CritDamage));
    lbHpRegen->Write(Plain(total.HpRegen, base.HpRegen));
    lbLifeSteal->Write(Percent(total.LifeSteal, base.LifeSteal));
    lbMoveSpd->Write(Plain(total.MoveSpeed, base.MoveSpeed) + InBrackets(UnitWords::GetMoveText(total.MoveSpeed)));
    lbRespawnTime->Write(WithExtra(Number(total.RespawnTime), base.RespawnTime - total.RespawnTime,
                                   Phrases::GetText("default/format_seconds"), '-'));
    lbCooldownReduction->Write(Percent(total.CooldownReductionPercent, base.CooldownReductionPercent));
}
