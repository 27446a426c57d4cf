#pragma once
#include "design/goods/gifts.h"
#include "screens/rewards/reward_item_ui.h"
#include "ui/text.h"

// A field, what lies on it, and how likely it is.
class WheelFieldUI : public Component {
public:
    Ref<RewardItemUI> gift;
    Ref<Text> chance;
    Ref<Node> won;
    FIELDS(Component, gift, chance, won)
};

// A disc of gifts that turns below a pointer. Where it stops has been drawn before: it only shows it.
class LuckyWheel : public Component {
public:
    Ref<Node> disc;  // its fields lie below it, clockwise from the top
    Vec2 seconds{3, 5}, turns{8, 10};
    FIELDS(Component, disc, seconds, turns)

    void Show(const Gifts& gifts, const std::vector<double>& weights, const std::vector<int>& won = {});
    void StandAt(int field);
    void TurnTo(int field, const Delegate<>& stopped);

private:
    void Turn(float angle);
    float AngleOf(int field) const { return 360 * float(field) / float(std::max<size_t>(m_fields.size(), 1)); }
    std::vector<WheelFieldUI*> m_fields;
};
