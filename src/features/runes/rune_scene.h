#pragma once
#include "rune_action_panel.h"
#include "rune_cell_ui.h"
#include "screens/remembered_index.h"
#include "screens/screen.h"
#include "ui/toggle_group.h"
#include "ui/tween_clips.h"

struct RuneSceneParams {
    int hero;
    static constexpr const char* scene = "RuneScene";
};

// The cellar where heroes put on their runes: one hero with six places, the bag, and what can be done with the rune
// that was tapped. A place that is tapped while one from the bag is shown tells what the exchange would bring; two
// quick taps put a rune on or take it off. By its name alone it shows the hero of the last visit.
class RuneScene : public ScreenWithData<RuneSceneParams> {
public:
    Ref<Node> heroes, heroCell, bag, runeCell, emptyBag;  // cells are templates
    Ref<Image> portrait;
    std::vector<Ref<RuneCellUI>> slots;
    Ref<ToggleGroup> sets;
    Ref<Text> capacity, name, stats, setText, changeText;  // change: what the last one did to the hero, for a moment
    Ref<TweenClips> changeAnimation;
    std::string gainColour, lossColour;  // colours of numbers
    Ref<Node> runeDetails, chooseHint, runeIcon, equip, unequip;
    Ref<Node> sell, unequipElsewhere;          // one of them
    std::vector<Ref<RuneActionPanel>> panels;  // merge, enhance, sell
    FIELDS(Screen, heroes, heroCell, bag, runeCell, emptyBag, portrait, slots, sets, capacity, name, stats, setText,
           changeText, changeAnimation, gainColour, lossColour, runeDetails, chooseHint, runeIcon, equip, unequip, sell,
           unequipElsewhere, panels)
    OPERATIONS(Screen, Equip, Unequip, UnequipElsewhere, OpenPanel, ChooseSet, ExpandBag, Sort, GoToChests)

    void OnOpen() override { OnOpenWith({s_hero}); }
    void OnOpenWith(const RuneSceneParams& params) override;
    void Refresh() override;
    void OnShow() override;
    void OnHide() override;
    void OnBackKeyPressed() override;  // away from the bench first
    void Equip();
    void Unequip();
    void UnequipElsewhere();  // in the other sets
    void OpenPanel(int panel);
    void ChooseSet(int index);
    void ExpandBag();
    void Sort();
    void GoToChests();

private:
    void ShowHeroes();
    void BuySet(int index);
    void ShowBag();
    void ShowRune();
    std::string EffectText() const;
    void ShowChange(const Runes& before);
    void ShowMessage(const std::string& text);  // about this hero, for a moment
    void ChooseHero(int hero);
    void TapBag(int index);
    void TapSlot(int index);
    bool IsSecondTap(int cell);
    bool IsInBag() const { return m_rune && !IsEquipped(*m_rune); }
    static bool IsEquipped(const RuneItem& rune);
    static int FreeSlot();  // -1: none
    void OfferChests(int);
    void ClosePanel();
    Runes m_bag;
    std::shared_ptr<RuneItem> m_rune;  // the one that was tapped
    bool m_isForNextSlot = false;      // in the bag, so that the next place may be meant for it
    int m_slot = -1;                   // where the next one goes; -1: the first free place
    Ref<RuneActionPanel> m_panel;
    int m_tappedCell = 0, m_tapCount = 0;  // a cell, how often without a pause, and when, in real seconds
    double m_tapTime = 0;
    enum Order { STRONGEST, BY_KIND, WEAKEST, ORDERS };
    static inline RememberedIndex s_hero, s_order;
};
