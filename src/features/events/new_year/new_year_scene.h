#pragma once
#include "features/events/live_event_scene.h"
#include "features/events/pack_page_ui.h"
#include "ui/button.h"

class ExchangePageUI;
class LuckyWheel;

// Portrait pieces to exchange, a wheel, parcels and packs.
class NewYearScene : public LiveEventScene {
public:
    Ref<ExchangePageUI> offers;
    Ref<LuckyWheel> wheel;
    Ref<Button> spin;
    Ref<Node> milestones, milestoneCell;  // milestoneCell: a template
    Ref<PackPageUI> parcels, packs;
    Ref<Text> spins, parcelDays;
    std::vector<Ref<ListItemViewUI>> dailyGifts;  // of the parcels, each in an object that explains its parcel
    FIELDS(LiveEventScene, offers, wheel, spin, milestones, milestoneCell, parcels, packs, spins, parcelDays,
           dailyGifts)
    OPERATIONS(LiveEventScene, Spin)
    void Spin();
    void OnHide() override;  // shows the prize if the player leaves before the wheel stops

protected:
    LiveEventData& Data() const override;
    void Show() override;
    int64_t SecondsLeft(int tab) const override;
    void OnCreate() override;

private:
    void ShowWheel();
    void ShowParcels();
    void ShowPacks();
    void OnWheelStopped();
    void ShowPrize();
    void OnExchanged(int offer);
    void TakeMilestone(const SaleBundleItemData& row);
    void TakeDailyGifts(const EventPackUI::Pack& parcel);
    void GivePack(const EventPackUI::Pack& pack);
    Gifts m_won;  // shown when the wheel stops
};
