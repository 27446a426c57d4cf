#pragma once
#include "ref.h"
#include "vec.h"

#include <array>
#include <charconv>
#include <string>
#include <string_view>

namespace Engine {

class Component;
class Node;

// Resolves references in texts, relative to the object whose fields are being read.
class ReferenceResolver {
public:
    virtual Node* FindNode(std::string_view reference) = 0;
    virtual bool BindAction(struct Action& action, std::string_view text) = 0;

protected:
    ~ReferenceResolver() = default;
};

// ---- Conversion of field values from and to text. Other types need a ReadText and a WriteText next to them.

std::string_view TakeItem(std::string_view& text, char separator);  // removes and returns the first item

template<class T>
requires std::is_arithmetic_v<T>
bool ReadText(T& value, std::string_view text, ReferenceResolver&) {
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    return error == std::errc() && end == text.data() + text.size();
}
inline bool ReadText(bool& value, std::string_view text, ReferenceResolver&) {
    value = text == "true";
    return value || text == "false";
}
inline bool ReadText(std::string& value, std::string_view text, ReferenceResolver&) {
    value = text;
    return true;
}
bool ReadText(Vec2& value, std::string_view text, ReferenceResolver& reader);
bool ReadText(Vec3& value, std::string_view text, ReferenceResolver& reader);
inline bool ReadText(Action& action, std::string_view text, ReferenceResolver& reader) {
    return reader.BindAction(action, text);
}

template<class T>
requires std::is_arithmetic_v<T> std::string WriteText(T value) {
    char text[32];
    return std::string(text, std::to_chars(text, text + sizeof text, value).ptr);
}
extern template std::string WriteText(int);
extern template std::string WriteText(float);
inline std::string WriteText(bool value) { return value ? "true" : "false"; }
inline std::string WriteText(const std::string& value) { return value; }
inline std::string WriteText(Vec2 v) { return WriteText(v.x) + " " + WriteText(v.y); }
inline std::string WriteText(const Vec3& v) { return WriteText(Vec2(v)) + " " + WriteText(v.z); }
std::string WriteText(const Action& action);
std::string WriteText(const Node* node);
std::string WriteText(const Component* component);

// An entry of the list that NamesOf returns. ENUM_NAMES defines a NamesOf for each enum.
template<class E>
struct EnumName {
    const char* name;
    E value;
};
template<class E>
requires std::is_enum_v<E>
bool ReadText(E& value, std::string_view text, ReferenceResolver&) {
    for (const auto& [name, named] : NamesOf(E()))
        if (text == name) return value = named, true;
    return false;
}
template<class E>
requires std::is_enum_v<E> std::string WriteText(E value) {
    for (const auto& [name, named] : NamesOf(E()))
        if (value == named) return name;
    return WriteText(int(value));
}

template<class T>
bool ReadText(Ref<T>& value, std::string_view text, ReferenceResolver& reader);  // defined in scene.h
template<class T>
std::string WriteText(const Ref<T>& value) {
    return WriteText(value.Get());
}

void AddItem(std::string& text, const std::string& item);
template<class T>
bool ReadText(std::vector<T>& list, std::string_view text, ReferenceResolver& reader) {
    for (list.clear(); !text.empty();)
        if (!ReadText(list.emplace_back(), TakeItem(text, ','), reader)) return false;
    return true;
}
template<class T>
std::string WriteText(const std::vector<T>& list) {
    std::string text;
    for (const T& item : list) AddItem(text, WriteText(item));
    return text;
}

// ---- Fields and operations of a class, declared once with FIELDS and OPERATIONS

struct Field {
    const char* name;
    ptrdiff_t offset;
    bool (*read)(void* field, std::string_view text, ReferenceResolver& reader);
    std::string (*write)(const void* field);
    void* (*append)(void* list);                  // only for lists of records: adds a record and returns it
    const std::vector<Field>& (*recordFields)();  // only for lists of records: the fields of a record
};

template<class T>
bool ReadField(void* field, std::string_view text, ReferenceResolver& reader) {
    return ReadText(*static_cast<T*>(field), text, reader);
}
template<class T>
std::string WriteField(const void* field) {
    return WriteText(*static_cast<const T*>(field));
}

class FieldList {
public:
    FieldList(const void* owner, std::vector<Field>& fields)
        : m_owner(static_cast<const char*>(owner)), m_fields(fields) {}
    template<class T>
    void Add(const char* name, T& member) {
        if constexpr (requires(T list, FieldList & fields) { list.emplace_back().DescribeFields(fields); })
            AddField(&member, {name, 0, nullptr, nullptr,
                               [](void* list) -> void* { return &static_cast<T*>(list)->emplace_back(); },
                               &RecordFields<typename T::value_type>});
        else AddField(&member, {name, 0, &ReadField<T>, &WriteField<T>, nullptr, nullptr});
    }

private:
    void AddField(const void* member, Field field);
    template<class Record>
    static const std::vector<Field>& RecordFields() {
        static const std::vector<Field> fields = [] {
            std::vector<Field> all;
            Record record;
            FieldList list(&record, all);
            record.DescribeFields(list);
            return all;
        }();
        return fields;
    }
    const char* m_owner;
    std::vector<Field>& m_fields;
};

struct Operation {
    const char* name;
    void (*call)(Component& component, float number, const std::string& text);
    char parameterKind;  // 0: none, 'n': a number, 's': a string
};

class OperationList {
public:
    explicit OperationList(std::vector<Operation>& operations) : m_operations(operations) {}
    template<auto Method>
    void Add(const char* name) {
        Add<Method>(name, Method);
    }

private:
    template<auto Method, class C, class R>
    void Add(const char* name, R (C::*)()) {
        AddOperation({name, [](Component& c, float, const std::string&) { (static_cast<C&>(c).*Method)(); }, 0});
    }
    template<auto Method, class C, class R, class A>
    void Add(const char* name, R (C::*)(A)) {
        if constexpr (std::is_arithmetic_v<A>)
            AddOperation(
                {name, [](Component& c, float n, const std::string&) { (static_cast<C&>(c).*Method)(A(n)); }, 'n'});
        else
            AddOperation(
                {name, [](Component& c, float, const std::string& s) { (static_cast<C&>(c).*Method)(s); }, 's'});
    }
    void AddOperation(Operation operation);
    std::vector<Operation>& m_operations;
};

// A call of a component's operation, as buttons and animation events define it in text.
struct Action {
    Ref<Component> target;
    const Operation* operation = nullptr;
    float number = 0;
    std::string text;
    void operator()() const {
        if (Component* component = target) operation->call(*component, number, text);
    }
};

// ---- Component types

struct Type {
    std::string_view name;
    size_t size;
    void* (*allocate)();  // uninitialised memory for one component
    Component* (*construct)(void* memory);
    Component* (*copyConstruct)(void* memory, const Component& original);
    bool hasUpdate;  // overrides OnUpdate
    std::vector<Field> fields = {};
    std::vector<Operation> operations = {};
    std::vector<int32_t> castOffsets = {};  // cache of Component::As: the offset of each class within the component

