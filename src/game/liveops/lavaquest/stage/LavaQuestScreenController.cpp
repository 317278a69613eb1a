// The course of a visit. What the crowd does is in LavaQuestCrowd.cpp.
#include "game/liveops/lavaquest/stage/LavaQuestScreenController.h"

#include "engine/base/PerRun.h"
#include "engine/time/Clock.h"
#include "game/liveops/lavaquest/LavaQuestService.h"
#include "game/liveops/lavaquest/popups/LavaQuestPopupManager.h"
#include "game/liveops/lavaquest/stage/LavaQuestCamera.h"
#include "game/liveops/lavaquest/stage/LavaQuestEventManager.h"
#include "game/liveops/lavaquest/stage/LavaQuestGrandPrize.h"
#include "game/liveops/lavaquest/stage/LavaQuestPlayer.h"
#include "game/liveops/lavaquest/stage/LavaQuestShark.h"
#include "game/liveops/lavaquest/stage/LavaQuestSongCard.h"
#include "game/liveops/lavaquest/stage/LavaQuestSoundManager.h"
#include "game/liveops/lavaquest/stage/LavaQuestStageNode.h"

namespace game {
namespace {

constexpr double kPatience = 3;  // with faces that are still to come
constexpr float kPrizeZoom = 3, kFallZoom = 3.5f;

engine::PerRun<engine::Ref<LavaQuestScreenController>> live;

auto EndOf(engine::Tween tween) {
    return engine::Until([tween] { return tween.Done(); });
}

}  // namespace

LavaQuestScreenController* LavaQuestScreenController::Instance() { return live->Get(); }

void LavaQuestScreenController::OnCreated() { *live = this; }

void LavaQuestScreenController::OnDestroyed() {
    if (*live == this) *live = nullptr;
}

// ---------------------------------------------------------------- in and out
engine::Routine LavaQuestScreenController::Enter() {
    LavaQuestService& quest = Service();
    const engine::Task<> crowd = quest.CreateUserData();
    const double end = engine::TheClock().time + kPatience;
    co_await engine::Until([crowd, end] { return crowd.Done() || engine::TheClock().time > end; });
    if (!quest.IsCooldownActive()) quest.OnScreenFirstEntered();
    _sessionId = quest.CurrentModel().SessionId;
    EventManager->Subscribe(LavaQuestEventType::ShowIntroComplete,
                            {this, &LavaQuestScreenController::OnShowIntroComplete});
    EventManager->Subscribe(LavaQuestEventType::ShowTutorialComplete,
                            {this, &LavaQuestScreenController::OnShowTutorialComplete});
    EventManager->Subscribe(LavaQuestEventType::Revive, {this, &LavaQuestScreenController::OnRevive});
    EventManager->Subscribe(LavaQuestEventType::GiveUp, {this, &LavaQuestScreenController::OnGiveUp});
    quest.OnEventEnd += {this, &LavaQuestScreenController::OnEventEnd};

    SetUpStage();
    const LavaQuestModel& model = quest.CurrentModel();
    if (model.IsFirstTimePlayer) {
        SongCard->Owner().SetActive(false);
        for (const auto& node : _stageNodes) node->Owner().SetActive(false);
    } else {
        ShowStandAt(model.IsCheckingMilestone ? model.CurrentMilestone : model.BeforeMilestone);
    }
    co_await engine::Seconds(_startDelay);
    co_await engine::Until([this] { return PopupManager || ArePartsLoaded; });
    co_await EndOf(_lavaQuestCamera->ShowIntro());
    quest.Analytic().LogScreenShow(model.SessionId, quest.GetCurrentLocation());
    EventManager->TriggerEvent(LavaQuestEventType::ShowIntroComplete);
}

// A quest shorter than its lake keeps the last drum, below the crater.
void LavaQuestScreenController::SetUpStage() {
    const LavaQuestConfig config = Service().Config();
    for (const auto& [songs, variant] : _stageNodeVariants) variant.NodeParent->SetActive(false);
    const auto exact = _stageNodeVariants.find(config.TotalMilestones);
    const LavaQuestStageNodeVariant& layout =
        exact == _stageNodeVariants.end() ? _stageNodeVariants.begin()->second : exact->second;
    layout.NodeParent->SetActive(true);
    _stageNodes = layout.StageNodes;
    while (LastStage() > config.TotalMilestones) {
        const auto spare = _stageNodes.end() - 2;
        (*spare)->Owner().SetActive(false);
        _stageNodes.erase(spare);
    }
    for (const LavaQuestMilestoneRewardData& milestone : config.MilestoneRewards) {
        if (milestone.MilestoneIndex < LastStage()) Node(milestone.MilestoneIndex).Initialize(milestone.Rewards);
    }
    _grandPrize->SpawnAllRewards(config.GrandReward.Rewards);
}

void LavaQuestScreenController::ShowStandAt(int milestone) {
    const int stage = std::clamp(milestone, 0, LastStage());
    for (int i = 0; i <= stage; ++i) {
        if (i < stage) Node(i).Owner().SetActive(false);
        Node(i).CheckMarkAsClaimed();
    }
    SongCard->IsBlockButtonPlay = !Service().CurrentModel().IsCheckingMilestone;
    SongCard->Initialize(stage);
    SpawnPlayersImmediate(stage);
    if (stage > 0) _shark->RiseUp(engine::Vec2(_sharkRest->Position()));
    _currentStageIndex = stage;
    OnStageChanged(stage, false);
    _grandPrize->PlayRewardSpawnAnimation(0);
}

void LavaQuestScreenController::OutScene() {
    if (TryLeave()) Service().CloseLavaQuestScene();
}
void LavaQuestScreenController::ReloadScene() {
    if (TryLeave()) Service().ReloadLavaQuestScene();
}

void LavaQuestScreenController::OnKeyBack() {
    if (PopupManager && PopupManager->OnKeyBack()) return;
    OutScene();
}

void LavaQuestScreenController::TryShowPopup(LavaQuestPopupName popupName, const engine::Any& data) const {
    if (PopupManager) PopupManager->ShowPopup(popupName, data);
}

void LavaQuestScreenController::TryPlaySound(LavaQuestSoundName soundName, float volume) {
    const LavaQuestScreenController* me = Instance();
    if (me && me->SoundManager) me->SoundManager->PlaySound(soundName, volume);
}

// ---------------------------------------------------------------- the clock
bool LavaQuestScreenController::IsSameQuest() const { return Service().CurrentModel().SessionId == _sessionId; }

void LavaQuestScreenController::Rest() {
    _isCalm = true;
    CheckEventEnd();
}

void LavaQuestScreenController::CheckEventEnd() {
    const bool isOver = !Service().IsRunning() || !IsSameQuest();
    if (!isOver || !_isCalm || (PopupManager && PopupManager->IsOpen())) return;
    if (std::exchange(_isShowPopupEnded, true)) return;
    SongCard->IsBlockButtonPlay = true;
    TryShowPopup(LavaQuestPopupName::Ended);
}

// Reaching the top has a message of its own, so only the end of the time is told here.
void LavaQuestScreenController::OnEventEnd(bool isComplete) {
    if (!isComplete) CheckEventEnd();
}

// ---------------------------------------------------------------- what there is to see
void LavaQuestScreenController::OnShowIntroComplete() {
    LavaQuestService& quest = Service();
    const LavaQuestModel& model = quest.CurrentModel();
    if (model.IsFirstTimePlayer) {
        quest.Analytic().LogTutorialPopupShow(model.SessionId, quest.GetCurrentLocation());
        quest.DoneTutorial();
        if (PopupManager) return TryShowPopup(LavaQuestPopupName::Tutorial);
        return OnShowTutorialComplete();
    }
    if (model.IsCheckingMilestone) return Rest();
    StartStep(model.IsFail ? PlayFailFlow(model.BeforeMilestone + 1) : PlaySuccessFlow(model.CurrentMilestone));
}

// The first visit: the prize, the way there, and who sets out. With a head start the crowd leaps there at once; what
// lies on its way is not won.
engine::Routine LavaQuestScreenController::ExecuteGameFlowSequential() {
    const int start = std::clamp(Service().CurrentModel().CurrentMilestone, 0, LastStage());
    for (int stage = 0; stage <= start; ++stage) Node(stage).CheckMarkAsClaimed();
    co_await engine::Seconds(0.5);
    co_await EndOf(_lavaQuestCamera->FocusOn(_grandPrize->Owner(), kPrizeZoom, 1));
    _grandPrize->PlayRewardSpawnAnimation(0.5f);
    co_await engine::Seconds(1.2);
    const engine::Started nodes = StartStep(SpawnStageNodes());
    co_await EndOf(_lavaQuestCamera->MoveOn(Node(1).Owner(), 0.5 * static_cast<double>(_stageNodes.size())));
    co_await nodes;
    co_await engine::Seconds(0.2);
    co_await SpawnPlayersAnimated();
    co_await engine::Seconds(1);
    co_await EndOf(_lavaQuestCamera->RestoreDefault(1));
    if (start > 0) {
        co_await PlayersJumpToStage(start);
        co_await engine::Seconds(1);
        for (int stage = 0; stage < start; ++stage) Node(stage).Disappear();
        _shark->RiseUp(engine::Vec2(_sharkRest->Position()), 1);
    }
    _currentStageIndex = start;
    OnStageChanged(start, false);
    SongCard->Show(start);
    Rest();
}

engine::Routine LavaQuestScreenController::Leap(int stage) {
    _currentStageIndex = stage;
    OnStageChanged(stage, true);
    const std::vector<Runner> fallers =
        RandomPlayerJumpFail(GetRandomFailCount(static_cast<int>(_stageNodes.size()), CurrentPlayerCount()));
    co_await PlayersJumpToStage(stage);
    co_await engine::Seconds(0.5);
    PlayerJumpFail(fallers, stage);
    co_await engine::Seconds(1.5);
    Node(stage).CheckMarkAsClaimed();
    Node(stage - 1).Disappear();
    if (!_shark->IsVisible()) _shark->RiseUp(engine::Vec2(_sharkRest->Position()), 1);
}

// The last song was won: its card is ticked off, and the crowd leaps.
engine::Routine LavaQuestScreenController::PlaySuccessFlow(int stageIndex) {
    const int stage = std::clamp(stageIndex, 1, LastStage());
    SongCard->SetupAnimComplete(true);
    co_await engine::Seconds(_songCardCompleteDuration);
    co_await Leap(stage);
    if (IsSameQuest()) SaveUserDatas();
    if (stage == LastStage()) co_return co_await Complete();

    const std::optional<LavaQuestPopupRewardData> paid = Service().PayForMilestone();
    if (paid && !paid->Empty()) TryShowPopup(LavaQuestPopupName::StageClaimed, *paid);
    SongCard->IsBlockButtonPlay = !Service().IsRunning() || !IsSameQuest();
    SongCard->Show(stage);
    Rest();
}

engine::Routine LavaQuestScreenController::Complete() {
    co_await engine::Seconds(0.5);
    if (PopupManager && PopupManager->CompleteEffect) PopupManager->CompleteEffect->SetActive(true);
    TryPlaySound(LavaQuestSoundName::Complete, 1);
    co_await engine::Seconds(1.5);
    if (PopupManager && PopupManager->CompleteEffect) PopupManager->CompleteEffect->SetActive(false);
    const std::optional<LavaQuestPopupRewardData> paid = Service().PayForMilestone();
    if (!paid) co_return Rest();
    _isShowPopupEnded = true;
    Service().EndEvent(true);
    if (PopupManager) TryShowPopup(LavaQuestPopupName::QuestCompleted, *paid);
    else OutScene();
}

// The last song was lost: the player falls short of the next platform.
engine::Routine LavaQuestScreenController::PlayFailFlow(int stageIndex) {
    const int stage = std::clamp(stageIndex, 1, LastStage());
    const LavaQuestStageNode& node = Node(stage);
    co_await engine::Seconds(0.2);
    if (_shark->IsVisible()) _shark->SinkDown(engine::Vec2(_sharkRest->Position()));
    co_await EndOf(_lavaQuestCamera->FocusOn(node.Owner(), kFallZoom, 1.5));
    if (!_players.empty() && node.DropPoints().size() > 1) {
        node.Adopt(_players.front()->Owner(), node.PlayerParent->ChildCount());
        _players.front()->DoJump(engine::Vec2(node.DropPoints()[1]->Position()), true);
    }
    if (node._sharkPoint) _shark->RiseUp(engine::Vec2(node._sharkPoint->Position()), 0.4f);
    co_await engine::Seconds(1.6);
    if (PopupManager) TryShowPopup(LavaQuestPopupName::StageFailed, Service().Config().GrandReward.Rewards);
    else OnRevive();
}

engine::Routine LavaQuestScreenController::ReviveMainPlayer() {
    const int stage = std::clamp(Service().CurrentModel().CurrentMilestone, 0, LastStage());
    if (IsSameQuest()) Service().Revive();
    if (_shark->IsVisible()) _shark->SinkDown(engine::Vec2(_shark->Owner().Position()));
    co_await engine::Seconds(0.5);
    if (!_players.empty()) {
        LavaQuestPlayer& player = *_players.front();
        player.Restore();
        const engine::Vec2 place = GetSpawnInfos(PlaceOf(stage), 1, 0.3f).front().Position;
        player.Owner().SetPosition({place, player.Owner().Position().z});
        Node(stage).Adopt(player.Owner(), Node(stage).PlayerParent->ChildCount());
        player.PlayAnimationAppear();
    }
    co_await EndOf(_lavaQuestCamera->RestoreDefault(1));
    if (stage > 0) _shark->RiseUp(engine::Vec2(_sharkRest->Position()));
    SongCard->IsBlockButtonPlay = false;
    SongCard->Show(stage);
    Rest();
}

engine::Routine LavaQuestScreenController::GiveUp() {
    if (IsSameQuest()) Service().Reset();
    co_await engine::Seconds(0.5);
    OutScene();
}

// ---------------------------------------------------------------- for developers
engine::Routine LavaQuestScreenController::FocusRewards() {
    bool isFirst = true;
    for (const auto& node : std::vector(_stageNodes)) {
        if (!node->HasReward()) continue;
        if (std::exchange(isFirst, false)) co_await EndOf(_lavaQuestCamera->FocusOn(node->Owner(), kFallZoom, 1.5));
        else co_await EndOf(_lavaQuestCamera->MoveOn(node->Owner(), 0.5));
        node->PlayAnimRewardAppear();
        co_await engine::Seconds(0.5);
    }
}

void LavaQuestScreenController::TestSpawnPlayers() { StartStep(SpawnPlayersAnimated()); }
void LavaQuestScreenController::TestJump() {
    StartStep(PlayersJumpToStage(_testStageIndex));
    _testStageIndex = (_testStageIndex + 1) % (LastStage() + 1);
}
void LavaQuestScreenController::TestPlayerActionsSequence() {
    _testStageIndex = _testStageIndex % LastStage() + 1;
    StartStep(Leap(_testStageIndex));
}
void LavaQuestScreenController::TestMainPlayerAction() { StartStep(PlayFailFlow(_testStageIndex)); }

}  // namespace game
