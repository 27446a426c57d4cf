#pragma once
#include "picture/effect_table.h"
#include "shown_recorder.h"

#include <map>

namespace pugi {
class xml_document;
class xml_node;
}  // namespace pugi

// What content/ promises to players' eyes and ears: the effects, missiles, clips and sounds that the templates of
// battles name, and all others that it holds for battles. A promise is kept when a battle shows or plays it.
class Promises {
public:
    Promises();
    ~Promises();

    // Call it for each new game, before its battle is loaded. In copies of the templates, each sound then has a number
    // of its own, "battle/roar#12", and is always played, whatever its chance.
    void ReadTemplates();

    using Names = std::set<std::string, std::less<>>;
    // Several units share a picture. It counts only for the templates whose turn it is, without their `idle`
    // components.
    void Keep(const ShownRecorder::Names& shown, const Names& actors, const Names& idle = {});
    bool AreKept(const Names& actors) const;
    static bool IsVisible(const EffectConfig* config);  // some effects only deal damage, or change stats
    std::vector<std::string> Broken() const;            // "Enemies/enemy_13 BossYetiSkill1 circle: effect AROUND_ICE"

private:
    struct Promise {
        Names names;      // as the recorder writes them: any of them will do
        Names actors;     // the templates that make it; heirs share it
        Names component;  // its class, or those that replace it in heirs
        bool needsTurn = false;
    };
    Promise& Add(const Component& component, const std::string& field, const std::string& what,
                 const std::string& actor);
    void AddPart(const Node& part, const std::string& actor, bool needsTurn);
    void AddFiles();  // what no template names
    void AddSounds(Component& component, const Engine::Field& field, const std::string& actor);
    std::string FindOrigin(const pugi::xml_node& object, const std::string& component, const std::string& field) const;

    std::vector<std::unique_ptr<pugi::xml_document>> m_files;
    std::map<std::string, pugi::xml_node, std::less<>> m_objects;
    std::map<std::string, Promise> m_all;  // by their text in the report
    Names m_kept;
    int m_soundCount = 0;
};
