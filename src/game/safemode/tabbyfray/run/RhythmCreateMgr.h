#pragma once
#include "engine/motion/Tween.h"
#include "game/safemode/tabbyfray/core/EventCenter.h"
#include "game/safemode/tabbyfray/run/IRhythmRun.h"
#include "game/safemode/tabbyfray/tables/Tables.h"

namespace engine {
class Clip;
}  // namespace engine

namespace game::tabbyfray {

class ChapterIntroSequence;
class GruffpawBossEnemy;
class Level2HUDPanel;
class RhythmCreateEnemy;

enum class E_Level : std::int32_t { Level2_1, Level2_2, Level2_3, Level2_4 };
DESCRIBED_ENUM(E_Level, Level2_1, Level2_2, Level2_3, Level2_4)

// A run of chapter 2: sends what the level's table lists so that each thing reaches the hero at its time of the music,
// grades the strikes, and ends with the music.
class RhythmCreateMgr final : public engine::Component, public IRhythmRun {
public:
    E_Level curLevel = E_Level::Level2_1;
    engine::Ref<ChapterIntroSequence> chapterIntro;
    engine::Ref<engine::Entity> createTrans;     // where they come from
    engine::Ref<engine::Entity> playerAtkTrans;  // where they are to be struck; has the pictures "Perfect" and "Good"
    float perfectTimeOffset = 0.03f, goodTimeOffset = 0.15f;
    float moveLeftSpeed = 24;
    float gameStartPerformTime = 2;
    std::string music;
    float musicDelay = 0;
    int _healHpId = 9999;
    int perfectNum = 0, goodNum = 0;

    float Create2AtkTime() const;  // seconds from createTrans to playerAtkTrans
    float HalfAtkRange() const override { return goodTimeOffset * moveLeftSpeed; }
    int TotalPerfectNum() const;
    void AddCombo(bool needAddPerfect);
    int GetMaxCombo() const override { return _maxCombo; }
    std::string GetAccuracy() const override;
    DESCRIBED(RhythmCreateMgr, curLevel, chapterIntro, createTrans, playerAtkTrans, perfectTimeOffset, goodTimeOffset,
              moveLeftSpeed, gameStartPerformTime, music, musicDelay, _healHpId)

private:
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnLateFrame() override;
    void OnDisabled() override;
    void Init();
    void Prepare() const;
    void StartMusic();
    void Fire(std::size_t index);
    void CreateHeal() const;
    void BossAction(int picId);
    void CreateEnemy(int picId, std::size_t index);
    void OnMonsterDead(engine::Ref<RhythmCreateEnemy> enemy);
    void ShowGrade(bool isPerfect);
    void HideGrade();
    void OnPlayerGetDamage();
    void OnLevelEnd();
    void OnPlayerDead();
    void End();  // stops the music and everything that was still to come

    float _time = 0;
    std::size_t _curIndex = 0;
    bool _isGameStart = false, _isCreating = false, isOver_ = false;
    std::vector<cfg::LevelData> _curLevelDatas;
    engine::Ref<Level2HUDPanel> _level2HUDPanel;
    int _comboNum = 0, _maxCombo = 0;
    bool _isInBossTime = false;
    engine::Ref<GruffpawBossEnemy> _maoDie;
    engine::Tween hideGrade_, end_, startMusic_;
    std::vector<engine::Ref<RhythmCreateEnemy>> coming_;
    EventListeners listeners_;
};

}  // namespace game::tabbyfray
