#pragma once
#include "rune_chests.h"
#include "screens/screen.h"
#include "screens/watch_ad_button_ui.h"

// A chest springs open and shows its runes. They are the player's when he leaves, whatever way he takes.
class RuneChestScene : public Screen {
public:
    struct Opened {
        RuneChests::Chest chest;
        bool isForVideo;
        std::function<void()> again;
    };
    static const char* NameOf(RuneChests::Chest chest) {
        return chest == RuneChests::MANY ? "ManyRunesScene" : "OneRuneScene";
    }

    std::vector<Ref<Node>> stones;
    Ref<Node> answers;
    Ref<WatchAdButtonUI> retry;
    Ref<Button> again;
    FIELDS(Screen, stones, answers, retry, again)
    OPERATIONS(Screen, Again)

    void OnSet(const std::any& data) override;
    void OnHide() override { RuneChests::Take(); }
    void Again();

private:
    void ShowRunes();
    void ShowAnswers();
    Opened m_opened{};
};
