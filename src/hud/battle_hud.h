#pragma once
#include "engine/engine.h"

class BaseUnit;
class StartWaveButton;

// What the next tap on the map does.
enum class UI_STATE {
    FREE,    // selects what it hits
    SOFT,    // closes the open panel; so does dragging the map
    NORMAL,  // closes the open panel
    RALLY,   // sets the rally point, even if it hits a tower
    SELECT,  // deselects the unit
    TARGET,  // chooses a place for a hero, a skill or an item
    RALLY2   // sets the second rally point
};

// A panel of the battle HUD. Only one is open at a time.
class HudPanel {
public:
    virtual void Open() = 0;
    virtual void Close() = 0;
    virtual UI_STATE GetUIState() const = 0;  // while the panel is open

protected:
    ~HudPanel() = default;
};

// The battle HUD. It decides what taps on the map do, and keeps the one open panel.
class BattleHud : public Component {
public:
    static inline Ref<BattleHud> Instance;
    Ref<Node> textWaveStatus, textHealthStatus, textGold;  // counters
    Ref<Node> speedButton;
    Ref<Node> waveInfo;         // preview of the next wave
    Ref<BaseUnit> currentUnit;  // the unit whose stats are shown

    FIELDS(Component, textWaveStatus, textHealthStatus, textGold, speedButton, waveInfo)

    UI_STATE UIState() const { return m_state; }
    void SetUIState(UI_STATE state);
    template<class Panel>
    void OpenPanel(Panel& panel) {
        OpenUI({&panel, panel});
    }
    void ClosePanel(bool resetState);  // resetState: also sets the UI state to FREE
    void DeselectAll();                // also closes the open panel
    // Call this when the game itself starts aiming: the player's next tap may be meant for something else.
    void IgnoreTapsBriefly();
    void ShowSpeed(int speed);

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    void OpenUI(Ref<HudPanel> panel);
    void OnTap(Vec2 pixel);
    void CloseSoftPanel();
    void HandleUnitInspected() { SetUIState(UI_STATE::SELECT); }
    void AskForTarget() { SetUIState(UI_STATE::TARGET); }
    void HandleFinishGame(bool) { DeselectAll(); }  // also cancels aiming
    void HandleCloseUp(bool isCloseUp);
    void ShowWaveInfo(StartWaveButton* button);
    void HideWaveInfo(StartWaveButton*);
    void ShowHeroes();
    void ShowGold();
    void ShowHealth();
    void ShowWave();
    int m_gold = 0;  // as shown
    UI_STATE m_state = UI_STATE::FREE;
    double m_tapsValidFrom = 0;  // real time; taps that began earlier do not choose a place
    Ref<HudPanel> m_openPanel;
};
