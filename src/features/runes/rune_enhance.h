#pragma once
#include "dust_ui.h"
#include "rune_action_panel.h"
#include "ui/progress_bar.h"
#include "ui/tween_clips.h"

// Tries to raise a rune's level, for a price. Dust raises the chance of a try, and so does each failed try before it.
class RuneEnhance : public RuneActionPanel {
public:
    Ref<Text> level, chance, before, after, setText, gems, crystals;
    Ref<ProgressBar> chanceBar;
    Ref<Node> runeIcon;
    Ref<TweenClips> animation;
    Ref<Button> autoEnhance;
    std::vector<Ref<DustUI>> dusts;
    FIELDS(RuneActionPanel, level, chance, before, after, setText, gems, crystals, chanceBar, runeIcon, animation,
           autoEnhance, dusts)
    OPERATIONS(RuneActionPanel, ToggleAuto)

    void Open(const std::shared_ptr<RuneItem>& rune) override;
    void Apply() override;
    // Starts or stops repeated tries. They also stop at the maximum level, without enough money, or when the price
    // starts to include gems.
    void ToggleAuto();

protected:
    void OnDisable() override { StopAuto(); }

private:
    float ChanceBonus() const;  // in percentage points
    void ShowChance();
    bool TryEnhance();
    void RepeatEnhance();
    void StopAuto();
    bool m_isAuto = false;
};
