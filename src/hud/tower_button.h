#pragma once
#include "engine/engine.h"
#include "ui/image.h"
#include "ui/text.h"

class BaseTower;

// An option in the ring around a tower slot. The first press shows a preview, the second one confirms it. Options that
// are locked or too expensive only show the preview. The ring, the range circles and the info panel listen to its
// events.
class TowerButton : public Component {
public:
    enum class ACTION { BUILD, UPGRADE, SELL, RALLY, SKILL, RALLY2 };
    static inline Event<TowerButton*, ACTION> OnPressed, OnConfirmed;

    int id = 0;  // position in the ring, also the index of the basic tower or skill
    Ref<Image> icon, skillLevel;
    Ref<Text> cost;
    Ref<Node> price, skillFrame;
    std::string lockImage, confirmImage, sellImage, flagImage, flagImage2;
    FIELDS(Component, id, icon, skillLevel, cost, price, skillFrame, lockImage, confirmImage, sellImage, flagImage,
           flagImage2)
    OPERATIONS(Component, PressButton)

    void Init(BaseTower* tower, ACTION action);  // tower: the template to build, or the tower in the slot
    void PressButton();
    bool IsLocked() const { return m_isLocked; }  // an upgrade not unlocked yet, or a skill at its highest level

protected:
    void OnCreate() override;

private:
    void InitPurchase(int gold);
    void ShowAffordable();
    void CancelConfirm(TowerButton* pressed, ACTION);
    ACTION m_action = ACTION::BUILD;
    std::string m_normalImage;  // shown again when the player does not confirm
    bool m_isLocked = false, m_awaitsConfirm = false, m_isTooExpensive = false;
    int m_price = 0;
};
