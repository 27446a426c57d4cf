#include "day_groups_scene.h"

#include "day_groups_data.h"
#include "features/daily/day_gift_ui.h"
#include "features/quests/quest_row_ui.h"
#include "player/base_user.h"
#include "screens/cells.h"

REGISTER_COMPONENT(DayGroupsScene)

LiveEventData& DayGroupsScene::Data() const { return Profile<DayGroupsData>(); }

void DayGroupsScene::Show() {
    const DayGroupsData& data = Profile<DayGroupsData>();
    const auto cells = Cells<DayGiftUI>(*days, *dayCell, size_t(DayGroupsData::Days()));
    for (int day = 0; day < int(cells.size()); ++day) {
        DayGiftUI& cell = *cells[size_t(day)];
        cell.Show(day + 1, *DayGroupsData::GiftsOf(day).at(0),
                  data.IsTaken(day)   ? DayGiftUI::TAKEN
                  : data.CanTake(day) ? DayGiftUI::READY
                                      : DayGiftUI::COMING);
        if (day == int(cells.size()) - 1) cell.day->Show("quest/vip_only");
        cell.Wanted.Set<&DayGroupsScene::Take>(this);
    }
    ShowQuests();
}

// Their gift is that of the day, so none is taken here.
void DayGroupsScene::ShowQuests() {
    const DayGroupsData& data = Profile<DayGroupsData>();
    std::vector<Quest*> quests;
    for (int day = 0; day < DayGroupsData::Days(); ++day)
        if (!data.IsTaken(day)) std::ranges::copy(data.QuestsOf(day), std::back_inserter(quests));
    const auto cells = Cells<QuestRowUI>(*rows, *rowCell, quests.size());
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->GetNode().name = "Quest_" + std::to_string(quests[i]->Id());
        cells[i]->Show(*quests[i]);
        cells[i]->claim->GetNode().SetActive(false);
        cells[i]->taken->SetActive(quests[i]->IsComplete());
    }
}

void DayGroupsScene::Take(int number) {
    const int day = number - 1;
    Give(DayGroupsData::GiftsOf(day), "event_activity_gift", std::to_string(day),
         [day] { return Profile<DayGroupsData>().Take(day); });
}
