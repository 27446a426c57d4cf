#pragma once
#include "colour.h"
#include "layout_frame.h"

// A component that is laid out and drawn on a canvas.
class Widget : public Component {
public:
    template<class F>
    static void ForEach(const Node& node, const F& call) {  // those of an object that are switched on
        for (Component* component : node.Components())
            if (Widget* widget = component->As<Widget>(); widget && widget->IsEnabled()) call(*widget);
    }
    virtual void AdjustFrame(LayoutFrame&) {}  // how the object looks, with everything below it
    virtual void Draw(const LayoutFrame&) {}
    virtual void AdjustChildFrame(LayoutFrame&) {}  // what is different for the objects below it
    virtual void Measure(Vec2&) {}                  // the size that its content asks for
    virtual bool BlocksTouches() const { return false; }
    virtual Tint* Colour() { return nullptr; }  // for tweens

protected:
    // What the template does not name is looked for below, by its usual name.
    template<class T>
    void FindChildIfUnset(Ref<T>& part, std::string_view name) const {
        const Node* found = part ? nullptr : GetNode().Find(name);
        if constexpr (std::is_same_v<T, Node>) part = found ? Ref<Node>(const_cast<Node*>(found)) : part;
        else part = found ? Ref<T>(found->Get<T>()) : part;
    }
};
