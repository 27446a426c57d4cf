#pragma once
#include "event.h"
#include "type.h"

namespace Engine {

class Collider;
class Routine;
class RoutineRef;

// Base class of all behaviour and data of scene objects. Constructors only set fields; code that uses other objects
// belongs in the hooks.
class Component : public Tracked {
public:
    Component() = default;
    Component(const Component& original) : Tracked(original), m_enabled(original.m_enabled) {}
    virtual ~Component();

    Node& GetNode() const { return *m_node; }
    const Type& GetType() const { return *m_type; }
    bool IsEnabled() const { return m_enabled; }
    bool IsActive() const;  // enabled, and its object is active in the scene
    void SetEnabled(bool enabled);
    void Destroy();  // only this component, not its object

    template<class T>
    T* As() const;  // this component as another class or interface, or null
    template<class T>
    T* Get() const;  // the first component of this class on the same object, or null

    // Call methods of this component after a delay in game time. A new request replaces a pending call of the same
    // method.
    template<auto Method>
    void Invoke(float delay) {
        Schedule(BindOwn<Method>(), delay, -1);
    }
    template<auto Method>
    void InvokeRepeating(float delay, float interval) {
        Schedule(BindOwn<Method>(), delay, interval);
    }
    template<auto Method>
    void CancelInvoke() {
        CancelCall(BindOwn<Method>());
    }
    void CancelInvoke();  // cancels all pending calls of this component

    // The routine ends when the object is deactivated or destroyed. On an inactive object it does not begin.
    RoutineRef Start(Routine routine);
    RoutineRef StartTagged(Routine routine, std::string tag);  // ends with StopTagged or when the object is destroyed
    static void StopTagged(std::string_view tag);
    void StopRoutines();  // except tagged routines

    virtual void DescribeFields(FieldList& list) { list.Add("enabled", m_enabled); }
    virtual void DescribeOperations(OperationList&) {}
    // Whether T or one of its bases overrides OnUpdate. An override that is not accessible here counts, too.
    template<class T>
    static constexpr bool HasUpdate() {
        if constexpr (requires { &T::OnUpdate; }) return !std::is_same_v<decltype(&T::OnUpdate), void (Component::*)()>;
        return true;
    }

protected:
    virtual void OnCreate() {}                 // once, when the object is first activated
    virtual void OnEnable() {}                 // each time it becomes active
    virtual void OnStart() {}                  // once, before the first OnUpdate and the first drawing
    virtual void OnUpdate() {}                 // every frame while active
    virtual void OnDisable() {}                // each time it stops being active
    virtual void OnDestroy() {}                // once, if OnCreate has run
    virtual void OnContactBegin(Collider&) {}  // a body has entered a trigger on this object
    virtual void OnContactEnd(Collider&) {}    // the body has left the trigger

private:
    friend class Node;
    friend class World;
    friend class Physics;
    friend class DelayedCalls;
    friend class Routines;
    friend struct RoutineState;
    template<auto Method>
    auto BindOwn() {
        return Bind<Method>(static_cast<typename MethodTraits<decltype(Method)>::Class*>(this));
    }
    void Schedule(const Delegate<>& call, float delay, float interval);
    void CancelCall(const Delegate<>& call);
    int32_t CacheCast(size_t id, const void* found) const;
    void CallHook(void (Component::*hook)());
    void RefreshLive();
    void NotifyDestroy();

    Node* m_node = nullptr;
    Type* m_type = nullptr;
    int32_t m_callOwnerIndex = -1;  // index in the owner list of DelayedCalls, or -1
    uint16_t m_routineCount = 0;    // of running routines
    // m_isLive: between OnEnable and OnDisable.
    bool m_enabled = true, m_created = false, m_isLive = false, m_started = false, m_isInUpdateList = false;
};

// A scene object: a node of the scene tree that holds components. Its parent owns it; without a parent it is attached
// to the scene's root.
class Node final : public Tracked {
public:
    static Node& Make(std::string name, Node* parent = nullptr);

    // Position, rotation and scale. "Local" is relative to the parent. Angles are in degrees; z is only depth.
    Vec3 Position() const { return m_transformParent ? m_transformParent->ToScene(m_position) : m_position; }
    void SetPosition(const Vec3& position) {
        SetLocalPosition(m_transformParent ? m_transformParent->FromScene(position) : position);
    }
    Vec3 ToScene(const Vec3& point) const {
        const Vec3 at = RotateAndScale(point) + m_position;
        return m_transformParent ? m_transformParent->ToScene(at) : at;
    }
    Vec3 FromScene(const Vec3& point) const;
    const Vec3& LocalPosition() const { return m_position; }
    void SetLocalPosition(const Vec3& position) {
        m_position = position;
        if (!m_hasTransform) [[unlikely]]
            UpdateHasTransform();
    }
    float Angle() const;
    float LocalAngle() const { return m_angle; }
    void SetLocalAngle(float degrees);
    Vec3 Scale() const { return m_isTranslationOnly && !m_transformParent ? m_scale : ScaleInScene(); }
    const Vec3& LocalScale() const { return m_scale; }
    void SetLocalScale(const Vec3& scale);

    int Layer() const { return m_layer; }
    void SetLayer(int layer);

