#include "build_settings.h"

#include "content_check.h"
#include "online/fake_user.h"

#include <SDL.h>
#include <pugixml.hpp>

#include <fstream>
#include <set>
#include <sstream>
#include <stdexcept>

namespace {
struct PlainReader final : Engine::ReferenceResolver {  // settings contain no references
    Engine::Node* FindNode(std::string_view) override { return nullptr; }
    bool BindAction(Engine::Action&, std::string_view) override { return false; }
};
}  // namespace

BuildSettings::BuildSettings() {
    std::ostringstream content;
    content << std::ifstream(file).rdbuf();
    const std::string text = content.str();
    const auto refuse = [&](ptrdiff_t offset, const std::string& reason) {
        const auto line = 1 + std::count(text.begin(), text.begin() + offset, '\n');
        throw std::runtime_error(file + ":" + std::to_string(line) + ": " + reason);
    };
    pugi::xml_document document;
    if (const auto result = document.load_string(text.c_str()); !result) refuse(result.offset, result.description());

    std::set<std::string> known;
    const pugi::xml_node settings = document.document_element();
    const auto read = [&](auto& record) {
        std::vector<Engine::Field> fields;
        Engine::FieldList list(&record, fields);
        record.DescribeFields(list);
        PlainReader reader;
        for (const Engine::Field& field : fields) {
            const pugi::xml_node setting = settings.child(field.name);
            if (!setting) refuse(settings.offset_debug(), std::string(field.name) + " is missing");
            if (!field.read(reinterpret_cast<char*>(&record) + field.offset, setting.text().get(), reader))
                refuse(setting.offset_debug(), std::string(field.name) + " cannot be '" + setting.text().get() + "'");
            known.insert(field.name);
        }
    };
    read(*this);
    read(FakeUser::Instance());
    for (const char* name :
         {"timeOfDaySeconds", "limitNumberMap", "limitNumberHero", "limitMaxLevelHero", "limitMaxSkillHero"})
        if (const pugi::xml_node setting = settings.child(name); setting.text().as_llong() < 1)
            refuse(setting.offset_debug(), std::string(name) + " cannot be below 1");
    for (const pugi::xml_node setting : settings.children())
        if (setting.type() == pugi::node_element && !known.contains(setting.name()))
            refuse(setting.offset_debug(), std::string("there is no setting ") + setting.name());
}

void BuildSettings::SetDefaultLanguageFromDevice() {
    const auto use = [this](const char* locale) {
        PlainReader reader;
        return locale && Engine::ReadText(defaultLanguage, std::string_view(locale).substr(0, 2), reader);
    };
    // SDL prefers LANG, which these replace for all other programs.
    for (const char* name : {"LANGUAGE", "LC_ALL", "LC_MESSAGES"})
        if (use(std::getenv(name))) return;
    SDL_Locale* locales = SDL_GetPreferredLocales();
    for (const SDL_Locale* locale = locales; locale && locale->language; ++locale)
        if (use(locale->language)) break;
    SDL_free(locales);
}

static const ContentCheck settings("settings", [](ContentCheck::Faults& faults) {
    try {
        BuildSettings();
    } catch (const std::runtime_error& error) {
        faults.Add(error.what());
    }
});
