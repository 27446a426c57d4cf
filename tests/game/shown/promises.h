#pragma once
#include "shown_recorder.h"
#include "template_sources.h"

// What content/ promises to players' eyes and ears: the effects, missiles, clips and sounds that the templates of
// battles name, and all others that it holds for battles. A promise is kept when a battle shows or plays it.
class Promises {
public:
    using Names = std::set<std::string, std::less<>>;

    // Call it for each new game, before its battle is loaded. Many units name the same sounds: in copies of the
    // templates, each has a number of its own, "battle/roar#12". It is always played, whatever its chance.
    void ReadTemplates();

    // Adds the templates of what these summon or train.
    Names WithCompany(Names templates) const;

    // Many units show the same effects. They count only for the templates whose turn it is. If two components of such a
    // template show the same, it counts only for the one that is not `idle`.
    void Keep(const ShownRecorder::Names& shown, const Names& templates, const Names& idle = {});
    bool AreKept(const Names& templates) const;  // without templates: what only the code names
    // Whether this template's effects could be taken for those of the others.
    bool IsConfusing(const std::string& name, const Names& templates) const;
    std::vector<std::string> Broken() const;  // "Enemies/enemy_13 BossYetiSkill1 circle: effect AROUND_ICE"

private:
    struct Promise {
        Names names;       // as the recorder writes them: any of them will do
        Names templates;   // those that make it: heirs share it
        Names components;  // their classes
        bool needsTurn = false;
        bool isTwofold = false;  // another component of the template shows the same
    };
    void AddPart(const Node& part, const std::string& name, bool needsTurn);
    void AddSounds(Component& component, const Engine::Field& field, const std::string& name);
    Promise& Add(const std::string& name, const Component& component, const std::string& field,
                 const std::string& what);
    void FindTwofold();
    void AddFiles();  // what no template names

    TemplateSources m_sources;
    std::map<std::string, Promise> m_all;                            // by their text in the report
    std::map<std::string, Names, std::less<>> m_company, m_wearers;  // of each template; of each figure
    Names m_kept;
    int m_soundCount = 0;
};
