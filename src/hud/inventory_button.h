#pragma once
#include "battle_hud.h"
#include "item_button.h"

class Button;

// The bag of power items. It is locked until the first wave. Then its bar opens for a short time, if it covers nothing
// that can be tapped. After an item is selected, the next tap on the map uses it there.
class InventoryButton : public Component, public HudPanel {
public:
    static inline Ref<InventoryButton> Instance;
    Ref<Image> myImage;
    Ref<Node> itemBar;
    std::string bagSprite;
    std::vector<Ref<ItemButton>> itemButtons;
    Ref<Text> remainingUsesLb;  // remaining uses, in modes that limit them
    float autoOpenSeconds = 0;
    FIELDS(Component, myImage, itemBar, bagSprite, itemButtons, remainingUsesLb, autoOpenSeconds)
    OPERATIONS(Component, OnPressed)

    void AllowOpening();
    void ForbidOpening();
    void OnPressed();
    void OnItemSelected(ItemButton& button);
    void CancelAutoClose() { m_isAutoOpened = false; }  // the player has started to use the bar

    void Open() override;
    void Close() override {}  // a bar opened by the player stays until the bag is tapped or no uses are left
    UI_STATE GetUIState() const override { return UI_STATE::NORMAL; }

protected:
    void OnCreate() override;

private:
    void HandleHeroesLoaded();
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
