#pragma once
#include "dust_ui.h"
#include "rune_action_panel.h"
#include "ui/tween_clips.h"

// Tries to raise a rune's level. Each try costs its price, and a failed one raises the chance of the next. Dust raises
// the chance, too.
class RuneEnhance : public RuneActionPanel {
public:
    Ref<Text> chance, before, after, gems, crystals;
    Ref<Node> runeIcon;
    Ref<TweenClips> animation;
    Ref<Button> autoEnhance;
    std::vector<Ref<DustUI>> dusts;
    FIELDS(RuneActionPanel, chance, before, after, gems, crystals, runeIcon, animation, autoEnhance, dusts)
    OPERATIONS(RuneActionPanel, ToggleAuto)

    void Open(const std::shared_ptr<RuneItem>& rune) override;
    void Apply() override;
    // Repeats tries until the player taps again, the rune is at its maximum, money is missing, or tries start to cost
    // gems.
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
