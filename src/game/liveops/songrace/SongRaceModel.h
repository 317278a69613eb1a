#pragma once
#include "engine/base/DateTime.h"
#include "game/liveops/songrace/SongRaceTables.h"

namespace game {

class EventSession;
class ISongRaceManager;
struct PlayerDataModel;
class SignalBus;
struct SongRaceConfig;

// A race as it is saved.
struct SongRaceUserData {
    int TotalStarsRequired = 0;
    int AccumulatedStars = 0;
    engine::DateTime LastSaveTimeUTC, EventStartTimeUTC;
    engine::DateTime FreeReviveTimeUTC,
        NextActiveTimeUTC;           // ends of the free revives and of the rest; outlive the race
    int FreeReviveMinutes = 0;       // how long they were to last
    int EventDurationInSeconds = 0;  // 0 once it is over
    int SectionId = 0;               // counts the races
    bool IsRewardClaimed = false;
    SongRaceFakeConfigList Rivals;  // the tables that it began with; newer ones count from the next race on
    SongRaceRewardConfigList Rewards;

    bool IsDataValid() const { return TotalStarsRequired >= 1 && EventDurationInSeconds > 0; }
    DESCRIBED(SongRaceUserData, TotalStarsRequired, AccumulatedStars, LastSaveTimeUTC, EventStartTimeUTC,
              FreeReviveTimeUTC, NextActiveTimeUTC, FreeReviveMinutes, EventDurationInSeconds, SectionId,
              IsRewardClaimed, Rivals, Rewards)
};

struct SongRacePersistentHandler {
    static constexpr const char* kFile = "song_race_data.json";
    static void SaveUserData(SongRaceUserData& record);
    static std::optional<SongRaceUserData> LoadSavedData();  // nothing, and it is set aside, when it makes no sense
};

// The present race, or the last one. Every change is saved in its own frame, so a song's stars reach the disk together
// with the song's result, and a prize together with the note that it was paid.
class ISongRaceModel {
public:
    virtual ~ISongRaceModel() = default;
    virtual int TotalStarsRequired() const = 0;
    virtual int AccumulatedStars() const = 0;
    virtual bool IsRewardClaimed() const = 0;  // true when there never was a race
    virtual int SectionId() const = 0;
    virtual void SetManager(ISongRaceManager* manager) = 0;
    // The newest tables. Each race keeps those with which it begins.
    virtual void SetFakeRaceConfigs(SongRaceFakeConfigList rivals) = 0;
    virtual void SetRewardConfigs(SongRaceRewardConfigList rewards) = 0;
    virtual const SongRaceFakeConfigList& FakeRaceConfigs() const = 0;
    virtual const SongRaceRewardConfigList& RewardConfigs() const = 0;
    virtual void SetSignalBus(SignalBus& bus) = 0;

    virtual void CreateNewRaceData(const SongRaceConfig& config) = 0;
    virtual void LoadFromPreviousData() = 0;  // the calendar may have ended it since
    virtual void AddStars(int stars) = 0;
    virtual bool HasReachedGoal() const = 0;
    virtual void RewardSongRace() = 0;  // pays the prize, once
    virtual void EndSongRace() = 0;     // the rest begins

    // These store a nearer end when the kept one is too far away, as the clock was ahead when it was written.
    virtual engine::TimeSpan GetRemainingTime(engine::DateTime now) = 0;
    virtual engine::TimeSpan GetRemainingFreeReviveTime() = 0;
    virtual engine::TimeSpan GetRemainingCoolDownTime(engine::DateTime now) = 0;
};

class SongRaceModel : public ISongRaceModel {
public:
    SongRaceModel() : record_(SongRacePersistentHandler::LoadSavedData()) {}
    void Dispose();

    int TotalStarsRequired() const override { return record_ ? record_->TotalStarsRequired : 0; }
    int AccumulatedStars() const override { return record_ ? record_->AccumulatedStars : 0; }
    bool IsRewardClaimed() const override { return !record_ || record_->IsRewardClaimed; }
    int SectionId() const override { return record_ ? record_->SectionId : 0; }
    void SetManager(ISongRaceManager* manager) override { manager_ = manager; }
    void SetFakeRaceConfigs(SongRaceFakeConfigList rivals) override { rivals_ = std::move(rivals); }
    void SetRewardConfigs(SongRaceRewardConfigList rewards) override { rewards_ = std::move(rewards); }
    const SongRaceFakeConfigList& FakeRaceConfigs() const override {
        return record_ && !record_->Rivals.empty() ? record_->Rivals : rivals_;
    }
    const SongRaceRewardConfigList& RewardConfigs() const override {
        return record_ && !record_->Rewards.empty() ? record_->Rewards : rewards_;
    }
    void SetSignalBus(SignalBus& bus) override { signalBus_ = &bus; }

    void CreateNewRaceData(const SongRaceConfig& config) override;
    void LoadFromPreviousData() override;
    void AddStars(int stars) override;
    bool HasReachedGoal() const override { return record_ && record_->AccumulatedStars >= record_->TotalStarsRequired; }
    void RewardSongRace() override;
    void EndSongRace() override;

    engine::TimeSpan GetRemainingTime(engine::DateTime now) override;
    engine::TimeSpan GetRemainingFreeReviveTime() override;
    engine::TimeSpan GetRemainingCoolDownTime(engine::DateTime now) override;

    // What a rank wins now: no face or song that the player has, and coins where no song is left.
    static SongRaceRewardConfig Payable(SongRaceRewardConfig reward);
    static int GetTotalAvatarCount();  // of the set that is on
    static engine::Task<int> CountAvatars();

private:
    void Save() { SongRacePersistentHandler::SaveUserData(*record_); }
    EventSession Calendar();
    void Grant(const SongRaceRewardConfig& reward);
    static void GrantAvatars(int amount);
    static void GrantSongs(int amount);

    std::optional<SongRaceUserData> record_;
    engine::DateTime expiry_;  // of the race; year 1 when none runs
    SongRaceFakeConfigList rivals_;
    SongRaceRewardConfigList rewards_;
    ISongRaceManager* manager_ = nullptr;
    SignalBus* signalBus_ = nullptr;
};

}  // namespace game
