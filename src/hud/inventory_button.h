#pragma once
#include "battle_hud.h"
#include "item_button.h"

class Button;

// The bag of power items. It can be opened once the first wave has been called, and shows itself for a while then,
// where it hides nothing that can be touched. The next tap on the map uses the chosen item there.
class InventoryButton : public Component, public HudPanel {
public:
    static inline Ref<InventoryButton> Instance;
    Ref<Image> myImage;
    Ref<Node> itemBar;
    std::string bagSprite;
    std::vector<Ref<ItemButton>> itemButtons;
    Ref<Text> remainingUsesLb;  // how many uses are left, where that is limited
    float autoOpenSeconds = 0;  // seconds
    FIELDS(Component, myImage, itemBar, bagSprite, itemButtons, remainingUsesLb, autoOpenSeconds)
    OPERATIONS(Component, OnPressed)

    void AllowOpening();
    void ForbidOpening();
    void OnPressed();
    void OnItemSelected(ItemButton& button);
    void CancelAutoClose() { m_isAutoOpened = false; }  // the player has begun to use it

    void Open() override;
    void Close() override {}  // what the player has opened only its own button closes
    UI_STATE GetUIState() const override { return UI_STATE::NORMAL; }

protected:
    void OnCreate() override;

private:
    void HandleOnStartGame();
    void HandleOnNewWaveStarted(int wave);
    Routine OpeningBriefly();
    void ShowBar();
    void RotateBar();
    bool IsBarInTheWay() const;
    void HandleOnTargetDone(const Vec3& point, bool isSuccess);
    void CloseBar();
    void Deselect();
    void ShowRemainingUses();
    Ref<ItemButton> m_selected;
    bool m_isOpen = false, m_isAutoOpened = false;
};
