#include "battle/battle.h"
#include "battle/rules/battle_rewards.h"
#include "design/design_table.h"
#include "design/goods/shop_tables.h"
#include "design/goods/vip_service.h"
#include "design/texts/phrases.h"
#include "design/units/base_hero_data.h"
#include "features/cup/cup_data.h"
#include "features/cup/cup_service.h"
#include "features/heroes/hero_shop.h"
#include "features/runes/rune_chests.h"
#include "features/shop/first_crystal_bonus.h"
#include "features/shop/shop_tabs.h"
#include "features/vip/vip_level_ui.h"
#include "instant_store.h"
#include "player/days/daily_state.h"
#include "player/heroes/hero_equipment.h"
#include "player/mine_data.h"
#include "player/money.h"
#include "player/progress.h"
#include "player/shop/purchases.h"
#include "screens/screen_stack.h"

// Each VIP level must change prices and rewards exactly as its card says. All amounts are whole numbers, so percentages
// are rounded, but they must make a difference for the usual amounts.
class VipPromises : public PayingPlayer {
protected:
    // What a player receives or pays, for several usual amounts.
    using Amounts = std::vector<float>;

    static float MeasureChange(float (Money::*balance)() const, const std::function<void()>& act) {
        const float before = (Profile<Money>().*balance)();
        act();
        return std::abs((Profile<Money>().*balance)() - before);
    }
    static void Buy(const std::shared_ptr<const ShopItemData>& row) {
        Purchases::Buy(row, [](bool isBought, const Gifts&) { EXPECT_TRUE(isBought); });
    }
    static Amounts HeroLevels() {
        Amounts prices;
        HeroItem& hero = *Profile<Progress>().GetHeroItem(0);
        for (hero.level = 1, hero.exp = 0; HeroShop::CanLevelUp(hero);)
            prices.push_back(MeasureChange(&Money::Gems, [&] { HeroShop::LevelUpHero(hero); }));
        return prices;
    }
    static Amounts Battles() {
        Amounts gems;
        for (int usual = 5; usual <= 12; ++usual)
            gems.push_back(MeasureChange(&Money::Gems, [&] {
                BattleResult battle;
                battle.gems = usual;
                BattleRewards::Grant(battle);
            }));
        return gems;
    }
    Amounts DayGift(int day, float (Money::*balance)() const) {
        CheckIn& checkIn = Profile<DailyState>().checkIn;
        for (checkIn.InitData(); checkIn.NextDay() < day;) checkIn.Take();
        checkIn.RefreshNewDay();
        ScreenStack::Instance().OpenMain("DailyCheckInScene");
        return {MeasureChange(balance, [&] {
            EXPECT_EQ(Play("wait DailyCheckInScene\nrun 0.3\ntap Take\nwait RewardGiftPopupScene\nrun 0.5\nback\n"
                           "gone RewardGiftPopupScene 5\n"),
                      "");
        })};
    }
    static Amounts PowerItems() {
        Amounts prices;
        for (const auto& item : GoodsOn(ShopTab::ITEMS))
            prices.push_back(MeasureChange(&Money::Crystals, [&] { Buy(item); }));
        return prices;
    }
    Amounts CrystalPacks() {
        Amounts crystals;
        for (const auto& pack : GoodsOn(ShopTab::CRYSTALS))
            if (pack->IsSoldForMoney()) {
                ResetToLevel(m_level);                                   // the last purchase brought VIP points
                Profile<FirstCrystalBonus>().MarkUsed(pack->productID);  // all players get this bonus
                crystals.push_back(MeasureChange(&Money::Crystals, [&] { Buy(pack); }));
            }
        return crystals;
    }
    static Amounts RuneChestPrices() {
        Profile<Money>().SetRuneKeys(0);
        RuneChests::Buy(RuneChests::ONE);  // the first one is free
        Amounts prices;
        for (const auto chest : {RuneChests::ONE, RuneChests::MANY})
            prices.push_back(MeasureChange(&Money::Crystals, [&] { EXPECT_TRUE(RuneChests::Buy(chest)); }));
        return prices;
    }
    Amounts Mine() {
        Amounts crystals;
        for (int level = 1; level <= Tables::mineLevels.Size(); ++level) {
            MineData& mine = Profile<MineData>();
            mine.RaiseLevelTo(level), mine.SetStorage(Tables::mineLevels[level - 1]->storage / 2);
            ScreenStack::Instance().OpenMain("CrystalMinePopUp");
            crystals.push_back(MeasureChange(&Money::Crystals, [&] {
                EXPECT_EQ(Play("wait CrystalMinePopUp\nrun 0.3\ntap Collect\nwait RewardGiftPopupScene\n"), "");
            }));
        }
        return crystals;
    }

