#pragma once
#include <nlohmann/json_fwd.hpp>  // json.hpp would add seconds to the compile time of each file

#include <charconv>
#include <functional>
#include <limits>
#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

class Record;
class Section;

// Saves and loads the members of a record as JSON. The record lists them once, with their names in the document:
//     void DescribeSaved(SavedFields& saved) override { saved("le", level), saved("pa", passives); }
// Members can be numbers, texts, enumerations (stored as numbers), records, shared_ptr, and lists and maps of these.
// Reading keeps the value of a member that is missing in the document. It throws if a value has the wrong type or does
// not fit into the member.
class SavedFields {
public:
    // A reference to any object with a DescribeSaved function.
    class RecordRef {
    public:
        template<class T>
        requires requires(T record, SavedFields& saved) { record.DescribeSaved(saved); }
        RecordRef(const T& record)
            : m_record(const_cast<T*>(&record)),
              m_describe([](void* object, SavedFields& saved) { static_cast<T*>(object)->DescribeSaved(saved); }) {}
        void Describe(SavedFields& saved) const { m_describe(m_record, saved); }

    private:
        void* m_record;
        void (*m_describe)(void*, SavedFields&);
    };
    static nlohmann::json Write(const RecordRef& record);
    static std::string Text(const RecordRef& record);  // compact JSON; replaces invalid UTF-8
    static std::string Text(const nlohmann::json& document);
    static void Read(const nlohmann::json& document, const RecordRef& record);
    // Reads what another device has written: a member that does not fit keeps its value, instead of costing the whole
    // document. Returns false if there was one, and never throws.
    static bool ReadWhatFits(const nlohmann::json& document, const RecordRef& record);
    // Copies all saved members. Both records must be of the same class.
    static void Copy(Record& from, Record& to);
    // Sets the profile section that a record and all records inside it belong to.
    static void SetSection(Record& record, Section* section);

    template<class T>
    void operator()(const char* name, T& member) {
        if (m_pass == WRITE) ToJson(member, Member(*m_document, name));
        else if (m_pass == READ) {
            if (const Json* found = Find(*m_source, name)) FromJson(*found, name, member);
        } else if (m_pass == COLLECT) m_members.push_back(&member);
        else if (m_pass == COPY) member = *static_cast<const T*>(m_members[m_next++]);
        else SetSectionInside(member);
    }
    // Writes a value for other readers of the document, such as the server. The game never reads it back.
    template<class T>
    void WriteOnly(const char* name, const T& value) {
        if (m_pass == WRITE) ToJson(value, Member(*m_document, name));
    }

private:
    enum Pass { WRITE, READ, COLLECT, COPY, LINK };
    explicit SavedFields(Pass pass) : m_pass(pass) {}

    using Json = nlohmann::json;
    static Json& Member(Json& object, const std::string& name);
    static const Json* Find(const Json& object, const char* name);
    static Json& Append(Json& list);
    static void Put(Json& to, int64_t value);
    static void Put(Json& to, double value);
    static void Put(Json& to, bool value);
    static void Put(Json& to, const std::string& value);
    static void PutObject(Json& to);
    static void PutList(Json& to);
    // These throw if the value has the wrong type. `name` is the member's name, for the error message.
    static bool IsNull(const Json& from);
    static bool GetBool(const Json& from, const char* name);
    static double GetNumber(const Json& from, const char* name, double largest);
    static int64_t GetInteger(const Json& from, const char* name);
    static const std::string& GetText(const Json& from, const char* name);
    static void EachMember(const Json& from, const char* name,
                           const std::function<void(const std::string&, const Json&)>&);
    static void EachItem(const Json& from, const char* name, const std::function<void(const Json&)>&);
    [[noreturn]] static void ThrowMismatch(const Json& from, const char* name);

    template<class T>
    static constexpr bool isRecord = requires(T record, SavedFields& saved) {
        record.DescribeSaved(saved);
    };
    template<class T>
    static constexpr bool isPointer = requires(T pointer) {
        typename T::element_type;
        pointer.use_count();
    };
    template<class T>
    static constexpr bool isMap = requires {
        typename T::mapped_type;
    };

