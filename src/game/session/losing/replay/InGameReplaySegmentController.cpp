#include "game/session/losing/replay/InGameReplaySegmentController.h"

#include "engine/files/Preferences.h"
#include "game/app/SceneManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/PlayFeatures.h"
#include "game/kit/Singleton.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/PlayerDataService.h"
#include "game/session/losing/replay/InGameReplayAnalytic.h"

namespace game {
namespace {

using Controller = InGameReplaySegmentController;
constexpr const char* kWasToldKey = "InGameReplaySegment_SegmentConditionMet";

}  // namespace

struct Controller::Habit {
    const char *key, *segment;
    int SegmentationConfig::* enough;

    int Count() const { return engine::ThePreferences().Int(key); }
    bool IsFormed() const { return Count() >= Singleton::FeatureConfig().Replay.Config().Segmentation.*enough; }
};
const Controller::Habit Controller::kNoRevive{"InGameReplaySegment_SongStartNoReviveCount", "no_revive",
                                              &SegmentationConfig::NoReviveCount};
const Controller::Habit Controller::kReplays{"InGameReplaySegment_SongResultReplayCount", "replay_result",
                                             &SegmentationConfig::SongResultReplayCount};

Controller::InGameReplaySegmentController(SignalBus* signalBus, InGameReplayAnalytic& analytic) : analytic_(analytic) {
    const Scenes scene = SceneManager::CurrentScene();
    if (!signalBus || (scene != Scenes::MergeSceneUI_3 && scene != Scenes::ResultUI)) return;
    subscriptions_.Add(signalBus->Subscribe<SongResultProcessedSignal>({this, &Controller::OnSongResultProcessed}))
        .Add(signalBus->Subscribe<SongResultReplaySignal>({this, &Controller::OnSongResultReplay}));
}

bool Controller::IsInSegment() const { return kNoRevive.IsFormed() || kReplays.IsFormed(); }

void Controller::OnSongResultProcessed(const SongResultProcessedSignal& signal) const {
    const int videos = signal.ResultContext.ReviveAdsCount;
    if (videos == 0 && PlayerDataService::Instance().IsTutorialDone()) Count(kNoRevive);
    if (videos <= 0) return;
    for (const char* key : {kNoRevive.key, kReplays.key, kWasToldKey}) engine::ThePreferences().SetInt(key, 0);
}

void Controller::OnSongResultReplay(const SongResultReplaySignal&) const { Count(kReplays); }

void Controller::Count(const Habit& habit) const {
    engine::Preferences& kept = engine::ThePreferences();
    kept.SetInt(habit.key, habit.Count() + 1);
    if (!habit.IsFormed() || kept.Bool(kWasToldKey)) return;
    kept.SetBool(kWasToldKey, true);
    analytic_.LogEventSegmentConditionMet(habit.segment);
}

}  // namespace game
