#pragma once
#include "design/goods/gifts.h"
#include "screens/rewards/reward_item_ui.h"
#include "ui/text.h"

// A field, what lies on it, and how likely it is.
class WheelSegmentUI : public Component {
public:
    Ref<RewardItemUI> gift;
    Ref<Text> chance;
    Ref<Node> wonMark;
    FIELDS(Component, gift, chance, wonMark)
};

// A disc of gifts that turns below a pointer. Where it stops has been drawn before: it only shows it.
class LuckyWheel : public Component {
public:
    Ref<Node> disc;  // its fields lie below it, clockwise from the top
    Vec2 duration{3, 5}, turns{8, 10};
    FIELDS(Component, disc, duration, turns)

    void Show(const Gifts& gifts, const std::vector<double>& weights, const std::vector<int>& won = {});
    void JumpTo(int segment);
    void SpinTo(int segment, const Delegate<>& stopped);

private:
    void SetAngle(float angle);
    float AngleOf(int segment) const { return 360 * float(segment) / float(std::max<size_t>(m_segments.size(), 1)); }
    std::vector<WheelSegmentUI*> m_segments;
};
