#include "hero_stats_panel.h"

#include "design/texts/phrases.h"
#include "design/texts/unit_texts.h"
#include "design/units/base_hero_data.h"
#include "player/profile.h"
#include "player/progress.h"

REGISTER_COMPONENT(HeroStatsPanel)

static std::string Number(float value) { return Texts::FormatNumber(value, "0.00"); }

// Such as "12.50% (+2.50%)", or "12.50%" without an extra.
static std::string WithExtra(const std::string& value, float extra, const std::string& unit = "", char sign = '+') {
    const auto format = [&](const std::string& text) { return unit.empty() ? text : Phrases::GetText(unit, {text}); };
    constexpr float kLeastShown = 0.005f;
    if (extra < kLeastShown) return format(value);
    return format(value) + " <color=green>(" + sign + format(Number(extra)) + ")</color>";
}
static std::string Plain(float total, float base) { return WithExtra(Number(total), total - base); }
static std::string Percent(float total, float base) {
    return WithExtra(Number(total * 100), (total - base) * 100, "default/format_percent");
}
static std::string InBrackets(const std::string& word) { return word.empty() ? "" : " (" + word + ")"; }

void HeroStatsPanel::Refresh(int heroId) {
    const HeroItem* hero = Profile<Progress>().GetHeroItem(heroId);
    if (!hero) return;
    const HeroStatBreakdown stats = hero->ComputeStats();
    const HeroStats &total = stats.total, &base = stats.base;
    lbHp->SetText(Plain(total.health, base.health));
    const bool isRanged = total.minRangedDamage > 0;
    const float minDamage = isRanged ? total.minRangedDamage : total.minDamage;
    const float maxDamage = isRanged ? total.maxRangedDamage : total.maxDamage;
    lbAtkMax->SetText(WithExtra(Number(minDamage) + " - " + Number(maxDamage),
                                minDamage - (isRanged ? base.minRangedDamage : base.minDamage)));
    lbDef->SetText(Plain(total.armor, base.armor));
    lbRes->SetText(Plain(total.resistance, base.resistance));
    const auto attacksPerSecond = [](float seconds) { return seconds > 0 ? 1 / seconds : 0; };
    lbAtkSpd->SetText(Plain(attacksPerSecond(total.attackInterval), attacksPerSecond(base.attackInterval)) +
                      InBrackets(UnitTexts::GetAttackSpeedText(total.attackInterval)));
    lbAtkRange->SetText(Plain(total.attackRange, base.attackRange) +
                        InBrackets(UnitTexts::GetRangeText(total.attackRange)));
    lbCritRate->SetText(Percent(total.critChance, base.critChance));
    lbCritDamage->SetText(Percent(total.critDamage, base.critDamage));
    lbHpRegen->SetText(Plain(total.hpRegen, base.hpRegen));
    lbLifeSteal->SetText(Percent(total.lifeSteal, base.lifeSteal));
    lbMoveSpd->SetText(Plain(total.moveSpeed, base.moveSpeed) + InBrackets(UnitTexts::GetMoveText(total.moveSpeed)));
    lbRespawnTime->SetText(
        WithExtra(Number(total.respawnTime), base.respawnTime - total.respawnTime, "default/format_seconds", '-'));
    lbCooldownReduction->SetText(Percent(total.cooldownReduction, base.cooldownReduction));
}
