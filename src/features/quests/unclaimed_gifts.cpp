#include "unclaimed_gifts.h"

#include "base/game_clock.h"
#include "base/online/event_schedule.h"
#include "design/texts/phrases.h"
#include "features/worldmap/hub_hooks.h"
#include "player/profile.h"
#include "player/rewards.h"
#include "player/saving/cloud_copy.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

#include <set>

REGISTER_SECTION(UnclaimedGifts, .cloud = "kg", .load = 175)

// Comes before all popups that sell something.
static const HubHooks::AutoPopup popup(9, [] { return Profile<UnclaimedGifts>().Deliver(); });

static std::map<ItemType, bool (*)()>& ExpiringItems() {
    static std::map<ItemType, bool (*)()> items;
    return items;
}
const std::map<ItemType, bool (*)()>& UnclaimedGifts::ExpiringItem::All() { return ExpiringItems(); }
UnclaimedGifts::ExpiringItem::ExpiringItem(ItemType type, bool (*isRunning)()) { ExpiringItems()[type] = isRunning; }

static std::set<ItemType>& UnannouncedItems() {
    static std::set<ItemType> items;
    return items;
}
UnclaimedGifts::UnannouncedItem::UnannouncedItem(ItemType type) { UnannouncedItems().insert(type); }

void UnclaimedGifts::Add(const Gifts& gifts) {
    if (gifts.empty()) return;
    m_gifts.Put(gifts);
    SaveSoon();
}

bool UnclaimedGifts::Deliver() {
    const auto hasExpired = [](const BaseItem& gift) {
        const auto expiring = ExpiringItems().find(gift.ItemType());
        return expiring != ExpiringItems().end() && !expiring->second();
    };
    // Before the server has answered, a new event may have begun: then the gifts wait.
    const bool areEventsKnown = GameClock::Instance().IsSynced() && EventSchedule::IsLoaded();
    if (areEventsKnown && std::erase_if(m_gifts.items, hasExpired) > 0) SaveSoon();
    const auto waiting = std::ranges::stable_partition(m_gifts.items, std::not_fn(hasExpired));
    const auto items = std::ssize(m_gifts.items) - std::ssize(waiting), runes = std::ssize(m_gifts.runes);
    const Gifts gifts = PackedGifts{{m_gifts.items.begin(), waiting.begin()}, m_gifts.runes}.All();
    if (gifts.empty()) return false;
    const bool isAnnounced =
        std::ranges::any_of(gifts, [](const auto& gift) { return !UnannouncedItems().contains(gift->ItemType()); });
    Rewards::DrawOrPick(gifts, [=, this](bool, const Gifts& given) {
        if (std::ssize(m_gifts.items) < items || std::ssize(m_gifts.runes) < runes) return;  // they were already given
        // Gifts added while the player was choosing wait until the world map opens again.
        m_gifts.items.erase(m_gifts.items.begin(), m_gifts.items.begin() + items);
        m_gifts.runes.erase(m_gifts.runes.begin(), m_gifts.runes.begin() + runes);
        SaveSoon();
        Rewards::Give(given, true, "kept_gifts");
        if (isAnnounced)
            ScreenStack::Instance().PopUp(
                ReceivedGifts{.gifts = given, .text = Phrases::GetText("event/kept_gifts_name")},
                HubHooks::ContinuePopups);
        CloudCopy::AutoSave("[Event] Back up after kept gifts");
    });
    return isAnnounced || Deliver();  // unannounced points may have brought new gifts
}
