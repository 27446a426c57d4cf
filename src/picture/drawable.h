#pragma once
#include "painter.h"

enum class Layer { GROUND, LYING, UNITS, AIR, BARS };
ENUM_NAMES(Layer, GROUND, LYING, UNITS, AIR, BARS)

template<class T>
uint64_t HashCombine(uint64_t hash, const T& value) {
    for (size_t i = 0; i < sizeof value; ++i)
        hash = (hash ^ reinterpret_cast<const uint8_t*>(&value)[i]) * 1099511628211u;
    return hash;
}

// Something that a camera sees. Within a layer, what stands lower on the map is drawn later.
class Drawable : public Component {
public:
    Layer layer = Layer::UNITS;
    float depthOffset = 0;  // drawn as if it stood so much lower
    Vec2 drawOffset;        // drawn so far from its place, until it is switched off
    FIELDS(Component, layer, depthOffset)
    ~Drawable() override { Unregister(); }

    struct Box {
        Vec2 from, to;
    };
    virtual Box Bounds() const = 0;           // in the scene; only what touches the view is drawn
    virtual void DrawBelowUnits(Painter&) {}  // shadows and the like, beneath all units
    virtual void Draw(Painter&) = 0;
    virtual const Node& AnchorNode() const { return GetNode(); }  // whose place it keeps to
    virtual float Depth() const { return GetNode().Position().y - depthOffset; }
    // A number that changes whenever the picture does: what lies on the ground is drawn anew only then.
    virtual uint64_t VisualHash() const { return World::Get().clock.frame; }

    static const std::vector<Drawable*>& All() { return s_all; }

protected:
    void OnEnable() override;
    void OnDisable() override { Unregister(); }
    void Unregister();

private:
    struct ListIndex {  // in the list; a copy has none yet
        int index = -1;
        ListIndex() = default;
        ListIndex(const ListIndex&) {}
    } m_listIndex;
    static inline std::vector<Drawable*> s_all;
};
