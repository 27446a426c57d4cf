#pragma once
#include "features/events/live_event.h"
#include "features/quests/unclaimed_gifts.h"
#include "pass_data.h"
#include "player/grant_handler.h"
#include "player/profile.h"
#include "player/shop/purchase_handler.h"

// Registers a PassData with the game: its button on the world map, quests, items and purchases. Each pass defines
// its PassEvent in its own source file.
template<class Data>
class PassEvent {
public:
    explicit PassEvent(const PassConfig& config)
        : m_event({.type = config.event,
                   .scene = config.scene,
                   .data = []() -> LiveEventData& { return Get(); },
                   .countUnclaimed = [] { return Get().CountUnclaimed(); },
                   .refresh = [] { Get().Refresh(); }}),
          m_items{{config.passItem,
                   [](const Grant& grant) {
                       Get().GrantPass();
                       grant.Log();
                   }},
                  {config.levelItem,
                   [](const Grant& grant) {
                       Get().AddLevels(grant.item.quantity);
                       grant.Log();
                   }},
                  {config.pointItem,
                   [](const Grant& grant) {
                       Get().AddPoints(grant.item.quantity);
                       grant.Log();
                   }}},
          m_packs{{config.passItem, {.source = config.packSource, .canBuy = CanBuyPass}},
                  {config.levelItem, {.source = config.packSource, .gifts = GiftsWithLevels, .canBuy = CanBuyLevels}}},
          m_unannouncedPoints(config.pointItem) {}
    QuestSet& Quests(PassData::Period period) { return period == PassData::DAY ? m_daily : m_weekly; }

private:
    static Data& Get() { return Profile<Data>(); }
    static bool CanBuyPass(const ShopItemData&) { return Get().IsOpen() && !Get().HasPass(); }
    static bool CanBuyLevels(const ShopItemData&) { return Get().IsOpen() && !Get().IsAtLastLevel(); }
    // A pack never brings more levels than are left. At the last level it is sold out, and shows what it had.
    static Gifts GiftsWithLevels(const ShopItemData& row) {
        Gifts gifts = row.GetGifts();
        for (const auto& gift : gifts)
            if (gift->ItemType() == Get().GetConfig().levelItem && !Get().IsAtLastLevel())
                gift->quantity = std::min(gift->quantity, Get().LevelsLeft());
        return gifts;
    }
    template<PassData::Period Period>
    static QuestSet::Source Source() {
        return {.rows = [] { return Get().QuestRows(Period); },
                .progress = [](int id) -> QuestProgress& { return Get().ProgressOf(Period, id); },
                .section = []() -> Section& { return Get(); },
                .isOpen = [] { return Get().IsRunning(); }};
    }
    QuestSet m_daily{Source<PassData::DAY>()}, m_weekly{Source<PassData::WEEK>()};
    LiveEvent m_event;
    GrantHandler m_items[3];
    PurchaseHandler m_packs[2];
    UnclaimedGifts::UnannouncedItem m_unannouncedPoints;
};
