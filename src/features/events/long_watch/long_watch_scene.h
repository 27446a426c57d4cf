#pragma once
#include "features/passes/track_ui.h"
#include "screens/remembered_index.h"
#include "screens/screen.h"
#include "star_track.h"
#include "ui/progress_bar.h"
#include "ui/toggle_group.h"

// Three tracks of gifts for stars, the pass that opens their second rows, and packs.
class LongWatchScene : public Screen {
public:
    enum Tab { PASS = 3, PACKS };  // tabs 0 to 2 are the tracks

    Ref<ToggleGroup> tabs;
    std::vector<Ref<TrackUI>> tracks;           // by difficulty
    std::vector<Ref<Node>> badges;              // by tab
    Ref<Node> packs, packCell;                  // packCell: a template
    std::vector<std::string> titles, pictures;  // of the packs
    FIELDS(Screen, tabs, tracks, badges, packs, packCell, titles, pictures)
    OPERATIONS(Screen, ShowTab, Explain)

    void ShowTab(int tab);
    void Explain();
    void OnOpen() override;
    void OnShow() override { ShowTab(s_tab); }
    void Refresh() override;

protected:
    void OnCreate() override;

private:
    void ShowTrack(StarTrack& track);
    void ShowPacks();
    void OfferPass() { tabs->Select(PASS); }
    void GoToBattle();
    static inline RememberedIndex s_tab;
};
