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

    // Adds the templates of the units that these summon.
    Names WithSummoned(Names templates) const;

    // Many units show the same effects, which count only for the `acting` templates. If two components of a template
    // show the same effect, it counts only for the class that is not `idle`.
    void Keep(const ShownRecorder::Names& shown, const Names& acting, const Names& idle = {});
    bool AreKept(const Names& templates) const;  // without templates: what only the code names
    bool SharesEffects(const std::string& name, const Names& templates) const;  // whether they could be confused
    std::vector<std::string> Broken() const;  // "Enemies/enemy_13 BossYetiSkill1 circle: effect AROUND_ICE"

private:
    struct Promise {
        Names names;       // as the recorder writes them; one is enough
        Names templates;   // that name it, or inherit it
        Names components;  // their classes
        bool onlyWhileActing = false;
        bool isAmbiguous = false;  // another component of the template shows the same
    };
    void AddPart(const Node& part, const std::string& name, bool onlyWhileActing);
    void AddSounds(Component& component, const Engine::Field& field, const std::string& name);
    Promise& Add(const std::string& name, const Component& component, const std::string& field,
                 const std::string& what);
    void MarkAmbiguous();
    void AddFiles();  // what no template names

    TemplateSources m_sources;
    std::map<std::string, Promise> m_all;                                 // by their text in the report
    std::map<std::string, Names, std::less<>> m_summoned, m_figureUsers;  // of each template; of each figure
    Names m_kept;
    int m_soundCount = 0;
};
