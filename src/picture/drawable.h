#pragma once
#include "engine/hash.h"
#include "painter.h"

enum class Layer { GROUND, LYING, UNITS, AIR, BARS };
ENUM_NAMES(Layer, GROUND, LYING, UNITS, AIR, BARS)

template<class T>
uint64_t HashCombine(uint64_t hash, const T& value) {
    return HashBytes(&value, sizeof value, hash);
}

// Base class of everything that the camera draws. Within a layer, objects lower on the map are drawn later.
class Drawable : public Component {
public:
    Layer layer = Layer::UNITS;
    float depthOffset = 0;  // draws it as if it stood this much lower
    Vec2 drawOffset;        // from its real position to where it is drawn; OnEnable resets it
    FIELDS(Component, layer, depthOffset)
    ~Drawable() override { Unregister(); }

    struct Box {
        Vec2 from, to;
    };
    virtual Box Bounds() const = 0;           // in scene coordinates; objects outside the view are not drawn
    virtual void DrawBelowUnits(Painter&) {}  // parts below all units, such as shadows
    virtual void Draw(Painter&) = 0;
    virtual const Node& AnchorNode() const { return GetNode(); }  // the object whose position it follows
    virtual float Depth() const { return GetNode().Position().y - depthOffset; }
    // Must change whenever the appearance changes: drawables below the units are redrawn only then.
    virtual uint64_t VisualHash() const { return World::Get().clock.frame; }

    static const std::vector<Drawable*>& All() { return s_all; }

protected:
    void OnEnable() override;
    void OnDisable() override { Unregister(); }
    void Unregister();

private:
    struct ListIndex {  // in s_all; -1 in copies
        int index = -1;
        ListIndex() = default;
        ListIndex(const ListIndex&) {}
    } m_listIndex;
    static inline std::vector<Drawable*> s_all;
};