    static Type* Find(std::string_view name);  // null if no class has this name
    bool Register();                           // collects fields and operations; false if the name is taken
};

std::string DumpFields(const Component& component);  // "health=20 target=@Range", without lists of records

// Instantiated once in type.cpp, to shorten compile times.
#define COMMON_FIELDS(EACH) \
    EACH(bool) EACH(int) EACH(float) EACH(std::string) EACH(Vec2) EACH(Vec3) EACH(std::vector<std::string>)
#define DECLARE_FIELD_FUNCTIONS(T) \
    extern template bool ReadField<T>(void*, std::string_view, ReferenceResolver&); \
    extern template std::string WriteField<T>(const void*);
COMMON_FIELDS(DECLARE_FIELD_FUNCTIONS)
#undef DECLARE_FIELD_FUNCTIONS

template<class T>
constexpr std::string_view ClassName() {  // without namespaces
    std::string_view name = __PRETTY_FUNCTION__;
    name = name.substr(0, name.find_first_of(";]", name.find("T = ")));
    return name.substr(name.find_last_of(" :") + 1);
}

template<class T>
void* AllocateFor() {
    return std::allocator<T>().allocate(1);
}
template<class T>
Component* ConstructAt(void* memory) {
    return new (memory) T;
}
template<class T>
Component* CopyConstructAt(void* memory, const Component& original) {
    static_assert(std::is_copy_constructible_v<T>, "templates are copied: keep what cannot be copied in a shared_ptr");
    return new (memory) T(static_cast<const T&>(original));
}
template<class T>
inline constinit Type typeOf{ClassName<T>(),  sizeof(T),           &AllocateFor<T>,
                             &ConstructAt<T>, &CopyConstructAt<T>, T::template HasUpdate<T>()};

}  // namespace Engine

