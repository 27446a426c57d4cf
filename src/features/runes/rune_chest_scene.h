#pragma once
#include "rune_chests.h"
#include "screens/screen.h"
#include "screens/watch_ad_button_ui.h"

struct OpenedChest {
    RuneChests::Chest chest;
    bool isForVideo;
    std::function<void()> openAnother;
    const char* scene = chest == RuneChests::MANY ? "ManyRunesScene" : "OneRuneScene";
};

// Opens a chest and shows its runes. They go into the bag when the screen closes, however it closes.
class RuneChestScene : public ScreenWithData<OpenedChest> {
public:
    std::vector<Ref<Node>> runeIcons;
    Ref<Node> buttons;
    Ref<WatchAdButtonUI> reroll;
    Ref<Button> openAnother;
    FIELDS(Screen, runeIcons, buttons, reroll, openAnother)
    OPERATIONS(Screen, OpenAnother)

    void OnOpenWith(const OpenedChest& opened) override;
    void OnHide() override { RuneChests::TakeRunes(); }
    void OpenAnother();

private:
    void ShowRunes();
    void ShowButtons();
    OpenedChest m_opened{};
};
