#include "remote_config_manager.h"

#include "base/content_check.h"
#include "base/log.h"
#include "base/online/game_client.h"
#include "table.h"

#include <nlohmann/json.hpp>

RemoteConfigManager::RemoteConfigManager() {
    const Table table = Table::Open("RemoteConfig/defaults");
    for (const Row row : table) m_values[row.Need<std::string>("name")] = row.Need<int>("value");
    table.CheckColumns();
}

int RemoteConfigManager::GetIntValue(const std::string& name) const {
    const auto value = m_values.find(name);
    if (value != m_values.end()) return value->second;
    LogError("[RemoteConfig] There is no " + name);
    return 0;
}

std::string RemoteConfigManager::GetStringValue(const std::string& name) const {
    const auto text = m_texts.find(name);
    return text == m_texts.end() ? "" : text->second;
}

void RemoteConfigManager::Fetch(std::function<void()> callback) {
    const auto read = [this, callback = std::move(callback)](const std::string& body, int status) {
        if (status != 200) return;
        Read(body);
        callback();
    };
    GameClient::CreateGET("config", {}, read, GameClient::Headers::NONE);
}

void RemoteConfigManager::Read(const std::string& text) {
    const auto document = nlohmann::json::parse(text, nullptr, false);
    const auto remote = document.is_object() ? document.find("remote") : document.end();
    if (remote == document.end() || !remote->is_object())
        return Log::Error("[RemoteConfig] The answer holds no values");
    for (const auto& [name, value] : remote->items()) {
        const auto known = m_values.find(name);
        if (value.is_string()) m_texts[name] = value;
        else if (known == m_values.end()) continue;
        else if (value.is_boolean()) known->second = value.get<bool>();
        else if (value.is_number_integer()) known->second = value;
    }
}

static const ContentCheck defaults("remote configuration", [](ContentCheck::Faults& faults) {
    try {
        RemoteConfigManager();
    } catch (const TableError& error) {
        faults.Add(error.what());
    }
});
