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
    void ApplyStored(Record* stored) override;
    void RefreshData() override;

    float Gems() const { return m_gem; }
    void SetGems(float value);
    float Crystals() const { return m_crystal; }
    void SetCrystals(float value);
    float RuneKeys() const { return m_runeKeyNumber; }
    void SetRuneKeys(float value);
    int AncientCoins() const { return int(m_ancientCoin); }
    void AddAncientCoins(int number);  // negative to spend

    // Silver, gold (nightmare) and violet (hell) stars, won and still to spend on upgrades. They follow from the maps
    // and upgrades in Progress.
    int maxStars = 0;  // of one kind, on all maps of this build
    int NormalStars() const { return m_star; }
    int NightmareStars() const { return m_nightmareStar; }
    int HellStars() const { return m_hellStar; }
    void SetNormalStars(int value) { SetStars(m_star, value); }
    void SetNightmareStars(int value) { SetStars(m_nightmareStar, value); }
    void SetHellStars(int value) { SetStars(m_hellStar, value); }
    int RemainingNormalStars() const { return m_starRemain; }
    int RemainingNightmareStars() const { return m_nightmareStarRemain; }
    int RemainingHellStars() const { return m_hellStarRemain; }
    int SpentNormalStars() const;
    int SpentNightmareStars() const;
    int SpentHellStars() const;

    // The VIP level follows the points and never falls because of them.
    float lastShownVipLevel = 0;  // the level that the player has last been shown, or had at the start
    float VipLevel() const;
    float VipPoints() const { return m_vipPoint; }
    bool IsVip() const;
    void SetVipPoints(float points);
    void SetVipLevel(float level);
    void SetVipFromServer(float level);  // bought on another device
    bool HasVipBadge() const;
    static bool IsVipUnreported();  // it has not heard of the last change
    static void SetVipReported(bool isReported);

    // Is there enough for the item's quantity, negative or not? When there is not, the player is told, or for gems
    // and crystals asked whether he wants to go to the shop. The answer goes to `callbackGoToShop`, or opens it;
    // without one he is asked only when it is open to him. `source` names the asking feature in reports.
    using ShopCallback = std::function<void(bool answer, int shopTab)>;
    bool RequireBalance(const BaseItem& item, bool showMessage = true, const ShopCallback& shopCallback = {},
                        const std::string& source = "") const;
    // Takes the cost and saves. False, with nothing taken, when there is too little: the player is told.
    bool Pay(const BaseItem& cost, const std::string& source, const std::string& sourceId = "");
    // Features with a currency of their own tell its balance: static, in their source file.
    static bool RegisterBalance(ItemType type, float (*balance)());

private:
    void SetStars(int& member, int value);
    void CountStars();
    void AlignVipLevelAndPoints();
    void NotifyVipChange(float before);
    float m_gem = 0, m_crystal = 0, m_runeKeyNumber = 0, m_vip = 0, m_vipPoint = 0, m_ancientCoin = 0;
    bool m_isInitRuneKey = false;
    int m_star = 0, m_starRemain = 0, m_nightmareStar = 0, m_nightmareStarRemain = 0, m_hellStar = 0,
        m_hellStarRemain = 0;
};
