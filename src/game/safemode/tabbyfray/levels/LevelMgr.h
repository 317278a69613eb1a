#pragma once
#include "game/safemode/tabbyfray/core/EventCenter.h"
#include "game/safemode/tabbyfray/levels/LevelGroup.h"

namespace engine {
class CameraRig;
}  // namespace engine

namespace game::tabbyfray {

class ChapterIntroSequence;

// Drives a level of chapter 1: the story before it, the walk in, who comes at which step, what the hero learns, and how
// it ends. Whatever comes first, victory or death, stands.
class LevelMgr final : public engine::Component {
public:
    engine::Ref<engine::Entity> moveTarget;  // where the hero's way begins
    engine::Ref<ChapterIntroSequence> chapterIntro;
    engine::Ref<LevelGroup> curLevelGroup;
    void StartLevel();
    void DoLevelRule(const std::string& name);
    void OnLevelWin();
    void OnPlayerDead();
    DESCRIBED(LevelMgr, moveTarget, chapterIntro, curLevelGroup)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnDisabled() override;
    void WalkIn();
    void OnPlayerMoveEnd();
    void OnMoveStep(int step);
    void VictoryWalk();

    // --- what the levels teach
    void Level1_1();
    void Level1_2();
    void Level1_3();
    void Level1_4();
    void Level1_5();
    void Level1_6_1();
    void Level1_6_2();

    std::size_t curLevelIndex = 0;
    engine::Ref<engine::CameraRig> _cmStart;
    engine::Delegate<void(int)> onStep_;     // what the level does at each step of the hero
    engine::Delegate<void()> onFirstSpawn_;  // what it does when the first foe comes
    EventListeners listeners_;
    bool isOver_ = false;
};

}  // namespace game::tabbyfray
