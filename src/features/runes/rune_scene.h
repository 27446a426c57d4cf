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

// The screen where the player equips heroes with runes: one hero's six slots, the bag, and the actions for the selected
// rune. A tap on an occupied slot while a rune from the bag is selected shows what the exchange would change. A double
// tap equips or unequips a rune. Opened without parameters, the screen shows the hero that was selected last.
class RuneScene : public ScreenWithData<RuneSceneParams> {
public:
    Ref<Node> heroes, heroCell, bag, runeCell, emptyBag, sortButton;  // heroCell and runeCell are templates
    Ref<Image> portrait;
    std::vector<Ref<RuneCellUI>> slots;
    Ref<ToggleGroup> loadouts;
    Ref<Text> capacity, name, stats, setText, changeText;  // changeText: briefly shows how the hero's stats changed
    Ref<TweenClips> changeAnimation;
    std::string gainColour, lossColour;  // of changed stats
    Ref<Node> runeDetails, chooseHint, runeIcon, equip, unequip;
    Ref<Button> merge, enhance;
    Ref<Node> sell, unequipElsewhere;          // only one of them is visible
    std::vector<Ref<RuneActionPanel>> panels;  // merge, enhance, sell
    FIELDS(Screen, heroes, heroCell, bag, runeCell, emptyBag, sortButton, portrait, slots, loadouts, capacity, name,
           stats, setText, changeText, changeAnimation, gainColour, lossColour, runeDetails, chooseHint, runeIcon,
           equip, unequip, merge, enhance, sell, unequipElsewhere, panels)
    OPERATIONS(Screen, Equip, Unequip, UnequipElsewhere, OpenPanel, ChooseLoadout, ExpandBag, Sort, GoToChests)

    void OnOpen() override { OnOpenWith({s_hero}); }
    void OnOpenWith(const RuneSceneParams& params) override;
    void Refresh() override;
    void OnShow() override;
    void OnHide() override;
    void OnBackKeyPressed() override;  // closes an open panel first
    void Equip();
    void Unequip();
    void UnequipElsewhere();  // removes the rune from all loadouts
    void OpenPanel(int panel);
    void ChooseLoadout(int index);
    void ExpandBag();
    void Sort();
    void GoToChests();

private:
    void ShowHeroes();
    void BuyLoadout(int index);
    void ShowBag();
    void ShowRune();
    std::string EffectText() const;
    void ShowChange(const Runes& before);
    void ShowMessage(const std::string& text);  // briefly, over the hero
    void ChooseHero(int hero);
    void TapBag(int index);
    void TapSlot(int index);
    bool IsSecondTap(int cell);
    bool IsInBag() const { return m_rune && !IsEquipped(*m_rune); }
    static bool IsEquipped(const RuneItem& rune);
    static int FreeSlot();  // -1 if all are occupied
    void OfferChests(int);
    void OfferHero();
    void ClosePanel();
    Runes m_bag;
    std::shared_ptr<RuneItem> m_rune;  // the selected rune, or null
    bool m_isForNextSlot = false;      // m_rune was tapped in the bag, so the next tap on a slot says where to equip it
    int m_slot = -1;                   // the selected slot, where the next rune goes; -1: the first free slot
    Ref<RuneActionPanel> m_panel;
    int m_tappedCell = 0, m_tapCount = 0;  // quick successive taps on one cell
    double m_tapTime = 0;
    enum Order { STRONGEST, BY_KIND, WEAKEST, ORDERS };
    static inline RememberedIndex s_hero, s_order;
};
