#include "saved_fields.h"

#include <nlohmann/json.hpp>

#include <cmath>

using nlohmann::json;

json SavedFields::Write(const RecordRef& record) {
    json document;
    WriteInto(record, document);
    return document;
}

void SavedFields::WriteInto(const RecordRef& record, json& to) {
    to = json::object();
    SavedFields saved(WRITE);
    saved.m_document = &to;
    record.Describe(saved);
}

std::string SavedFields::Text(const RecordRef& record) { return Text(Write(record)); }

std::string SavedFields::Text(const json& document) {
    return document.dump(-1, ' ', false, json::error_handler_t::replace);
}

void SavedFields::Read(const json& document, const RecordRef& record) {
    if (!document.is_object()) throw std::runtime_error(std::string("an object expected, not ") + document.type_name());
    SavedFields saved(READ);
    saved.m_source = &document;
    try {
        record.Describe(saved);
    } catch (const std::exception&) {
        if (!s_fitsAll) throw;
        ReadFittingMembers(document, record);
    }
}

void SavedFields::ReadFittingMembers(const json& document, const RecordRef& record) {
    json fitting = document;
    SavedFields saved(READ);
    for (const auto& [name, value] : document.items()) {
        const json member = {{name, value}};
        saved.m_source = &member;
        try {
            record.Describe(saved);
        } catch (const std::exception& error) {
            LogError(std::string("left out: ") + error.what());
            *s_fitsAll = false;
            fitting.erase(name);
        }
    }
    saved.m_source = &fitting;
    record.Describe(saved);
}

bool SavedFields::ReadWhatFits(const json& document, const RecordRef& record) {
    if (!document.is_object()) return false;
    bool fitsAll = true;
    s_fitsAll = &fitsAll;
    Read(document, record);
    s_fitsAll = nullptr;
    return fitsAll;
}

json& SavedFields::Member(json& object, const std::string& name) {
    if (object.contains(name)) LogError("two members of a record are saved as \"" + name + "\": one is lost");
    return object[name];
}

const json* SavedFields::Find(const json& object, const char* name) {
    const auto found = object.find(name);
    return found == object.end() ? nullptr : &*found;
}

json& SavedFields::Append(json& list) { return list.emplace_back(); }

void SavedFields::Put(json& to, int64_t value) { to = value; }
void SavedFields::Put(json& to, double value) { to = std::isfinite(value) ? value : 0.0; }  // JSON has no NaN
void SavedFields::Put(json& to, bool value) { to = value; }
void SavedFields::Put(json& to, const std::string& value) { to = value; }
void SavedFields::PutObject(json& to) { to = json::object(); }
void SavedFields::PutList(json& to) { to = json::array(); }

void SavedFields::ThrowMismatch(const json& from, const char* name) {
    throw std::runtime_error(std::string(name) + ": a " + from.type_name() + " that does not fit");
}

bool SavedFields::IsNull(const json& from) { return from.is_null(); }

bool SavedFields::GetBool(const json& from, const char* name) {
    if (from.is_boolean()) return from.get<bool>();
    if (!from.is_number_integer()) ThrowMismatch(from, name);
    return from.get<int64_t>() != 0;
}

double SavedFields::GetNumber(const json& from, const char* name, double largest) {
    if (!from.is_number() || std::abs(from.get<double>()) > largest) ThrowMismatch(from, name);
    return from.get<double>();
}

// Accepts whole numbers that are written as 5.0.
int64_t SavedFields::GetInteger(const json& from, const char* name) {
    if (!from.is_number()) ThrowMismatch(from, name);
    const double number = from.get<double>();
    if (from.is_number_unsigned() && from.get<uint64_t>() > uint64_t(INT64_MAX)) ThrowMismatch(from, name);
    if (from.is_number_float() && (number != std::floor(number) || std::abs(number) >= 9e18)) ThrowMismatch(from, name);
    return from.get<int64_t>();
}

const std::string& SavedFields::GetText(const json& from, const char* name) {
    if (!from.is_string()) ThrowMismatch(from, name);
    return from.get_ref<const std::string&>();
}

void SavedFields::EachMember(const json& from, const char* name,
                             const std::function<void(const std::string&, const json&)>& visit) {
    if (!from.is_object()) ThrowMismatch(from, name);
    for (const auto& [key, item] : from.items()) visit(key, item);
}

void SavedFields::EachItem(const json& from, const char* name, const std::function<void(const json&)>& visit) {
    if (!from.is_array()) ThrowMismatch(from, name);
    for (const json& item : from) visit(item);
}