    template<class T>
    static void ToJson(const T& value, Json& to) {
        if constexpr (std::is_enum_v<T>) Put(to, int64_t(value));
        else if constexpr (std::is_same_v<T, bool> || std::is_same_v<T, std::string>) Put(to, value);
        else if constexpr (std::is_floating_point_v<T>) Put(to, double(value));
        else if constexpr (std::is_integral_v<T>) Put(to, int64_t(value));
        else if constexpr (isPointer<T>) {
            if (value) ToJson(*value, to);
        } else if constexpr (isRecord<T>) WriteInto(value, to);
        else if constexpr (isMap<T>) {
            PutObject(to);
            for (const auto& [key, item] : value) ToJson(item, Member(to, KeyText(key)));
        } else {
            PutList(to);
            for (const auto& item : value) ToJson(item, Append(to));
        }
    }
    static void WriteInto(const RecordRef& record, Json& to);

    template<class T>
    static void FromJson(const Json& json, const char* name, T& value) {
        if (IsNull(json)) return;
        if constexpr (std::is_enum_v<T>) {
            int number = int(value);
            FromJson(json, name, number);
            value = T(number);
        } else if constexpr (std::is_same_v<T, bool>) value = GetBool(json, name);
        else if constexpr (std::is_floating_point_v<T>)
            value = T(GetNumber(json, name, double(std::numeric_limits<T>::max())));
        else if constexpr (std::is_integral_v<T>) {
            const int64_t number = GetInteger(json, name);
            if (!std::in_range<T>(number)) ThrowMismatch(json, name);
            value = T(number);
        } else if constexpr (std::is_same_v<T, std::string>) value = GetText(json, name);
        else if constexpr (isPointer<T>) {
            value = std::make_shared<typename T::element_type>();
            FromJson(json, name, *value);
        } else if constexpr (isRecord<T>) Read(json, value);
        else if constexpr (isMap<T>) {
            value.clear();
            EachMember(json, name, [&](const std::string& key, const Json& item) {
                typename T::key_type mapKey{};
                if (!ReadKey(key, mapKey)) ThrowMismatch(json, name);
                FromJson(item, name, value[mapKey]);
            });
        } else {
            value.clear();
            EachItem(json, name, [&](const Json& item) {
                typename T::value_type entry{};
                FromJson(item, name, entry);
                value.push_back(std::move(entry));
            });
        }
    }

    // JSON keys are texts: numbers are written in decimal, enumerations by name.
    static std::string KeyText(const std::string& key) { return key; }
    template<class K>
    static std::string KeyText(K key) {
        if constexpr (std::is_enum_v<K>) {
            for (const auto& [name, value] : NamesOf(K()))
                if (value == key) return name;
            return std::to_string(int64_t(key));
        } else return std::to_string(key);
    }
    static bool ReadKey(const std::string& text, std::string& key) { return key = text, true; }
    template<class K>
    static bool ReadKey(const std::string& text, K& key) {
        if constexpr (std::is_enum_v<K>) {
            for (const auto& [name, value] : NamesOf(K()))
                if (text == name) return key = value, true;
            int number = 0;
            if (!ReadKey(text, number)) return false;
            key = K(number);
            return true;
        } else {
            const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), key);
            return error == std::errc() && end == text.data() + text.size();
        }
    }

    template<class T>
    void SetSectionInside(T& value) {
        if constexpr (std::is_base_of_v<Record, T>) SetSection(value, m_section);
        else if constexpr (isPointer<T>) {
            if (value) SetSectionInside(*value);
        } else if constexpr (isRecord<T>) value.DescribeSaved(*this);
        else if constexpr (isMap<T>) {
            for (auto& [key, item] : value) SetSectionInside(item);
        } else if constexpr (requires { typename T::value_type; } && !std::is_same_v<T, std::string>) {
            if constexpr (!std::is_arithmetic_v<typename T::value_type>)
                for (auto& item : value) SetSectionInside(item);
        }
    }

    static void ReadFittingMembers(const Json& document, const RecordRef& record);
    static inline thread_local bool* s_fitsAll = nullptr;  // during ReadWhatFits

    const Pass m_pass;
    Json* m_document = nullptr;
    const Json* m_source = nullptr;
    std::vector<const void*> m_members;
    size_t m_next = 0;
    Section* m_section = nullptr;
};
