#pragma once
#include "picture/animator.h"
#include "screens/screen.h"
#include "ui/text.h"

class BaseUnit;
struct Hit;

// A developer tool: plays the clips of all heroes, enemies, soldiers and tower crews, with the effects, sounds and hits
// that the clips' events start. The unit stands on plain ground and does nothing by itself. Tower crews cannot act
// without their tower, so only the names of their events appear.
class ClipPreview : public Screen {
public:
    Ref<Node> unitButton, clipButton;  // the first of each list, from which the others are made
    Ref<Node> speed;                   // a button that shows the speed
    Ref<Text> log;
    Ref<Node> enemy, soldier;  // templates of the opponents
    FIELDS(Screen, unitButton, clipButton, speed, log, enemy, soldier)
    OPERATIONS(Screen, ShowUnit, PlayClip, ToggleSpeed, Write)

    void OnOpen() override;
    void ShowUnit(const std::string& templateName);
    void PlayClip(const std::string& name);
    void ToggleSpeed();
    void Write(const std::string& line);  // to the log, with the seconds since the clip began

protected:
    void OnEnable() override;
    void OnUpdate() override;
    void OnDisable() override;

private:
    BaseUnit& Place(const Node& original, float x);
    void ClearStage();
    void StartFight(const std::vector<Animator::ClipEvent>& events);
    std::vector<Animator::ClipEvent> WithLog(const std::vector<Animator::ClipEvent>& events, bool canAct);
    void WriteSound(std::string_view name) { Write("sound " + std::string(name)); }
    void WriteHit(const Hit& hit);
    void ShowLog();

    float m_battlePixelsPerUnit = 0;
    std::string m_template, m_clip;
    Ref<BaseUnit> m_unit;
    double m_startTime = 0;  // of the clip
    float m_walked = 0;      // scene units
    std::vector<std::string> m_lines;
};
