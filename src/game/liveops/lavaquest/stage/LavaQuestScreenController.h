#pragma once
#include "engine/base/events/Event.h"
#include "engine/scene/Entity.h"
#include "engine/time/Task.h"
#include "game/kit/container/Injected.h"
#include "game/liveops/lavaquest/LavaQuestModel.h"
#include "game/liveops/lavaquest/popups/LavaQuestPopupName.h"
#include "game/liveops/lavaquest/stage/LavaQuestSoundName.h"

namespace game {

class LavaQuestCamera;
class LavaQuestEventManager;
class LavaQuestGrandPrize;
class LavaQuestPlayer;
class LavaQuestPopupManager;
class LavaQuestService;
class LavaQuestShark;
class LavaQuestSongCard;
class LavaQuestSoundManager;
class LavaQuestStageNode;

// The platforms of a quest: the quay, then one for each song.
struct LavaQuestStageNodeVariant {
    engine::Ref<engine::Entity> NodeParent;
    std::vector<engine::Ref<LavaQuestStageNode>> StageNodes;
    DESCRIBED(LavaQuestStageNodeVariant, NodeParent, StageNodes)
};

// Runs the lake: puts the crowd where the quest stands, plays what the last song has changed, and leaves again. What
// happens one after the other is written that way, in routines that end with the scene.
//
// It is safe to leave at any time: a result counts as shown only when it was paid, and is played again otherwise.
class LavaQuestScreenController : public engine::Component, public Injected<LavaQuestScreenController> {
public:
    // --- from data
    engine::Ref<LavaQuestPlayer> _playerTemplate;
    engine::Ref<engine::Entity> _spawnCenterPoint;
    std::map<int, LavaQuestStageNodeVariant> _stageNodeVariants;  // by the number of songs
    int _playerSpawnCount = 30;
    float _rowSpacing = 2, _columnSpacing = 1.5f, _randomOffsetRange = 0.5f;  // the last as a part of the others
    float _timeSpawnPlayers = 2, _delayBetweenJumps = 0.1f, _songCardCompleteDuration = 1.5f, _startDelay = 0.5f;
    engine::Ref<LavaQuestGrandPrize> _grandPrize;
    engine::Ref<LavaQuestCamera> _lavaQuestCamera;
    engine::Ref<LavaQuestShark> _shark;
    engine::Ref<engine::Entity> _sharkRest;
    engine::Ref<LavaQuestEventManager> EventManager;
    engine::Ref<LavaQuestSongCard> SongCard;

    // --- set by the loader; either may never come
    engine::Ref<LavaQuestPopupManager> PopupManager;
    engine::Ref<LavaQuestSoundManager> SoundManager;
    bool ArePartsLoaded = false;  // or have failed

    engine::Event<int, bool> OnStageChanged, OnPlayerCountChanged;  // and whether it is to be heard

    static LavaQuestScreenController* Instance();  // null while the lake is not there
    void Construct(LavaQuestService& service) { _lavaQuestService = &service; }
    LavaQuestService& Service() const { return *_lavaQuestService; }
    int MaxPlayers() const { return _playerSpawnCount; }
    int CurrentPlayerCount() const { return static_cast<int>(_players.size()); }
    int CurrentStageIndex() const { return _currentStageIndex; }
    LavaQuestCamera& GetCamera() const { return *_lavaQuestCamera; }

    void TryShowPopup(LavaQuestPopupName popupName, const engine::Any& data = {}) const;
    static void TryPlaySound(LavaQuestSoundName soundName, float volume);
    void OnKeyBack();
    void OutScene();
    void ReloadScene();
    bool TryLeave() { return !std::exchange(_isLeaving, true); }  // only the first way out is taken
    void CheckEventEnd();  // says once that the time is up, as soon as nothing else is to be seen

    // --- rules of the crowd
    struct SpawnInfo {
        engine::Vec2 Position{0};
        std::size_t SiblingIndex = 0;
    };
    std::vector<SpawnInfo> GetSpawnInfos(engine::Vec2 center, int count, float offsetY) const;
    static int GetRandomFailCount(int totalMilestones, int currentPlayerCount);

    // --- for developers: each again shows the next platform
    void TestSpawnPlayers();
    void TestJump();
    void TestPlayerActionsSequence();                          // a won song, without its reward
    void TestMainPlayerAction();                               // a lost one
    void FocusRewardSequence() { StartStep(FocusRewards()); }  // the view goes from reward to reward

    DESCRIBED(LavaQuestScreenController, _playerTemplate, _spawnCenterPoint, _stageNodeVariants, _playerSpawnCount,
              _rowSpacing, _columnSpacing, _randomOffsetRange, _timeSpawnPlayers, _delayBetweenJumps,
              _songCardCompleteDuration, _startDelay, _grandPrize, _lavaQuestCamera, _shark, _sharkRest, EventManager,
              SongCard, TestSpawnPlayers, TestJump, TestPlayerActionsSequence, TestMainPlayerAction,
              FocusRewardSequence)

private:
    using Runner = engine::Ref<LavaQuestPlayer>;
    void OnCreated() override;
    void OnFirstFrame() override { StartStep(Enter()); }
    void OnDestroyed() override;

    // --- the course
    engine::Routine Enter();
    void Rest();  // all animations are over: the player may act
    void SetUpStage();
    void ShowStandAt(int milestone);
    void OnShowIntroComplete();
    void OnShowTutorialComplete() { StartStep(ExecuteGameFlowSequential()); }
    engine::Routine ExecuteGameFlowSequential();
    engine::Routine PlaySuccessFlow(int stageIndex);
    engine::Routine PlayFailFlow(int stageIndex);
    engine::Routine Leap(int stageIndex);  // of the whole crowd, and who falls short
    engine::Routine Complete();
    engine::Routine FocusRewards();
    void OnRevive() { StartStep(ReviveMainPlayer()); }
    engine::Routine ReviveMainPlayer();
    void OnGiveUp() { StartStep(GiveUp()); }
    engine::Routine GiveUp();
    void OnEventEnd(bool isComplete);
    bool IsSameQuest() const;

    // --- the crowd
    void SpawnPlayer(std::size_t index, const SpawnInfo& info, int stageIndex);
    void SpawnPlayersImmediate(int stageIndex);
    engine::Routine SpawnPlayersAnimated();
    engine::Routine SpawnStageNodes();
    engine::Routine PlayersJumpToStage(int stageIndex);
    void Jump(const Runner& runner, const SpawnInfo& slot, int stageIndex, bool isFirst);
    std::vector<Runner> RandomPlayerJumpFail(int count);
    void PlayerJumpFail(const std::vector<Runner>& fallers, int stageIndex);
    void SaveUserDatas() const;
    LavaQuestStageNode& Node(int stageIndex) const;
    engine::Vec2 PlaceOf(int stageIndex) const;
    int LastStage() const { return static_cast<int>(_stageNodes.size()) - 1; }

    LavaQuestService* _lavaQuestService = nullptr;
    int _sessionId = 0;
    std::vector<engine::Ref<LavaQuestStageNode>> _stageNodes;
    std::vector<Runner> _players;  // the player first
    int _currentStageIndex = -1;
    int _testStageIndex = 0;
    bool _isCalm = false;  // nothing is played, and the player may do as they like
    bool _isShowPopupEnded = false, _isLeaving = false;
};

}  // namespace game
