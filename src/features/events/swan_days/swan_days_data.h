#pragma once
#include "base/types/hero_type.h"
#include "features/events/tower_event_data.h"
#include "features/passes/pass_progress.h"

// An event for the hero Isolde: battles with her bring more event tokens, she gets buffs, and her levels bring gifts.
class SwanDaysData : public TowerEventData, public GiftTrack {
public:
    static constexpr int HERO = int(HeroType::Isolde), STARS_WITH_HERO = 2;
    static const Config CONFIG;
    static constexpr const char* PASS_SOURCE = "source_vudezed_event_battle_pass";
    SwanDaysData() : TowerEventData("event_swan_days", CONFIG) {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override { *this = SwanDaysData(); }

    static int HeroLevel();  // 0 if the player does not own her
    static std::shared_ptr<const SaleBundleItemData> PassOffer();
    void GrantPass();
    int CountUnclaimed() const override;

    int StepCount() const override;
    int Goal(int step) const override;
    bool HasPass() const override { return m_pass.hasPass; }
    bool IsReached(Slot slot) const override { return HeroLevel() >= Goal(slot.step); }
    bool IsTaken(Slot slot) const override { return m_pass.IsTaken(slot.row, Goal(slot.step)); }
    Gifts GiftsAt(Slot slot) const override;
    void SetTaken(Slot slot) override;
    Source SourceOf(Slot) const override { return {PASS_SOURCE, ""}; }

protected:
    int BonusTokens() const override;
    void SettleRun() override { StoreUnclaimed(); }

private:
    PassProgress m_pass;
};