    Node* Parent() const { return m_parent; }
    const std::vector<Node*>& Children() const { return m_children; }
    void SetParent(Node* parent, bool keepPosition = true);
    Node* Find(std::string_view childName) const;  // searches all levels, in tree order

    bool IsActive() const { return m_active; }  // this object and all its ancestors are switched on
    bool IsActiveSelf() const { return m_activeSelf; }
    void SetActive(bool active);
    void Destroy();  // makes all references null at once; memory is freed after the frame
    void DestroyChildren();
    void Recycle();  // for pools: deactivates it, cancels delayed calls and makes every PooledRef null

    template<class T>
    T& Add() {
        return static_cast<T&>(Add(typeOf<T>));
    }
    Component& Add(Type& type);
    const std::vector<Component*>& Components() const { return m_components; }
    template<class T>
    T* Get() const {
        for (Component* component : m_components)
            if (T* found = component->As<T>()) return found;
        return nullptr;
    }
    template<class T>
    T* GetInParents() const {  // searches this object first
        for (const Node* node = this; node; node = node->m_parent)
            if (T* found = node->Get<T>()) return found;
        return nullptr;
    }
    template<class T>
    T* GetInChildren() const {  // searches this object first, then all children in tree order, inactive ones, too
        T* found = Get<T>();
        for (size_t i = 0; !found && i < m_children.size(); ++i) found = m_children[i]->GetInChildren<T>();
        return found;
    }
    template<class T>
    void GetAll(std::vector<T*>& all) const {
        for (Component* component : m_components)
            if (T* found = component->As<T>()) all.push_back(found);
        for (Node* child : m_children) child->GetAll(all);
    }

    Node& Copy(Node* parent) const;  // see Instantiate

private:
    friend class World;
    friend class Component;
    explicit Node(std::string name);
    Node(const Node& original);
    ~Node();
    Vec3 RotateAndScale(const Vec3& p) const {
        if (m_isTranslationOnly) return p;
        const float x = p.x * m_scale.x, y = p.y * m_scale.y;
        return {x * m_cos - y * m_sin, x * m_sin + y * m_cos, p.z * m_scale.z};
    }
    Vec3 ScaleInScene() const;
    void UpdateHasTransform();
    void UpdateTransformParent();
    void Attach(Component& component, Type& type);
    void RefreshActive();
    void MarkActive(bool active, std::vector<Component*>& components);
    static void EnableComponents(const std::vector<Component*>& components);
    void InvalidateTree();
    void ResetForPool();
    void NotifyDestroy();
    void ReserveCopies(CopyScope& scope, std::vector<void*>& allocations) const;
    using MemoryRanges = std::vector<std::pair<const char*, const char*>>;
    void CollectMemoryRanges(MemoryRanges& memory) const;
    void ReportPointersInto(const MemoryRanges& original) const;
    Node& CopyTo(std::vector<void*>::iterator& nextAllocation) const;

    Vec3 m_position;  // first, next to the other fields that movement reads
    bool m_active = false, m_activeSelf = true;
    bool m_isTranslationOnly = true;    // neither rotated nor scaled
    bool m_hasTransform = false;        // has ever been moved, rotated or scaled relative to its parent
    Node* m_transformParent = nullptr;  // the nearest ancestor with a transform of its own
    int m_layer = 0;
    float m_angle = 0, m_cos = 1, m_sin = 0;
    Vec3 m_scale{1, 1, 1};
    Node* m_parent = nullptr;
    std::vector<Component*> m_components;
    std::vector<Node*> m_children;

public:
    std::string name, tag;
};

// Copies a whole object tree and returns the counterpart of `original` in the copy. References inside the tree point
// to the copies; event handlers, delayed calls and routines are not copied.
inline Node& Instantiate(const Node& original, Node* parent) { return original.Copy(parent); }
template<std::derived_from<Component> T>
T& Instantiate(const T& original, Node* parent) {
    size_t index = 0;
    while (original.GetNode().Components()[index] != &original) ++index;
    return *original.GetNode().Copy(parent).Components()[index]->template As<T>();
}

inline bool Component::IsActive() const { return m_enabled && m_node && m_node->IsActive(); }

// As<T>() remembers for each component type at which offset its T begins, since dynamic_cast is slow.
constexpr int32_t kUnknownCast = INT32_MIN, kNoCast = INT32_MIN + 1;
inline size_t nextCastId = 0;
template<class T>
inline const size_t castId = nextCastId++;
template<class T>
T* Component::As() const {
    const size_t id = castId<T>;
    int32_t shift = id < m_type->castOffsets.size() ? m_type->castOffsets[id] : kUnknownCast;
    if (shift == kUnknownCast) [[unlikely]]
        shift = CacheCast(id, dynamic_cast<const T*>(this));
    return shift == kNoCast ? nullptr : (T*)((char*)this + shift);
}
template<class T>
T* Component::Get() const {
    return m_node->Get<T>();
}

template<class T>
bool ReadText(Ref<T>& value, std::string_view text, ReferenceResolver& reader) {
    Node* node = reader.FindNode(text);
    if constexpr (std::is_same_v<T, Node>) return value = node, node;
    else if (node)
        for (Component* component : node->Components())
            if (T* found = component->As<T>()) return value = {found, *component}, true;
    return false;
}

}  // namespace Engine