// ENGINE_EACH(macro, a, b, ...) expands to macro(a) macro(b) ...
#define ENGINE_PARENS ()
#define ENGINE_EXPAND(...) ENGINE_EXPAND3(ENGINE_EXPAND3(ENGINE_EXPAND3(ENGINE_EXPAND3(__VA_ARGS__))))
#define ENGINE_EXPAND3(...) ENGINE_EXPAND2(ENGINE_EXPAND2(ENGINE_EXPAND2(ENGINE_EXPAND2(__VA_ARGS__))))
#define ENGINE_EXPAND2(...) ENGINE_EXPAND1(ENGINE_EXPAND1(ENGINE_EXPAND1(ENGINE_EXPAND1(__VA_ARGS__))))
#define ENGINE_EXPAND1(...) __VA_ARGS__
#define ENGINE_EACH(macro, ...) __VA_OPT__(ENGINE_EXPAND(ENGINE_EACH_STEP(macro, __VA_ARGS__)))
#define ENGINE_EACH_STEP(macro, first, ...) macro(first) __VA_OPT__(ENGINE_EACH_AGAIN ENGINE_PARENS(macro, __VA_ARGS__))
#define ENGINE_EACH_AGAIN() ENGINE_EACH_STEP

#define ENGINE_FIELD(name) describe.Add(#name, name);
#define ENGINE_OPERATION(name) describe.template Add<&Self::name>(#name);
#define ENGINE_ENUM_NAME(name) {#name, Named::name},

// In a component: the fields that templates can set and DumpFields shows. `Base` is the base class.
#define FIELDS(Base, ...) \
    void DescribeFields(::Engine::FieldList& describe) override { \
        Base::DescribeFields(describe); \
        ENGINE_EACH(ENGINE_FIELD, __VA_ARGS__) \
    }
// In a struct that a component keeps in a list: the fields that templates can set.
#define RECORD_FIELDS(...) \
    void DescribeFields(::Engine::FieldList& describe) { ENGINE_EACH(ENGINE_FIELD, __VA_ARGS__) }
// In a component: the operations that animation events and buttons can call. Each takes no parameter, a number or a
// string.
#define OPERATIONS(Base, ...) \
    void DescribeOperations(::Engine::OperationList& describe) override { \
        using Self = std::remove_reference_t<decltype(*this)>; \
        Base::DescribeOperations(describe); \
        ENGINE_EACH(ENGINE_OPERATION, __VA_ARGS__) \
    }
// Next to an enum: the names of its values in templates and logs.
#define ENUM_NAMES(Enum, ...) \
    [[maybe_unused]] constexpr auto NamesOf(Enum) { \
        using Named = Enum; \
        return std::to_array<::Engine::EnumName<Enum>>({ENGINE_EACH(ENGINE_ENUM_NAME, __VA_ARGS__)}); \
    }
// In the component's source file. Uses __COUNTER__ because line numbers may repeat in unity builds.
#define REGISTER_COMPONENT(Class) \
    [[maybe_unused]] static const bool ENGINE_JOIN(registered, __COUNTER__) = ::Engine::typeOf<Class>.Register();
#define ENGINE_JOIN(a, b) ENGINE_JOIN2(a, b)
#define ENGINE_JOIN2(a, b) a##b
