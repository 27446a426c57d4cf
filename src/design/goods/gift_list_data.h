#pragma once
#include "gifts.h"

// A list of gifts, one for each line of the table.
class GiftListData : public BaseItemData {
public:
    Rows<BaseItemData> gifts;
    void AddData(const Row& row) override;
    Gifts GetGifts() const;
};

// An exchange of pieces of heroes' portraits for a random gift. `gifts` are the pieces to pay; `rewardId` selects one
// of four tables of random gifts.
class HeroPieceExchangeData : public GiftListData {
public:
    int rewardId = 0;
    void ParseData(const Row& row) override;
    Gifts GetRandomGift() const;
};

// A list of gifts that can include runes with a given star and level. Also used for each gift in the list.
class RuneGiftListData : public BaseItemData {
public:
    float vipBonusFraction = 0;
    int star = 0, level = 0;
    Rows<RuneGiftListData> itemsData;
    void ParseData(const Row& row) override;
    void AddData(const Row& row) override;
    Gifts GetGifts() const;
};

// Exchanges snowflakes for gifts.
class EventChristmasExchangeData : public RuneGiftListData {
public:
    int price = 0, limitExchange = 0;
    void ParseData(const Row& row) override;
};

// Gifts of which the player chooses one. GetChoices omits unique items that the player owns.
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

// A segment of a lucky wheel.
class WheelSegmentData : public BaseItemData {
public:
    float rate = 0;
    void ParseData(const Row& row) override;
    BaseItem GetGift() const { return BaseItem(*this); }
};
