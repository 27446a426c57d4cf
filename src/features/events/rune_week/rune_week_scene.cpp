#include "rune_week_scene.h"

#include "base/types/item_type.h"
#include "features/events/event_packs.h"
#include "features/events/live_event.h"
#include "features/events/pack_page_ui.h"
#include "features/events/quest_page_ui.h"
#include "features/events/sign_in_page_ui.h"
#include "player/dust_and_ratings.h"
#include "rune_week_data.h"

REGISTER_COMPONENT(RuneWeekScene)

static RuneWeekData& RuneWeek() { return Profile<RuneWeekData>(); }

static const LiveEvent event({.type = RuneWeekData::TYPE,
                              .scene = "EnhanceSupportEventScene",
                              .data = []() -> LiveEventData& { return RuneWeek(); },
                              .countUnclaimed =
                                  [] {
                                      return RuneWeek().CountUnclaimed() +
                                             RuneWeekData::DailyQuests().CountUnclaimed() +
                                             RuneWeekData::WeeklyQuests().CountUnclaimed();
                                  },
                              .refresh = [] { RuneWeek().Refresh(); }});
static const PurchaseHandler packs(ItemType::SaleBundle, EventPacks<RuneWeekData>("event_enhance_support_iap"));

LiveEventData& RuneWeekScene::Data() const { return RuneWeek(); }

void RuneWeekScene::OnCreate() { gifts->tapped.Add<&RuneWeekScene::Take>(this); }

void RuneWeekScene::Show() {
    const DustAndRatings::Dust& dust = Profile<DustAndRatings>().dust;
    ShowBalance(dust.silver);
    ShowNumber(*goldDust, dust.gold);
    gifts->Show(RuneWeek().days, RuneWeekData::Gifts(), RuneWeek().SecondsLeft());
    daily->Show(RuneWeekData::DailyQuests());
    weekly->Show(RuneWeekData::WeeklyQuests());
    packs->Show(RuneWeekData::Packs(), &RuneWeek().packs);
    ShowBadges({RuneWeek().CountUnclaimed(), RuneWeekData::DailyQuests().CountUnclaimed(),
                RuneWeekData::WeeklyQuests().CountUnclaimed()});
}

void RuneWeekScene::Take(int index) {
    const auto row = RuneWeekData::Gifts().at(size_t(index));
    Give(row->GetGifts(), "enhance_daily", std::to_string(row->id),
         [gift = row->id] { return RuneWeek().IsOpen() && RuneWeek().days.Take(gift); });
}
