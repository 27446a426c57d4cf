#include "first_week_scene.h"

#include "base/game_clock.h"
#include "base/sound/sound_manager.h"
#include "design/design_table.h"
#include "design/texts/phrases.h"
#include "features/daily/day_gift_ui.h"
#include "features/events/event_badge.h"
#include "features/offers/offer_button_ui.h"
#include "features/quests/quest_set.h"
#include "features/quests/unclaimed_gifts.h"
#include "features/worldmap/hub_hooks.h"
#include "first_week_data.h"
#include "first_week_pack_ui.h"
#include "first_week_packs.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/rewards.h"
#include "player/saving/cloud_copy.h"
#include "screens/cells.h"
#include "screens/page_help.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(FirstWeekScene)

static FirstWeekData& Week() { return Profile<FirstWeekData>(); }

static const DesignTable<QuestItemData> weekQuests("EventDataLoader/sevenDayQuestText",
                                                   ItemsById<SevenDayQuestItemData>());
static QuestSet questSet({.rows = [] { return weekQuests.All(); },
                          .progress = [](int id) -> QuestProgress& { return Week().ProgressOf(id); },
                          .section = []() -> Section& { return Week(); },
                          .isOpen = [] { return Week().IsOn(); }});

static int CountQuests() {
    return int(std::ranges::count_if(questSet.Quests(), [](const auto& quest) { return Week().CanTake(*quest); }));
}

// ---- World map

// Players keep what they have earned but not claimed by the end.
static void StoreUnclaimed() {
    UnclaimedGifts& kept = Profile<UnclaimedGifts>();
    for (const auto& row : FirstWeekData::Gifts()) {
        if (!Week().CanTake(row->id)) continue;
        const Gifts gifts = FirstWeekData::WithBonus(row->id, row->GetGifts());
        kept.Add(gifts);
        Week().Take(row->id, gifts);
    }
    if (Week().Bag().isBought) Week().StoreBagGifts();  // with the gifts that the loop has just put into it
    kept.Add(questSet.TakeUnclaimed());
    Week().End();
}

static const HubHooks::PeriodicRefresh day(90, [] {
    Week().UpdateDay();
    if (Week().IsOn() && !Week().IsOpen() && GameClock::Instance().IsSynced()) StoreUnclaimed();
});
static const HubHooks::Button firstWeekButton(90, HubHooks::LEFT, "WorldMap/Event_11", [] { return Week().IsOpen(); });
static const OfferButtonUI::TimeSource remainingTime("SevenDayEventScene", [] { return Week().SecondsLeft(); });
static const EventBadge badge(EventType(11),
                              [] { return Week().IsOpen() ? Week().CountUnclaimed() + CountQuests() : 0; });

// Does not open by itself for players who have won only a few maps.
static bool Invite() {
    constexpr int kMaps = 4;
    if (!Week().IsOpen() || Week().CountUnclaimed() == 0 || !Profile<Progress>().HasWonMap(kMaps - 1)) return false;
    ScreenStack::Instance().AddScreen("SevenDayEventScene");
    return true;
}
static const HubHooks::DailyPopup invitation(150, "SevenDayEventScene", Invite, HubHooks::OPEN_ONCE);

// ---- The screen

void FirstWeekScene::OnCreate() { quests->claimRequested.Add<&FirstWeekScene::Claim>(this); }

// Opens the first tab with something to claim, else the last used one.
void FirstWeekScene::OnOpen() {
    if (CountQuests() > 0) s_tab = QUESTS;
    if (Week().CountUnclaimed() > 0) s_tab = GIFTS;
    GetNode().Find("Tabs")->Get<ToggleGroup>()->Select(s_tab);
}

std::string FirstWeekScene::ExpiredMessage() const {
    return Week().IsOpen() ? "" : Phrases::GetText("event/event_over");
}

void FirstWeekScene::Refresh() {
    MarkTabSeen();
    // The quest tab counts down to the next quests, which come every day but the last.
    const int64_t midnight = GameClock::Instance().SecondsToEndOfGameDay() + 1;
    const bool isNext = s_tab == QUESTS && Week().Today() + 1 < int(FirstWeekData::Gifts().size());
    clock->StartCountdown(isNext ? midnight : Week().SecondsLeft(), isNext ? "event/next_day_in" : "event/time_left",
                          "", TimeRemainFormatType::DDHHMMSS);
    ShowGifts();
    std::vector<std::vector<Quest*>> byDay(FirstWeekData::Gifts().size());
    for (const auto& quest : questSet.Quests()) {
        const auto day = size_t(FirstWeekData::DayOf(*quest));
        if (day >= byDay.size()) byDay.resize(day + 1);  // a day without a gift
        byDay[day].push_back(quest.get());
    }
    quests->Show(byDay, Week().Today());
    ShowPacks();
    badges.at(GIFTS)->SetActive(Week().CountUnclaimed() > 0);
    badges.at(QUESTS)->SetActive(CountQuests() > 0 || !Week().HasSeenDay(Week().Today()));
    badges.at(PACKS)->SetActive(FirstWeekPacks::CountNew() > 0);
}

