#include "picture/drawable.h"
#include "ui/colour.h"

// A rectangle of one colour below all units, centred on its object. For scenes without a map.
class PlainGround : public Drawable {
public:
    Vec2 size;
    Tint color;
    FIELDS(Drawable, size, color)
    Box Bounds() const override {
        const Vec2 middle = GetNode().Position();
        return {middle - size * 0.5f, middle + size * 0.5f};
    }
    void Draw(Painter& painter) override { painter.Fill(Bounds().from, Bounds().to, color); }
    uint64_t VisualHash() const override { return Id(); }  // never changes

protected:
    void OnCreate() override { layer = Layer::GROUND; }
};
REGISTER_COMPONENT(PlainGround)
