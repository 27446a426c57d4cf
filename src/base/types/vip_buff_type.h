#pragma once

// The bonuses of VIP levels. Tables contain these numbers.
enum class VipBuffType {
    ReduceUpgradeHero = 0,
    BonusTournamentEnergyNewDay = 1,
    BonusCampaignGem = 2,
    BonusDailyGiftGem = 3,
    BonusDailyGiftCrystal = 4,
    ReduceTimeReviveHero = 5,
    ReducePriceBuyPowerItem = 6,
    BonusCrystalBuyShop = 8,
    ReducePriceBuyRuneShop = 9,
    BonusFirstByShop = 10,
    SpecialOffer = 11,
    None = 12,
};
