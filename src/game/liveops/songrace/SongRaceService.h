#pragma once
#include "engine/scene/Entity.h"
#include "engine/time/CancelToken.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/screens/Scenes.h"
#include "game/kit/signals/SubscriptionBag.h"
#include "game/liveops/songrace/SongRaceAnalytics.h"
#include "game/liveops/songrace/SongRaceTables.h"

namespace game {

class Container;
class ISongRaceManager;
class ISongRaceModel;
class SignalBus;
class SongRaceReviveCountDown;
struct ConfigSongDataItem;
struct SongRaceConfig;

// Runs the race: its tables, its clock, its page among the event banners, and the countdown of free revives.
class SongRaceService {
public:
    SongRaceService(ISongRaceModel& model, SignalBus& signalBus, Container& scope);
    void Initialize(engine::Ref<SongRaceReviveCountDown> countDownTemplate);
    void Dispose();
    void SetManager(ISongRaceManager& manager);

    bool IsInitialized() const { return isInitialized_; }  // the tables are there, and the player's data
    bool IsEventStarted() const { return isEventStarted_; }
    bool IsInCoolDown() const;
    static const SongRaceConfig& Config();
    ISongRaceModel& Model() const { return model_; }
    const engine::Task<>& LatestTables() const { return tables_; }  // over once the newest that can be had are in use
    SongRaceRewardConfig GetRewardConfigByRank(int rank) const;
    const std::shared_ptr<ConfigSongDataItem>& GetResultNextSong() const { return resultNextSong_; }

    void EnterRace();  // starts one, or goes on with the one that runs, and shows it
    void OpenRace(const char* from);
    void StartNewSongRace();
    void LoadSongRace();  // goes on with the saved one, if its time is not over
    void StopSongRace();

private:
    bool LoadBuiltInTables();
    engine::Task<> WaitForPlayer(engine::CancelToken token);
    template <class List>
    engine::Task<> Download(std::string url, std::string file, std::string name, engine::CancelToken token);
    void Take(SongRaceFakeConfigList table);
    void Take(SongRaceRewardConfigList table);

    void BeginRace();
    engine::Task<> RunTimer(engine::CancelToken token);
    engine::Task<> WatchRest(engine::CancelToken token);
    void UpdateCoolDownTimer();

    void OnSceneLoaded(const Message& message);
    engine::Task<> RegisterBanner(engine::CancelToken token);
    engine::Task<> ShowReviveCountDown(Scenes scene, engine::CancelToken token);

    ISongRaceModel& model_;
    SignalBus& signalBus_;
    Container& scope_;
    ISongRaceManager* manager_ = nullptr;
    SongRaceAnalytics analytics_;
    engine::Task<> tables_;
    std::shared_ptr<ConfigSongDataItem> resultNextSong_;
    engine::Ref<SongRaceReviveCountDown> countDownTemplate_;
    MessageSubscriptions messages_;
    SubscriptionBag signals_;
    engine::CancelSource life_, timer_;
    bool isInitialized_ = false, isEventStarted_ = false;
    bool wasInCoolDown_ = false;
};

}  // namespace game
