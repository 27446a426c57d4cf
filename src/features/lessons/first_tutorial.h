#pragma once
#include "base/time_freeze.h"
#include "battle/scenery/map_event.h"
#include "dialog_popup_scene.h"
#include "tutorial_pointer_scene.h"

class BaseEnemy;
class BaseTower;
class BaseUnit;
class MockFight;

// Teaches a new player in his first battle, by doing: heroes, towers, waves, power items. Each thing is told by a
// conversation, then shown by a hand. He pays for what is taught with exactly the gold that he gets for it. Skipping
// the lesson wins the battle. Whoever has won this map plays without it; one that was broken off begins anew.
class FirstTutorial : public MapEvent {
public:
    std::vector<Conversation> conversations;
    std::vector<PointerSteps> pointerSteps;
    Ref<Node> scenery;          // its scenery
    Vec2 startPoint, endPoint;  // the first hero comes running
    FIELDS(MapEvent, conversations, pointerSteps, scenery, startPoint, endPoint)
    void Init() override;

protected:
    void OnDisable() override;

private:
    Routine Teaching();
    void ShowConversation(size_t index);
    void ShowPointer(size_t index);
    void PointAtCrowd(size_t index);
    static std::optional<Vec2> FindCrowd(int minCount);  // at least so many
    void ShowHint(const char* target, const char* key, const char* rowEnd = nullptr);
    void PrepareBattle();
    void PauseBattle();  // the battle waits, and is seen as a whole
    void ResumeBattle();
    void FinishFights();
    void RemoveScenery();
    void GiveGoldFor(std::initializer_list<int> towers);
    void GiveGuardian();
    void ShowSkipButton(bool isShown);
    void EndTutorial();
    void Skip();
    void HandleKill(BaseEnemy* enemy, BaseUnit*);
    void HandleTowerBuilt(BaseTower* tower);
    void HandleNewWave(int wave);
    void HandleFinishGame(bool);
    static void LevelUpFirstHero();

    bool m_isRunning = false, m_isWaiting = false;
    TimeFreeze m_timeFreeze;
    int m_wave = -1;
    int m_withheldGold = 0, m_mapGold = 0;  // withheld; the map's
    Ref<Node> m_skipButton;
};
