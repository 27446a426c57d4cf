#pragma once
#include "design/goods/gift_item_data.h"
#include "fortune_board.h"
#include "lucky_wheel.h"
#include "screens/screen.h"

// What both wheels share: one spin at a time, which nothing interrupts, and its gift.
class FortuneScene : public Screen {
public:
    Ref<LuckyWheel> wheel;
    Ref<FortuneBoard> board;
    Ref<Button> spin, back;
    FIELDS(Screen, wheel, board, spin, back)
    OPERATIONS(Screen, Spin, Explain)

    virtual void Spin() = 0;
    void Explain();

    void OnShow() override;
    void Refresh() override;

protected:
    virtual const Rows<SpinItemData>& Fields() const = 0;
    virtual const std::vector<int>& Won() const = 0;  // fields that are out of the draw
    virtual void ShowWheel();
    virtual void OnStopped(int field, const SpinItemData& row) = 0;
    void Turn();
    void Give(const SpinItemData& row, std::function<void()> given, std::function<void()> seen = {});
    bool IsTurning() const { return m_field >= 0; }

private:
    std::vector<double> Weights() const;
    void OnWheelStopped();
    void SetTurning(int field);
    int m_field = -1;
};
