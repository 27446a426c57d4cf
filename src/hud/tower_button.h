#pragma once
#include "engine/engine.h"
#include "ui/image.h"
#include "ui/text.h"

class BaseTower;

// One option of the ring around a tower's place. Pressed once it shows what it would do, pressed again it does it.
// Ring, range circles and the panel beside the ring hear of both through its events.
class TowerButton : public Component {
public:
    enum class ACTION { BUILD, UPGRADE, SELL, RALLY, SKILL, RALLY2 };
    static inline Event<TowerButton*, ACTION> OnPressed, OnLockedPressed, OnConfirmed, OnNotEnoughGold;

    int id = 0;  // its place on the ring: also the basic tower or skill that it stands for
    Ref<Image> icon, skillLevel;
    Ref<Text> cost;
    Ref<Node> price, skillFrame;
    std::string lockImage, confirmImage, sellImage, flagImage, flagImage2;
    FIELDS(Component, id, icon, skillLevel, cost, price, skillFrame, lockImage, confirmImage, sellImage, flagImage,
           flagImage2)
    OPERATIONS(Component, PressButton)

    void Init(BaseTower* tower, ACTION action);  // the one to build, or the one that stands there
    void PressButton();
    int UpgradeBranch() const { return id == 0 || id == 4 ? 0 : id == 6 ? 2 : 1; }  // the branch of its place

protected:
    void OnCreate() override;

private:
    void InitPurchase(int gold);
    void ShowAffordable();
    void CancelConfirm(TowerButton* pressed, ACTION);
    ACTION m_action = ACTION::BUILD;
    std::string m_normalImage;  // to go back to from the picture that asks for the second press
    bool m_isLocked = false, m_awaitsConfirm = false, m_isTooExpensive = false;
    int m_price = 0;
};
