#pragma once
#include "design/goods/base_item.h"
#include "section.h"

// The player's currencies and stars. Whoever changes something marks the section.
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

    float Gem() const { return m_gem; }
    void SetGem(float value);
    float Crystal() const { return m_crystal; }
    void SetCrystal(float value);
    float RuneKeyNumber() const { return m_runeKeyNumber; }
    void SetRuneKeyNumber(float value);
    int AncientCoin() const { return int(m_ancientCoin); }
    void AddAncientCoin(int number);  // negative to spend

    // Silver, gold (nightmare) and violet (hell) stars, won and still to spend on upgrades. They follow from the maps
    // and upgrades in Progress.
    int maxStar = 0;  // of one kind, on all maps of this build
    int Star() const { return m_star; }
    int NightmareStar() const { return m_nightmareStar; }
    int HellStar() const { return m_hellStar; }
    void SetStar(int value) { SetStars(m_star, value); }
    void SetNightmareStar(int value) { SetStars(m_nightmareStar, value); }
    void SetHellStar(int value) { SetStars(m_hellStar, value); }
    int StarUpgrade() const { return m_starRemain; }
    int NightmareStarUpgrade() const { return m_nightmareStarRemain; }
    int HellStarUpgrade() const { return m_hellStarRemain; }
    int StarsSpent() const;
    int NightmareStarsSpent() const;
    int HellStarsSpent() const;

    // The VIP level follows the points and never falls because of them.
    float worldmapVipCurrent = 0;  // the level that the player has last been shown, or had at the start
    float VipCurrent() const;
    float VipPoint() const { return m_vipPoint; }
    bool IsVip() const;
    void SetVipPoint(float points);
    void SetVip(float level);
    void SetVipFromServer(float level);  // bought on another device
    bool GetBadgeVip() const;
    static bool CheckCanUpdateVipServer();  // it has not heard of the last change
    static void SetVipTold(bool isTold);

    // Is there enough for the item's quantity, negative or not? When there is not, the player is told, or for gems
    // and crystals asked whether he wants to go to the shop. The answer goes to `callbackGoToShop`, or opens it;
    // without one he is asked only when it is open to him. `source` names the asking feature in reports.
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
    float m_gem = 0, m_crystal = 0, m_runeKeyNumber = 0, m_vip = 0, m_vipPoint = 0, m_ancientCoin = 0;
    bool m_isInitRuneKey = false;
    int m_star = 0, m_starRemain = 0, m_nightmareStar = 0, m_nightmareStarRemain = 0, m_hellStar = 0,
        m_hellStarRemain = 0;
};
