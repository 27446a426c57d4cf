#pragma once
#include "rune_chests.h"
#include "screens/screen.h"
#include "screens/watch_ad_button_ui.h"

struct OpenedChest {
    RuneChests::Chest chest;
    bool isForVideo;
    std::function<void()> again;
    const char* scene = chest == RuneChests::MANY ? "ManyRunesScene" : "OneRuneScene";
};

// A chest springs open and shows its runes. They are the player's when he leaves, whatever way he takes.
class RuneChestScene : public ScreenOf<OpenedChest> {
public:
    std::vector<Ref<Node>> stones;
    Ref<Node> answers;
    Ref<WatchAdButtonUI> retry;
    Ref<Button> again;
    FIELDS(Screen, stones, answers, retry, again)
    OPERATIONS(Screen, Again)

    void OnSet(const OpenedChest& opened) override;
    void OnHide() override { RuneChests::Take(); }
    void Again();

private:
    void ShowRunes();
    void ShowAnswers();
    OpenedChest m_opened{};
};
