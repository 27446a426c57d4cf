#include "base/build_settings.h"
#include "base/random.h"
#include "design/game_tables.h"
#include "design/goods/black_market_item_data.h"
#include "design/goods/random_gift_data.h"
#include "design/goods/rune_item.h"
#include "design/goods/sale_bundle_item_data.h"
#include "design/table.h"

#include <gtest/gtest.h>

#include <set>

static std::string DescribeGifts(const Gifts& gifts) {  // "2x0:9 ..." quantity, id and type; runes with their star
    std::string text;
    for (const auto& gift : gifts) {
        if (!text.empty()) text += ' ';
        text += std::to_string(gift->quantity) + 'x';
        const auto* rune = dynamic_cast<const RuneItem*>(gift.get());
        text += (rune ? std::string("rune*").append(std::to_string(rune->star)) : std::to_string(gift->id)) + ":" +
                std::to_string(gift->type);
    }
    return text;
}

template<class T>
static T ParseBundle(const std::string& text) {
    const Table table("bundle", text);
    T bundle;
    bundle.ParseData(table[0]);
    for (const Row row : table) bundle.AddData(row);
    return bundle;
}

class GiftsTest : public testing::Test {
protected:
    void SetUp() override {
        GameTables::Instance().LoadDesignTables([](const std::string& key) { return key; });
    }
};

TEST_F(GiftsTest, SpecialThings) {
    const struct {
        SpecialItemType type;
        int quantity;
        std::string gifts;
    } cases[] = {
        {SpecialItemType::RandomRune4Star, 2, "1xrune*3:12 1xrune*3:12"},
        {SpecialItemType::Rune5Star, 7, "1xrune*4:12"},
        {SpecialItemType::PowerUpPack, 1, "1x0:1 1x1:1 1x2:1 1x3:1 1x4:1"},
        {SpecialItemType::SelectedRune5Star, 2, "2x4:18"},  // the player chooses later
        {SpecialItemType::None, 1, ""},
    };
    for (const auto& test : cases) EXPECT_EQ(DescribeGifts(SpecialItem::Draw(test.type, test.quantity)), test.gifts);

    std::set<int> surprises;
    for (const auto& item : SpecialItem::Draw(SpecialItemType::PowerUpRandom, 200)) surprises.insert(item->id);
    EXPECT_EQ(surprises, (std::set{0, 1, 2, 3}));  // land mines are excluded
}

TEST_F(GiftsTest, ChanceKeepsItsWeights) {
    const auto chest = ParseBundle<RandomGiftData>(
        "id,quantity,type,rate_point,minimum,maximum\n0,1,0,3,5,5\n0,1,9,1,5,5\n0,1,17,0,5,5\n");
    Random::Seed(7);
    int gems = 0, keys = 0;
    for (int i = 0; i < 4000; ++i) {
        const ItemType type = chest.GetRandomGift()[0]->ItemType();
        gems += type == ItemType::Gem;
        keys += type == ItemType::RuneKeyOpen;
    }
    EXPECT_NEAR(gems, 3000, 120);
    EXPECT_EQ(keys, 0);
}

TEST_F(GiftsTest, BundlesGiveWhatTheyHold) {
    const auto bundle =
        ParseBundle<SaleBundleItemData>("id,quantity,type,price,product_id\n0,100,0,4.99,pack\n1,2,18\n3,1,12\n");
    EXPECT_EQ(DescribeGifts(bundle.GetGifts()), "100x0:0 2x1:18 1x3:18") << "what it promises";
    EXPECT_EQ(DescribeGifts(Draw(bundle.GetGifts())), "100x0:0 1xrune*2:12 1xrune*2:12 1xrune*4:12");

    const auto chosenHeroes = ParseBundle<SaleBundleSpecialItemData>(
        "id,quantity,type,price,product_id,vip_point\n0,100,0,4.99,pack,60\n0,0,23,0,,50\n");
    EXPECT_EQ(DescribeGifts(chosenHeroes.GetGifts()), "100x0:0 50x0:23");

    const auto market =
        ParseBundle<BlackMarketItemData>("item_id,id,quantity,type,rune_star,rune_level\n5,2,1,12,3,10\n5,0,9,9\n");
    EXPECT_EQ(DescribeGifts(market.GetGifts()), "1xrune*3:12 9x0:9");
}

TEST(Prices, UseTheFormatOfTheStore) {
    ShopItemData row;
    row.price = 2, row.previousPrice = 4;
    std::string known;
    ShopItemData::findLocalPrice = [&](const std::string&) { return known; };
    for (const auto& [price, previous] : {std::pair<std::string, std::string>{"$4.99", "$8.99"},
                                          {"Rp 1.234.567", "Rp 2468.567"},
                                          {"22000 VND", "44000 VND"},
                                          {"0,99 €", "1,98 €"},
                                          {"free", "free"}}) {
        known = price;
        EXPECT_EQ(row.GetPreviousLocalPrice(), previous);
    }
    known = "";
    EXPECT_EQ(row.GetLocalPrice(), "$2");
    EXPECT_EQ(row.GetDiscountPercent(), 50);
    row.price = 1.49f, row.previousPrice = 1.99f;
    EXPECT_EQ(row.GetPreviousLocalPrice(), "$1.99") << "the discount may be less than a dollar";
    ShopItemData::findLocalPrice = {};
}
