#pragma once
#include "design/goods/base_item.h"
#include "section.h"

// The player's currencies, stars and VIP level. After a change, the caller must save this section.
class Money : public Section {
public:
    static inline Engine::Event<int> GemsSpent, CrystalsSpent;
    static inline Engine::Event<> VipChanged;
    static inline Engine::Event<> Changed;  // a balance, or another value that the header shows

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

    // Normal, nightmare and hell stars, which players see as silver, gold and violet stars: won in total, and remaining
    // to spend on upgrades. They are calculated from the maps and upgrades in Progress.
    int maxStars = 0;  // how many stars of each kind the maps of this build have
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

    // VIP points raise the VIP level. They never lower it.
    float lastShownVipLevel = 0;  // the last level shown on the VIP screen, or the level at the start
    float VipLevel() const;
    float VipPoints() const { return m_vipPoint; }
    bool IsVip() const;
    void SetVipPoints(float points);
    void SetVipLevel(float level);
    void SetVipFromServer(float level);  // after a purchase on another device
    bool HasVipBadge() const;
    static bool IsVipUnreported();  // whether the server does not know the last change yet
    static void SetVipReported(bool isReported);

    // Returns whether the player has enough for the item; the sign of its quantity does not matter. If not, shows a
    // message, unless `showMessage` is false. `source` names the calling feature in analytics.
    // If gems or crystals are missing, asks instead whether to open the shop, and opens it. With a `shopCallback`,
    // passes the answer there and does not open the shop. While the shop is locked and there is no callback, shows the
    // message.
    using ShopCallback = std::function<void(bool answer, int shopTab)>;
    bool RequireBalance(const BaseItem& item, bool showMessage = true, const ShopCallback& shopCallback = {},
                        const std::string& source = "") const;
    // Takes the cost and saves. Returns false, takes nothing and shows a message if the player has too little.
    bool Pay(const BaseItem& cost, const std::string& source, const std::string& sourceId = "");
    static float Balance(ItemType currency);  // 0 for items that cannot be spent
    // Features register their own currencies with a static variable in their source file.
    static bool RegisterBalance(ItemType type, float (*balance)());

private:
    void SetStars(int& member, int value);
    void CountStars();
    void AlignVipLevelAndPoints();
    void NotifyVipChange(float before);
    float m_gem = 0, m_crystal = 0, m_runeKeyNumber = 0, m_vip = 0, m_vipPoint = 0, m_ancientCoin = 0;
    bool m_isInitRuneKey = false;  // false: loading sets the initial number of rune keys
    int m_star = 0, m_starRemain = 0, m_nightmareStar = 0, m_nightmareStarRemain = 0, m_hellStar = 0,
        m_hellStarRemain = 0;
};
