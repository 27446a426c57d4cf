#include "new_year_wheel.h"

#include "base/random.h"
#include "design/design_table.h"
#include "design/goods/gift_list_data.h"
#include "design/goods/random_gift_data.h"
#include "features/fortune/lucky_wheel.h"
#include "features/quests/unclaimed_gifts.h"
#include "new_year_data.h"
#include "player/can_acquire.h"
#include "player/profile.h"

void NewYearWheel::DescribeSaved(SavedFields& saved) {
    saved("13", tickets), saved("20", m_spins), saved("21", m_takenMilestones), saved("25", m_chosen);
}

static const DesignTable<RandomGiftData> wheelSegments("EventDataLoader/wheelSpinData");
static const WheelCheck ticketWheelCheck("NewYearEventScene", wheelSegments);
Rows<RandomGiftData> NewYearWheel::Segments() { return wheelSegments.All(); }

std::vector<double> NewYearWheel::Weights() const {
    std::vector<double> weights;
    for (const auto& segment : Segments()) {
        const Gifts gifts = segment->GetPlainItems();
        const bool isTooEarly =
            m_spins < NewYearRules::Get().spinsWithoutCoins && Contains(gifts, ItemType::ANCIENT_COIN);
        weights.push_back(isTooEarly || segment->children.empty() ? 0 : segment->children[0]->weight);
    }
    return weights;
}

int NewYearWheel::Spin() {
    const int segment = std::max(Random::PickWeighted(Weights()), 0);
    --tickets;
    ++m_spins;
    Profile<NewYearData>().SaveSoon();
    return segment;
}

static const DesignTable<SaleBundleItemData> wheelMilestones("EventDataLoader/wheelGiftBonusData");
Rows<SaleBundleItemData> NewYearWheel::Milestones() { return wheelMilestones.All(); }
bool NewYearWheel::IsTaken(const SaleBundleItemData& milestone) const {
    return std::ranges::find(m_takenMilestones, milestone.id) != m_takenMilestones.end();
}
bool NewYearWheel::CanTake(const SaleBundleItemData& milestone) const {
    return Profile<NewYearData>().IsOpen() && !IsTaken(milestone) && m_spins >= milestone.currencyPrice;
}
void NewYearWheel::Take(const SaleBundleItemData& milestone) { m_takenMilestones.push_back(milestone.id); }

bool NewYearWheel::HasChoice(const SaleBundleItemData& milestone) {
    return std::ranges::any_of(milestone.GetGifts(), [](const auto& gift) {
        return gift->ItemType() == ItemType::SpecialItem && SpecialItem::Get(SpecialItemType(gift->id)).isChosen;
    });
}

void NewYearWheel::Choose(const Gifts& chosen) {
    m_chosen.clear();
    for (const auto& gift : chosen) m_chosen.push_back(*gift);
    Profile<NewYearData>().SaveSoon();
}

// If the player has got the chosen gift elsewhere in the meantime, they may choose again.
Gifts NewYearWheel::GiftsOf(const SaleBundleItemData& milestone) const {
    Gifts chosen;
    if (HasChoice(milestone))
        for (const BaseItem& gift : m_chosen) chosen.push_back(gift.Clone());
    return chosen.empty() || !CanAcquireAll(chosen) ? milestone.GetGifts() : chosen;
}

int NewYearWheel::CountUnclaimed() const {
    return int(std::ranges::count_if(Milestones(), [this](const auto& row) { return CanTake(*row); })) + (tickets > 0);
}

// Tickets have no other use, so the wheel turns for the remaining ones.
void NewYearWheel::StoreUnclaimed() {
    UnclaimedGifts& kept = Profile<UnclaimedGifts>();
    while (tickets > 0) kept.Add(Segments().at(size_t(Spin()))->GetRandomGift());
    for (const auto& milestone : Milestones())
        if (m_spins >= milestone->currencyPrice && !IsTaken(*milestone)) {
            kept.Add(GiftsOf(*milestone));
            Take(*milestone);
        }
}
