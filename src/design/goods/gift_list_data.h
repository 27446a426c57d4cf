#pragma once
#include "gifts.h"

// A list of gifts: a line of the table each.
class GiftListData : public BaseItemData {
public:
    Rows<BaseItemData> gifts;
    void AddData(const Row& row) override;
    Gifts GetGifts() const;
};

// A piece of a portrait changes into a draw from one of four tables.
class HeroPieceExchangeData : public GiftListData {
public:
    int rewardId = 0;
    void ParseData(const Row& row) override;
    Gifts GetRandomGift() const;
};

// A list whose lines may be runes of a star and level.
class RuneGiftListData : public BaseItemData {
public:
    float vipBonusPercent = 0;
    int star = 0, level = 0;
    Rows<RuneGiftListData> itemsData;
    void ParseData(const Row& row) override;
    void AddData(const Row& row) override;
    Gifts GetGifts() const;
};

// Snowflakes for gifts.
class EventChristmasExchangeData : public RuneGiftListData {
public:
    int price = 0, limitExchange = 0;
    void ParseData(const Row& row) override;
};

// A list of which the player takes one; GetChoices leaves out what he has.
class GiftChoiceData : public BaseItemData {
public:
    Rows<BaseItemData> choices;
    void AddData(const Row& row) override;
    Gifts GetChoices() const;
};

class DailyGiftData : public BaseItemData {
public:
    BaseItem Gift() const { return BaseItem(*this); }
};

// A field of a lucky wheel.
class WheelFieldData : public BaseItemData {
public:
    float rate = 0;
    void ParseData(const Row& row) override;
    BaseItem GetGift() const { return BaseItem(*this); }
};
