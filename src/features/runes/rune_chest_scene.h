#pragma once
#include "rune_chests.h"
#include "screens/rewards/item_view_ui.h"
#include "screens/screen.h"
#include "screens/watch_ad_button_ui.h"

struct OpenedChest {
    RuneChests::Chest chest;
    bool isAnotherForVideo;
    std::function<void()> openAnother;
    const char* scene = chest == RuneChests::MANY ? "ManyRunesScene" : "OneRuneScene";
};

// Shows the runes of a chest that has just been opened. They go into the bag when the screen closes for any reason.
class RuneChestScene : public ScreenWithData<OpenedChest> {
public:
    std::vector<Ref<ItemViewUI>> runeCells;
    Ref<Node> buttons;
    Ref<WatchAdButtonUI> reroll;
    Ref<Button> openAnother;
    FIELDS(Screen, runeCells, buttons, reroll, openAnother)
    OPERATIONS(Screen, OpenAnother)

    void OnOpenWith(const OpenedChest& opened) override;
    void OnHide() override { RuneChests::TakeRunes(); }
    void OpenAnother();

private:
    void ShowRunes();
    void ShowButtons();
    OpenedChest m_opened{};
};
