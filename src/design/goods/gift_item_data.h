#pragma once
#include "gifts.h"

// A list of gifts: a line of the table each.
class GiftItemLocalData : public BaseItemData {
public:
    Rows<BaseItemData> itemsData;
    void AddData(const Row& row) override;
    Gifts GetGifts() const;
};

// A piece of a portrait changes into a draw from one of four tables.
class ExchangePieceHeroGiftData : public GiftItemLocalData {
public:
    int rewardId = 0;
    void ParseData(const Row& row) override;
    Gifts GetRandomGift() const;
};

// A list whose lines may be runes of a star and level.
class GiftItemData : public BaseItemData {
public:
    float vipBonusPercent = 0;
    int star = 0, level = 0;
    Rows<GiftItemData> itemsData;
    void ParseData(const Row& row) override;
    void AddData(const Row& row) override;
    Gifts GetGifts() const;
};

// Snowflakes for gifts.
class EventChristmasExchangeData : public GiftItemData {
public:
    int price = 0, limitExchange = 0;
    void ParseData(const Row& row) override;
};

// A list of which the player takes one; GetChoices leaves out what he has.
class SelectItemLocalData : public BaseItemData {
public:
    Rows<BaseItemData> itemData;
    void AddData(const Row& row) override;
    Gifts GetChoices() const;
};

class DailyGiftLocalData : public BaseItemData {
public:
    BaseItem Gift() const { return BaseItem(*this); }
};

// A field of a lucky wheel.
class SpinItemData : public BaseItemData {
public:
    float rate = 0;
    void ParseData(const Row& row) override;
    BaseItem GetGift() const { return BaseItem(*this); }
};
