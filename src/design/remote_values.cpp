#include "remote_values.h"

#include "base/content_check.h"
#include "base/game_clock.h"
#include "base/log.h"
#include "base/online/game_client.h"
#include "base/online/wire/untrusted_json.h"
#include "table.h"

#include <nlohmann/json.hpp>

RemoteValues::RemoteValues() {
    const Table table = Table::Open("RemoteConfig/defaults");
    for (const Row row : table) m_values[row.ReadRequired<std::string>("name")] = row.ReadRequired<int>("value");
    table.CheckColumns();
}

int RemoteValues::GetIntValue(const std::string& name) const {
    const auto value = m_values.find(name);
    if (value != m_values.end()) return value->second;
    LogError("[RemoteConfig] There is no " + name);
    return 0;
}

int RemoteValues::GetVariant(const std::string& name, int count) const {
    const int variant = GetIntValue(name);
    return variant >= 0 && variant < count ? variant : 0;
}

std::string RemoteValues::GetStringValue(const std::string& name) const {
    const auto text = m_texts.find(name);
    return text == m_texts.end() ? "" : text->second;
}

void RemoteValues::Fetch() {
    const int64_t today = GameClock::Instance().NowInDays();
    if (m_lastFetchDay == today) return;
    m_lastFetchDay = today;
    const auto callback = [this](const std::string& body, int status) {
        if (status != HttpStatus::OK) {
            m_lastFetchDay = 0;
            return;
        }
        Parse(body);
        Updated.RaiseGuarded(body);
    };
    GameClient::SendGet("config", {}, callback, GameClient::Headers::NONE);
}

// Reads values from the top level of the document, then values for experiments from its member "remote".
void RemoteValues::Parse(const std::string& text) {
    const auto document = UntrustedJson::Parse(text);
    if (!document.is_object()) return Log::Error("[RemoteConfig] The answer holds no values");
    const auto remote = document.find("remote");
    for (const auto* values : {&document, remote == document.end() ? nullptr : &*remote}) {
        if (!values || !values->is_object()) continue;
        for (const auto& [name, value] : values->items()) {
            if (value.is_string()) m_texts[name] = value;
            const auto known = m_values.find(name);
            if (known == m_values.end()) continue;
            // Some servers send all values as texts.
            const nlohmann::json number = value.is_string() ? UntrustedJson::Parse(value) : value;
            if (number.is_boolean()) known->second = number.get<bool>();
            else if (number.is_number_integer()) known->second = number;
        }
    }
}

static const ContentCheck defaults("remote configuration", [](ContentCheck::Faults& faults) {
    try {
        RemoteValues();
    } catch (const TableError& error) {
        faults.Add(error.what());
    }
});
