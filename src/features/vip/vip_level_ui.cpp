#include "vip_level_ui.h"

#include "design/goods/shop_tables.h"
#include "design/texts/phrases.h"
#include "screens/cells.h"
#include "screens/picture_names.h"

REGISTER_COMPONENT(VipLevelUI)

static const char* KeyOf(VipBuffType type) {
    using enum VipBuffType;
    static const std::map<VipBuffType, const char*> keys{{ReduceUpgradeHero, "vip_redure_upgrade_hero"},
                                                         {BonusTournamentEnergyNewDay, "vip_free_tournament"},
                                                         {BonusCampaignGem, "vip_bonnus_gem_campaign"},
                                                         {BonusDailyGiftGem, "vip_bonus_gem_dailygift"},
                                                         {BonusDailyGiftCrystal, "vip_bonus_crystal_dailygift"},
                                                         {ReduceTimeReviveHero, "vip_redure_time_revive_hero"},
                                                         {ReducePriceBuyPowerItem, "vip_redure_price_buy_poweritem"},
                                                         {BonusCrystalBuyShop, "vip_bonus_crystal_buyshop"},
                                                         {ReducePriceBuyRuneShop, "vip_reduce_price_buy_rune"}};
    const auto key = keys.find(type);
    return key == keys.end() ? nullptr : key->second;
}

static std::vector<std::string> BuffTexts(const VipLevelData& row, int level) {
    std::vector<std::string> lines;
    const auto add = [&lines](const std::string& key, float value) {
        lines.push_back(Phrases::GetText("mainmenu/" + key, {value, value}));
    };
    for (const auto& buff : row.buffs)
        if (const char* key = KeyOf(buff->buffType)) add(key, buff->tableValue);
    const float mine = Tables::vipMineBonuses[level - 1]->value;
    if (mine > 0) add("vip_bonus_crystal_mine", mine);
    return lines;
}

void VipLevelUI::Show(const VipLevelData& row, int level, int current) {
    medal->sprite = PictureNames::VipMedal(level);
    number->SetPlainText(std::to_string(level));
    currentMark->SetActive(level == current);
    condition->SetText(level <= current ? Phrases::GetText("mainmenu/vip_achieved")
                                        : Phrases::GetText("mainmenu/vip_reach_to_unlock", {row.requiredPoints}));
    const auto lines = BuffTexts(row, level);
    const auto texts = GetCells<Text>(*buffs, *buff, lines.size());
    for (size_t i = 0; i < texts.size(); ++i) texts[i]->SetText(lines[i]);
}
