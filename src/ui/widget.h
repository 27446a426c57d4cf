#pragma once
#include "colour.h"
#include "layout_frame.h"

// A component that is laid out and drawn on a canvas.
class Widget : public Component {
public:
    template<class F>
    static void ForEach(const Node& node, const F& call) {  // calls it for each enabled widget of the object
        for (Component* component : node.Components())
            if (Widget* widget = component->As<Widget>(); widget && widget->IsEnabled()) call(*widget);
    }
    virtual void AdjustFrame(LayoutFrame&) {}  // changes the frame of the object, and so of all its children
    virtual void Draw(const LayoutFrame&) {}
    virtual void AdjustChildFrame(LayoutFrame&) {}  // changes the frame for the children only
    virtual void Measure(Vec2&) {}                  // adapts the size to the content
    virtual bool BlocksTouches() const { return false; }
    virtual Tint* Colour() { return nullptr; }  // the colour that tweens change, or null

protected:
    // Finds a child by its usual name, unless the template has set `part`.
    template<class T>
    void FindChildIfUnset(Ref<T>& part, std::string_view name) const {
        if (part) return;
        Node* child = GetNode().Find(name);
        if constexpr (std::is_same_v<T, Node>) part = child;
        else if (child) part = child->Get<T>();
    }
};
