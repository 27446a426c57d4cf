#pragma once
#include "rune_bench.h"
#include "rune_cell_ui.h"
#include "screens/remembered.h"
#include "screens/screen.h"
#include "ui/clips.h"
#include "ui/toggle_group.h"

struct RuneVisit {
    int hero;
    static constexpr const char* scene = "RuneScene";
};

// The cellar where heroes put on their runes: one hero with six places, the bag, and what can be done with the rune
// that was tapped. A place that is tapped while one from the bag is shown tells what the exchange would bring; two
// quick taps put a rune on or take it off. By its name alone it shows the hero of the last visit.
class RuneScene : public ScreenOf<RuneVisit> {
public:
    Ref<Node> heroes, heroCell, bag, runeCell, emptyBag;  // cells are templates
    Ref<Image> portrait;
    std::vector<Ref<RuneCellUI>> slots;
    Ref<ToggleGroup> sets;
    Ref<Text> room, name, stats, set, change;  // change: what the last one did to the hero, for a moment
    Ref<Clips> changed;
    std::string gain, loss;  // colours of numbers
    Ref<Node> info, choose, stone, wear, takeOff;
    Ref<Node> sell, takeOffElsewhere;     // one of them
    std::vector<Ref<RuneBench>> benches;  // merge, enhance, sell
    FIELDS(Screen, heroes, heroCell, bag, runeCell, emptyBag, portrait, slots, sets, room, name, stats, set, change,
           changed, gain, loss, info, choose, stone, wear, takeOff, sell, takeOffElsewhere, benches)
    OPERATIONS(Screen, Wear, TakeOff, TakeOffElsewhere, OpenBench, ChooseSet, Expand, Sort, GoToChests)

    void OnOpen() override { OnSet({s_hero}); }
    void OnSet(const RuneVisit& visit) override;
    void Refresh() override;
    void OnShow() override;
    void OnHide() override;
    void OnBackKeyPressed() override;  // away from the bench first
    void Wear();
    void TakeOff();
    void TakeOffElsewhere();  // in the other sets
    void OpenBench(int bench);
    void ChooseSet(int index);
    void Expand();
    void Sort();
    void GoToChests();

private:
    void ShowHeroes();
    void BuySet(int index);
    void ShowBag();
    void ShowRune();
    std::string WhatItBrings() const;
    void ShowChange(const Runes& before);
    void Say(const std::string& words);  // about this hero, for a moment
    void ChooseHero(int hero);
    void TapBag(int place);
    void TapSlot(int place);
    bool IsSecondTap(int cell);
    bool IsInBag() const { return m_rune && !IsWorn(*m_rune); }
    static bool IsWorn(const RuneItem& rune);
    static int FreeSlot();  // -1: none
    void AskForMore(int);
    void CloseBench();
    Runes m_bag;
    std::shared_ptr<RuneItem> m_rune;  // the one that was tapped
    bool m_isOffered = false;          // in the bag, so that the next place may be meant for it
    int m_slot = -1;                   // where the next one goes; -1: the first free place
    Ref<RuneBench> m_bench;
    int m_tapped = 0, m_taps = 0;  // a cell, how often without a pause, and when, in real seconds
    double m_tapTime = 0;
    enum Order { STRONGEST, BY_KIND, WEAKEST, ORDERS };
    static inline Remembered s_hero, s_order;
};
