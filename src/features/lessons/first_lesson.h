#pragma once
#include "base/standstill.h"
#include "battle/scenery/map_event.h"
#include "dialog_popup_scene.h"
#include "tutorial_scene.h"

class BaseEnemy;
class BaseTower;
class BaseUnit;
class MockFight;

// Teaches a new player in his first battle, by doing: heroes, towers, waves, power items. Each thing is told by a
// conversation, then shown by a hand. He pays for what is taught with exactly the gold that he gets for it. Skipping
// the lesson wins the battle. Whoever has won this map plays without it; one that was broken off begins anew.
class FirstLesson : public MapEvent {
public:
    std::vector<Conversation> talk;
    std::vector<PointerSteps> pointer;
    Ref<Node> tutorial;         // its scenery
    Vec2 startPoint, endPoint;  // the first hero comes running
    FIELDS(MapEvent, talk, pointer, tutorial, startPoint, endPoint)
    void Init() override;

protected:
    void OnDisable() override;

private:
    Routine Teaching();
    void Talk(size_t index);
    void Point(size_t index);
    void PointAtCrowd(size_t index);
    static std::optional<Vec2> FindCrowd(int least);  // at least so many
    void Hint(const char* target, const char* key, const char* last = nullptr);
    void Begin();
    void Pause();  // the battle waits, and is seen as a whole
    void GoOn();
    void FinishFights();
    void RemoveScenery();
    void GiveGoldFor(std::initializer_list<int> towers);
    void GiveGuardian();
    void ShowSkip(bool isShown);
    void Release();
    void Skip();
    void HandleKill(BaseEnemy* enemy, BaseUnit*);
    void HandleTowerBuilt(BaseTower* tower);
    void HandleNewWave(int wave);
    void HandleFinishGame(bool);
    static void SetUpLevelHero();

    bool m_isRunning = false, m_isWaiting = false;
    Standstill m_standstill;
    int m_wave = -1;
    int m_goldKillEnemy = 0, m_gold = 0;  // withheld; the map's
    Ref<Node> m_skip;
};
