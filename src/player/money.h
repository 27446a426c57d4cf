#pragma once
#include "design/goods/base_item.h"
#include "section.h"

// The player's currencies and stars. Every change of a balance posts "UpdateData", on which screens draw it anew.
// Whoever changes something marks the section.
class Money : public Section {
public:
    static inline Engine::Event<int> GemsSpent, CrystalsSpent;
    static inline Engine::Event<> VipChanged;
    static inline Engine::Event<> Changed;  // a balance, or a stock that is shown beside it

    Money() : Section("money") {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override;
    void InsertData(Record* stored) override;
    void RefreshData() override;

    float Gem() const { return gem; }
    void SetGem(float value);
    float Crystal() const { return crystal; }
    void SetCrystal(float value);
    float RuneKeyNumber() const { return runeKeyNumber; }
    void SetRuneKeyNumber(float value);
    int AncientCoin() const { return int(ancientCoin); }
    void AddAncientCoin(int number);  // negative to spend

    // Stars of each kind, won and still to spend on upgrades. They follow from the maps and upgrades in Progress.
    int MaxStar = 0;  // of one kind, on all maps of this build
    int Star() const { return star; }
    int NightmareStar() const { return nightmare_star; }
    int HellStar() const { return hell_star; }
    void SetStar(int value) { SetStars(star, value); }
    void SetNightmareStar(int value) { SetStars(nightmare_star, value); }
    void SetHellStar(int value) { SetStars(hell_star, value); }
    int StarUpgrade() const { return star_remain; }
    int NightmareStarUpgrade() const { return nightmare_star_remain; }
    int HellStarUpgrade() const { return hell_star_remain; }
    void SetStarUpgrade(int value) { star_remain = value; }
    void SetNightmareStarUpgrade(int value) { nightmare_star_remain = value; }
    void SetHellStarUpgrade(int value) { hell_star_remain = value; }
    int StarsSpent() const;  // spent
    int GetNightmareStarUpgrade() const;
    int GetHellStarUpgrade() const;

    // The VIP level follows the points and never falls because of them.
    float WorldmapVipCurrent = 0;  // the level that the player has last been shown
    float VipCurrent() const;
    float VipPoint() const { return vipPoint; }
    bool IsVip() const;
    void SetVipPoint(float points);
    void SetVip(float level);
    void SetVipFromServer(float level);  // bought on another device
    void SetVipEditor(float level) { vip = level, vipPoint = 0; }
    void ResetVip() { SetVip(0); }
    bool GetBadgeVip() const;
    static bool CheckCanUpdateVipServer();  // it has not heard of the last change
    static void SetVipTold(bool isTold);

    // Is there enough for the item's quantity, negative or not? When there is not, the player is told and asked whether
    // he wants to go to the shop, if there is one; the answer goes to `callbackGoToShop`, or opens it. `source` names
    // the asking feature in reports.
    using GoToShop = std::function<void(bool answer, int shopTab)>;
    bool CheckCanBuyItem(const BaseItem& item, bool isShowNotifyPopup = true, const GoToShop& callbackGoToShop = {},
                         const std::string& source = "") const;
    // Takes the cost and saves. False, with nothing taken, when there is too little: the player is told.
    bool Pay(const BaseItem& cost, const std::string& source, const std::string& sourceId = "");
    // Features with a currency of their own tell its balance: static, in their source file.
    static bool RegisterBalance(ItemType type, float (*balance)());

private:
    void SetStars(int& member, int value);
    void UpdateStar();
    void CalculatePointFromVip();
    void TellNewVip(float before);
    float gem = 0, crystal = 0, runeKeyNumber = 0, vip = 0, vipPoint = 0, ancientCoin = 0;
    bool isInitRuneKey = false;
    int star = 0, star_remain = 0, nightmare_star = 0, nightmare_star_remain = 0, hell_star = 0, hell_star_remain = 0;
};
