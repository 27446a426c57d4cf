#pragma once
#include "base/time_freeze.h"
#include "battle/scenery/map_event.h"
#include "dialog_popup_scene.h"
#include "tutorial_pointer_scene.h"

class BaseEnemy;
class BaseTower;
class BaseUnit;
class MockFight;

// The tutorial in a new player's first battle. It teaches heroes, towers, waves and power items: a conversation
// explains each step, then a hand points at what to tap. The player gets exactly the gold that each step costs, and
// keeps the gold for waves that are called early. Skipping the tutorial wins the battle. The tutorial starts again in
// every battle until this map has been won. The speed button and moving the map stay off for the whole battle, and the
// towers of the tutorial stay unsellable.
class FirstTutorial : public MapEvent {
public:
    std::vector<Conversation> conversations;
    std::vector<PointerSteps> pointerSteps;
    Ref<Node> scenery;          // the MockFights, which end after the first steps
    Vec2 startPoint, endPoint;  // the first hero runs from one to the other at the start
    FIELDS(MapEvent, conversations, pointerSteps, scenery, startPoint, endPoint)
    void Init() override;

protected:
    void OnCreate() override;
    void OnDisable() override;

private:
    Routine Teaching();
    void ShowConversation(size_t index);
    void ShowPointer(size_t index);
    void PointAtCrowd(size_t index);
    static std::optional<Vec2> FindCrowd(int minCount);
    void ShowHint(const char* target, const char* key, const char* rowEnd = nullptr);
    void SetFirstGold();  // before the player sees the battle
    void PrepareBattle();
    void PauseBattle();  // also shows the whole map
    void ResumeBattle();
    std::vector<MockFight*> MockFights() const;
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
    int m_mapGold = 0;       // gold at the start of a normal battle on this map
    int m_withheldGold = 0;  // gold for kills that the tutorial has not paid out
    Ref<Node> m_skipButton;
};
