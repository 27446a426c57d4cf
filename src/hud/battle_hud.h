#pragma once
#include "engine/engine.h"

class BaseUnit;
class StartWaveButton;

// What the next tap on the map does: close a panel (NORMAL, or SOFT, which a drag closes, too) or somebody's card
// (SELECT), or choose a place, even on a tower, for troops (RALLY, RALLY2), a hero, a skill or an item (TARGET).
enum class UI_STATE { FREE, SOFT, NORMAL, RALLY, SELECT, TARGET, RALLY2 };

// A panel of the battle's display. One is open at a time.
class HudPanel {
public:
    virtual void Open() = 0;
    virtual void Close() = 0;
    virtual UI_STATE GetUIState() const = 0;  // while it is open

protected:
    ~HudPanel() = default;
};

// Decides what taps on the map mean, and keeps the one open panel.
class BattleHud : public Component {
public:
    static inline Ref<BattleHud> Instance;
    Ref<Node> textWaveStatus, textHealthStatus, textGold;  // counters
    Ref<Node> speedButton;                                 // the button that makes the battle faster
    Ref<Node> waveInfo;                                    // who comes next
    Ref<BaseUnit> currentUnit;                             // whose numbers are shown

    FIELDS(Component, textWaveStatus, textHealthStatus, textGold, speedButton, waveInfo)

    UI_STATE UIState() const { return m_state; }
    void SetUIState(UI_STATE state);
    template<class Panel>
    void OpenPanel(Panel& panel) {
        OpenUI({&panel, panel});
    }
    void ClosePanel(bool isFree);
    void DeselectAll();  // closes it, and nobody is chosen any more
    // Nobody has asked for the place that the next tap on the map chooses. A tap that was on its way does not mean it.
    void IgnoreTapsBriefly();
    void ShowSpeed(int speed);

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    void OpenUI(Ref<HudPanel> panel);
    void OnTap(Vec2 pixel);
    void CloseSoftPanel();
    void HandleUnitWatched() { SetUIState(UI_STATE::SELECT); }
    void AskForTarget() { SetUIState(UI_STATE::TARGET); }
    void HandleFinishGame(bool) { DeselectAll(); }  // nobody aims at a field where all cheer
    void ShowWaveInfo(StartWaveButton* button);
    void HideWaveInfo(StartWaveButton*);
    void ShowHeroes();
    void ShowGold();
    void ShowHealth();
    void ShowWave();
    int m_gold = 0;  // as shown
    UI_STATE m_state = UI_STATE::FREE;
    double m_tapsValidFrom = 0;  // real time: a finger that came down before it meant something else
    Ref<HudPanel> m_openPanel;
};
