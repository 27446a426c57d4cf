#pragma once
#include "features/events/live_event.h"
#include "features/quests/kept_gifts.h"
#include "pass_data.h"
#include "player/grant_table.h"
#include "player/profile.h"
#include "player/shop/purchase_table.h"

// What makes a section derived from PassData an event of the game: its button on the world map, its quests, and the
// things by which it grows. The event keeps one in its own source file.
template<class Data>
class PassEvent {
public:
    explicit PassEvent(const PassKind& kind)
        : m_event({.type = kind.event,
                   .scene = kind.scene,
                   .data = []() -> LiveEventData& { return Get(); },
                   .count = [] { return Get().CountWaiting(); },
                   .refresh = [] { Get().Refresh(); }}),
          m_items{{kind.pass, [](const Grant& grant) { Get().SetHolder(), grant.Log(); }},
                  {kind.levels, [](const Grant& grant) { Get().AddLevels(grant.item.quantity), grant.Log(); }},
                  {kind.points, [](const Grant& grant) { Get().AddPoints(grant.item.quantity), grant.Log(); }}},
          m_packs{{kind.pass, {.source = kind.packSource, .canBuy = CanBuyPass}},
                  {kind.levels, {.source = kind.packSource, .gifts = GiftsWithLevels, .canBuy = CanBuyLevels}}},
          m_points(kind.points) {}
    QuestSet& Quests(PassData::Period period) { return period == PassData::DAY ? m_daily : m_weekly; }

private:
    static Data& Get() { return Profile<Data>(); }
    static bool CanBuyPass(const ShopItemData&) { return Get().IsOpen() && !Get().IsHolder(); }
    static bool CanBuyLevels(const ShopItemData&) { return Get().IsOpen() && !Get().IsAtLastLevel(); }
    // Near the end there are fewer levels in it than usual.
    static Gifts GiftsWithLevels(const ShopItemData& row) {
        Gifts gifts = row.GetGifts();
        for (const auto& gift : gifts)
            if (gift->ItemType() == Get().Kind().levels) gift->quantity = std::min(gift->quantity, Get().LevelsLeft());
        return gifts;
    }
    template<PassData::Period Period>
    static QuestSet::Source Source() {
        return {.rows = [] { return Get().QuestRows(Period); },
                .record = [](int id) -> QuestItem& { return Get().QuestRecord(Period, id); },
                .section = []() -> Section& { return Get(); },
                .isOpen = [] { return Get().IsOpen(); }};
    }
    QuestSet m_daily{Source<PassData::DAY>()}, m_weekly{Source<PassData::WEEK>()};
    LiveEvent m_event;
    GrantTable m_items[3];
    PurchaseTable m_packs[2];
    KeptGifts::Points m_points;
};
