#pragma once
#include <nlohmann/json.hpp>

#include <limits>
#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

class IChildrenData;
class IData;

// Goes through the members of a record, which lists them once with their names in the stored document:
//     void DescribeSaved(SavedFields& saved) override { saved("le", Level), saved("pa", passives); }
// Numbers, texts, enumerations (as numbers), records, shared_ptr, lists and maps of these. A member that the document
// lacks keeps its value; one of another type, or too large a number, ends the reading with an exception.
class SavedFields {
public:
    static nlohmann::json Write(const auto& record) {
        SavedFields saved(WRITE);
        saved.m_document = nlohmann::json::object();
        const_cast<std::remove_cvref_t<decltype(record)>&>(record).DescribeSaved(saved);
        return std::move(saved.m_document);
    }
    static std::string Text(const auto& record) {  // compact; broken letters are replaced
        return Text(Write(record));
    }
    static std::string Text(const nlohmann::json& document) {
        return document.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
    }
    static void Read(const nlohmann::json& document, auto& record) {
        if (!document.is_object())
            throw std::runtime_error(std::string("an object expected, not ") + document.type_name());
        SavedFields saved(READ);
        saved.m_source = &document;
        record.DescribeSaved(saved);
    }
    // Both must be of the same class.
    static void Copy(IChildrenData& from, IChildrenData& to);
    // Tells all records inside one to which section they belong.
    static void Link(IChildrenData& record, IData* section);

    template<class T>
    void operator()(const char* name, T& member) {
        if (m_pass == WRITE) m_document[name] = ToJson(member);
        else if (m_pass == READ) {
            if (const auto found = m_source->find(name); found != m_source->end()) FromJson(*found, name, member);
        } else if (m_pass == COLLECT) m_members.push_back(&member);
        else if (m_pass == COPY) member = *static_cast<const T*>(m_members[m_next++]);
        else LinkInside(member);
    }
    // Told to whoever reads the document, never read back: what follows from other members, or begins anew.
    template<class T>
    void WriteOnly(const char* name, const T& value) {
        if (m_pass == WRITE) m_document[name] = ToJson(value);
    }

private:
    enum Pass { WRITE, READ, COLLECT, COPY, LINK };
    explicit SavedFields(Pass pass) : m_pass(pass) {}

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
    static nlohmann::json ToJson(const T& value) {
        if constexpr (std::is_enum_v<T>) return int64_t(value);
        else if constexpr (std::is_floating_point_v<T>)
            return std::isfinite(value) ? value : T();  // JSON has no others
        else if constexpr (std::is_arithmetic_v<T> || std::is_same_v<T, std::string>) return value;
        else if constexpr (isPointer<T>) return value ? ToJson(*value) : nlohmann::json();
        else if constexpr (isRecord<T>) return Write(value);
        else if constexpr (isMap<T>) {
            nlohmann::json object = nlohmann::json::object();
            for (const auto& [key, item] : value) object[KeyText(key)] = ToJson(item);
            return object;
        } else {
            nlohmann::json list = nlohmann::json::array();
            for (const auto& item : value) list.push_back(ToJson(item));
            return list;
        }
    }

    template<class T>
    static void FromJson(const nlohmann::json& json, const char* name, T& value) {
        if (json.is_null()) return;
        const auto expect = [&](bool right) {
            if (!right) throw std::runtime_error(std::string(name) + ": a " + json.type_name() + " that does not fit");
        };
        if constexpr (std::is_enum_v<T>) {
            int number = int(value);
            FromJson(json, name, number);
            value = T(number);
        } else if constexpr (std::is_same_v<T, bool>) {
            expect(json.is_boolean() || json.is_number_integer());
            value = json.is_boolean() ? json.get<bool>() : json.get<int64_t>() != 0;
        } else if constexpr (std::is_floating_point_v<T>) {
            expect(json.is_number() && std::abs(json.get<double>()) <= std::numeric_limits<T>::max());
            value = json.get<T>();
        } else if constexpr (std::is_integral_v<T>) {
            expect(json.is_number());
            const double number = json.get<double>();  // whole numbers may be written with a fraction of zero
            expect(json.is_number_integer() ? !json.is_number_unsigned() || json.get<uint64_t>() <= uint64_t(INT64_MAX)
                                            : number == std::floor(number) && std::abs(number) < 9e18);
            expect(std::in_range<T>(json.get<int64_t>()));
            value = json.get<T>();
        } else if constexpr (std::is_same_v<T, std::string>) {
            expect(json.is_string());
            value = json.get_ref<const std::string&>();
        } else if constexpr (isPointer<T>) {
            value = std::make_shared<typename T::element_type>();
            FromJson(json, name, *value);
        } else if constexpr (isRecord<T>) Read(json, value);
        else if constexpr (isMap<T>) {
            expect(json.is_object());
            value.clear();
            for (const auto& [key, item] : json.items()) {
                typename T::key_type place{};
                expect(ReadKey(key, place));
                FromJson(item, name, value[place]);
            }
        } else {
            expect(json.is_array());
            value.clear();
            for (const auto& item : json) {
                typename T::value_type entry{};
                FromJson(item, name, entry);
                value.push_back(std::move(entry));
            }
        }
    }

    // Keys of maps are texts: numbers in decimal, enumerations by name.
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
            return ReadKey(text, number) && (key = K(number), true);
        } else {
            const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), key);
            return error == std::errc() && end == text.data() + text.size();
        }
    }

    template<class T>
    void LinkInside(T& value) {
        if constexpr (std::is_base_of_v<IChildrenData, T>) Link(value, m_section);
        else if constexpr (isPointer<T>) {
            if (value) LinkInside(*value);
        } else if constexpr (isRecord<T>) value.DescribeSaved(*this);
        else if constexpr (isMap<T>) {
            for (auto& [key, item] : value) LinkInside(item);
        } else if constexpr (requires { typename T::value_type; } && !std::is_same_v<T, std::string>) {
            if constexpr (!std::is_arithmetic_v<typename T::value_type>)
                for (auto& item : value) LinkInside(item);
        }
    }

    const Pass m_pass;
    nlohmann::json m_document;
    const nlohmann::json* m_source = nullptr;
    std::vector<const void*> m_members;
    size_t m_next = 0;
    IData* m_section = nullptr;
};