void FirstWeekScene::Explain() {
    Popups::ShowMessage(PageHelp::OpenPageText(*this), Phrases::GetText("label/first_week"));
}

void FirstWeekScene::ShowTab(int tab) {
    s_tab = tab;
    Refresh();
}

void FirstWeekScene::MarkTabSeen() const {
    if (s_tab == QUESTS) Week().MarkDaySeen(Week().Today());
    if (s_tab == PACKS)
        for (const auto& pack : FirstWeekPacks::All())
            if (Purchases::CanBuy(*pack)) Week().MarkPackSeen(pack->id);
}

void FirstWeekScene::ShowGifts() {
    auto rows = FirstWeekData::Gifts();
    std::erase_if(rows, [](const auto& row) { return !Week().CanReach(row->id); });
    const auto cells = GetCells<DayGiftUI>(*days, *dayCell, rows.size());
    bool isComing = false;
    m_readyDay = 0;
    for (size_t i = 0; i < cells.size(); ++i) {
        const int gift = rows[i]->id;
        const DayGiftUI::State state = DayGiftUI::StateOf(Week().IsTaken(gift), Week().CanTake(gift));
        cells[i]->Show(int(i) + 1, FirstWeekData::WithBonus(gift, rows[i]->GetGifts()), state);
        isComing |= state == DayGiftUI::COMING;
        if (state == DayGiftUI::READY && m_readyDay == 0) m_readyDay = int(i) + 1;
        cells[i]->tapped.Set<&FirstWeekScene::Take>(this);
    }
    take->SetActive(m_readyDay > 0);
    // The countdown is shown only while no gift is ready.
    const bool waits = Week().CountUnclaimed() == 0 && isComing;
    untilNext->GetNode().Parent()->SetActive(waits);
    if (waits) untilNext->StartCountdown(GameClock::Instance().SecondsToEndOfGameDay() + 1, "event/next_reward_in", "");
    takenDays->Set(float(std::ranges::count_if(FirstWeekData::Gifts(),
                                               [](const auto& gift) { return Week().IsTaken(gift->id); })) /
                   float(FirstWeekData::Gifts().size()));
    bag->SetActive(FirstWeekPacks::Bag() != nullptr);
    fullBag->SetActive(!Week().Bag().IsEmpty());
    emptyBag->SetActive(Week().Bag().IsEmpty());
}

void FirstWeekScene::ShowPacks() {
    const auto rows = FirstWeekPacks::All();
    packTab->SetActive(!rows.empty());
    const auto cells = GetCells<FirstWeekPackUI>(*packs, *packCell, rows.size());
    for (size_t i = 0; i < cells.size(); ++i) cells[i]->ShowPack(rows[i], pictures.at(i % pictures.size()));
}

void FirstWeekScene::Take(int day) {
    const auto row = FirstWeekData::Gifts().at(size_t(day - 1));
    const int gift = row->id;
    if (!Week().CanTake(gift)) return;
    Rewards::DrawOrPick(FirstWeekData::WithBonus(gift, row->GetGifts()),
                        WhileAlive(this, [this, day, gift](bool isComplete, const Gifts& given) {
                            if (!isComplete || !Week().CanTake(gift)) return;
                            Week().Take(gift, given);
                            Rewards::Give(given, true, "seven_day_sign_in", std::to_string(gift));
                            Popups::ShowGifts(given, WhileAlive(this, [this, day, given] { FlyToBag(day, given); }));
                            CloudCopy::AutoSave("[Event] Seven day event sign in");
                        }));
}

// Shows the player that the bag collects a copy of each gift.
void FirstWeekScene::FlyToBag(int day, const Gifts& gifts) {
    if (!bag->IsActive()) return;
    constexpr float kSeconds = 0.7f;
    Node& copy = Instantiate(*flyingGifts, bag->Parent());
    copy.Get<ListItemViewUI>()->SetData(gifts);
    Layout::MoveToPixel(copy, Layout::FrameOf(*fullBag).Middle());
    const Vec2 end = copy.LocalPosition();
    Layout::MoveToPixel(copy, Layout::FrameOf(*days->Children().at(size_t(day - 1))).Middle());
    Tweens& tweens = Ui::Get().tweens;
    tweens.Scale(copy, 0.3f, kSeconds).WithEasing(Easing::LINEAR).Then<&FirstWeekScene::OnGiftsInBag>(this);
    tweens.Move(copy, end, kSeconds).WithEasing(Easing::LINEAR).Then<&Node::Destroy>(&copy);
}

void FirstWeekScene::OnGiftsInBag() { SoundManager::PlayUISound(UiSound::GEM_COUNT); }

void FirstWeekScene::Claim(Quest& quest) {
    if (!Week().CanTake(quest)) return;
    std::vector<Quest*> day = quest.GetSet().Sorted();
    std::erase_if(day, [&](const Quest* other) { return Week().DayOf(*other) != Week().DayOf(quest); });
    QuestRowUI::ClaimAll(quest, day, "seven_day_quest");
}