    struct BuffCase {
        const char* text = nullptr;
        enum { PERCENT_MORE, PERCENT_LESS, MORE, LESS } kind = MORE;
        std::function<Amounts()> measure;
        bool changesAllAmounts = true;
    };
    const std::vector<BuffCase> buffCases{
        {"vip_redure_upgrade_hero", BuffCase::PERCENT_LESS, HeroLevels,
         false},  // the first cost four gems, the last 76
        {"vip_free_tournament", BuffCase::MORE,
         [] {
             Profile<CupData>().freeBattleDay = 0, Profile<CupData>().freeBattles = 0,
             Profile<CupData>().freeBattleTimer = {};
             CupService::Instance().FetchPlayer([](int) {});
             return Amounts{float(Profile<CupData>().freeBattles)};
         }},
        {"vip_bonnus_gem_campaign", BuffCase::PERCENT_MORE, Battles},
        {"vip_bonus_gem_dailygift", BuffCase::PERCENT_MORE, [this] { return DayGift(0, &Money::Gems); }},
        {"vip_bonus_crystal_dailygift", BuffCase::PERCENT_MORE, [this] { return DayGift(1, &Money::Crystals); }},
        {"vip_redure_time_revive_hero", BuffCase::LESS,
         [] { return Amounts{Profile<Progress>().GetHeroItem(0)->ComputeStats().total.respawnTime}; }},
        {"vip_redure_price_buy_poweritem", BuffCase::PERCENT_LESS, PowerItems},
        {"vip_bonus_crystal_buyshop", BuffCase::PERCENT_MORE, [this] { return CrystalPacks(); }},
        {"vip_reduce_price_buy_rune", BuffCase::PERCENT_LESS, RuneChestPrices},
        {"vip_bonus_crystal_mine", BuffCase::PERCENT_MORE, [this] { return Mine(); }}};

    void ResetToLevel(int level) {
        m_level = level;
        PlayerProfile::Instance().ClearData();
        Progress& progress = Profile<Progress>();
        for (MapItem& map : progress.maps) map.stars = 3;
        progress.UnlockLandMine();
        Profile<HeroEquipment>().Runes().capacity = 1000;
        Money& money = Profile<Money>();
        money.RefreshData();
        money.SetVipPoints(VipService::PointsForLevel(float(level)));
        money.SetGems(10000), money.SetCrystals(10000);
    }
    std::vector<std::vector<std::string>> ReadCards() {
        ScreenStack::Instance().OpenMain("VipScene");
        EXPECT_EQ(Play("wait VipScene\nrun 0.5\n"), "");
        std::vector<VipLevelUI*> cards;
        World::Get().Root().GetAll(cards);
        std::vector<std::vector<std::string>> all;
        for (const VipLevelUI* card : cards) {
            std::vector<Text*> texts;
            card->buffs->GetAll(texts);
            auto& words = all.emplace_back();
            for (Text* text : texts) words.push_back(text->ShownText());
        }
        return all;
    }

private:
    int m_level = 0;
};

TEST_F(VipPromises, EachLineOfEachLevelIsKept) {
    const auto cards = ReadCards();
    ASSERT_EQ(int(cards.size()), Tables::vipLevels.Size() - 1);
    std::vector<Amounts> usual;
    for (const BuffCase& line : buffCases) ResetToLevel(0), usual.push_back(line.measure());
    for (int level = 1; level <= int(cards.size()); ++level)
        for (const std::string& words : cards[size_t(level - 1)]) {
            SCOPED_TRACE("VIP " + std::to_string(level) + ": " + words);
            const size_t digit = words.find_first_of("0123456789");
            ASSERT_NE(digit, words.npos);
            // "Free battles: 2" ends with its number
            const float number = std::stof(words.substr(digit));
            const auto line = std::ranges::find_if(buffCases, [&](const BuffCase& one) {
                return words == Phrases::GetText(std::string("mainmenu/") + one.text, {number, number});
            });
            ASSERT_NE(line, buffCases.end()) << "nothing measures this line";
            ResetToLevel(level);
            const Amounts now = line->measure(), &before = usual[size_t(line - buffCases.begin())];
            ASSERT_EQ(now.size(), before.size());
            bool hasEffect = false;
            for (size_t i = 0; i < now.size(); ++i) {
                const float sign = line->kind == BuffCase::PERCENT_LESS || line->kind == BuffCase::LESS ? -1 : 1;
                const bool isPercent = line->kind == BuffCase::PERCENT_MORE || line->kind == BuffCase::PERCENT_LESS;
                EXPECT_NEAR(now[i], before[i] + sign * number * (isPercent ? before[i] / 100 : 1),
                            isPercent ? 0.501f : 0.001f);
                hasEffect |= now[i] != before[i];
                EXPECT_TRUE(!line->changesAllAmounts || now[i] != before[i]) << "of " << before[i];
            }
            EXPECT_TRUE(hasEffect);
        }
}
