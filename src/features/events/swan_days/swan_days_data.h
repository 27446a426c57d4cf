#pragma once
#include "base/types/hero_type.h"
#include "features/events/tower_event_data.h"
#include "features/passes/pass_progress.h"

// Days in honour of one hero: with her more stars are won, she fights better, and her levels bring gifts.
class SwanDaysData : public TowerEventData, public GiftTrack {
public:
    static constexpr int HERO = int(HeroType::Isolde), STARS_WITH_HER = 2;
    static const Kind KIND;
    static constexpr const char* PASS_SOURCE = "source_vudezed_event_battle_pass";
    SwanDaysData() : TowerEventData("event_swan_days", KIND) {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override;

    static int HerLevel();  // 0: she has not joined yet
    static std::shared_ptr<const SaleBundleItemData> Pass();
    void SetHolder();
    int CountWaiting() const override;

    int Steps() const override;
    int Goal(int step) const override;
    bool IsHolder() const override { return m_pass.isHolder; }
    bool IsReached(Place place) const override { return HerLevel() >= Goal(place.step); }
    bool IsTaken(Place place) const override { return m_pass.IsTaken(place.row, Goal(place.step)); }
    Gifts GiftsAt(Place place) const override;
    void SetTaken(Place place) override;
    const char* Source(Place) const override { return PASS_SOURCE; }

protected:
    int Extra() const override;
    void End() override { KeepWaiting(); }

private:
    PassProgress m_pass;
};
