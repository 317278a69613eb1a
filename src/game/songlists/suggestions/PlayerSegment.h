#pragma once
#include "engine/base/events/Event.h"
#include "game/gameplay/judging/HitPrecision.h"
#include "game/kit/composition/GameFeatureInstaller.h"
#include "game/kit/container/ContainerBuilder.h"
#include "game/kit/signals/Listening.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

class ConfigSongData;
struct OnLoseContext;

enum class PlayerSegmentLevel : int { Casual = 0, Hardcore = 1 };
DESCRIBED_ENUM(PlayerSegmentLevel, Casual, Hardcore)

// How the player did in the tutorial song.
struct PerformanceData {
    int FailCount = 0;
    float MissingPercent = 0;
};

// A player counts as hardcore who stays below both limits of the feature's configuration.
struct SegmentCriteria {
    static PlayerSegmentLevel Evaluate(const PerformanceData& data);
};

// The hardest version of a song for a hardcore player, the easiest for a casual one.
struct MultiDiffSegmentSelector {
    static SongPtr SelectSong(const SongPtr& baseSong, PlayerSegmentLevel segment);
};

struct SegmentNextSongAnalytic {
    static void InitAnalytic();
    static void LogUserSegmentAfterTutorial(PlayerSegmentLevel segment);
};

// Watches a new player's tutorial song, and stores once what kind of player that is.
class TutorialSegmentService : public IStartable, protected Listening {
public:
    void Start() override;
    void Dispose();

    static PlayerSegmentLevel GetPlayerSegment();
    static bool CanApplySegment();
    void RecordData(const PerformanceData&) { ++fails_; }
    void FinalizeSegment();

    engine::Event<> OnSegmentFinalized;

private:
    void OnGameLose(const OnLoseContext&);
    void OnNoteHitPrecisionDetermined(int, HitPrecision);
    void OnNoteMissed();

    int fails_ = 0, missed_ = 0, total_ = 0;
};

// Rewrites the main song list so that each song stands there in the version that suits the player.
class SegmentSongListApplier : public IStartable, protected Listening {
public:
    explicit SegmentSongListApplier(TutorialSegmentService& segments) : segments_(segments) {}
    void Start() override;
    void Dispose();

    static void ApplySegmentToSongList(ConfigSongData& table);

private:
    void OnSegmentFinalized();
    TutorialSegmentService& segments_;
};

class SegmentAfterTutorialInstaller : public GameFeatureInstaller {
public:
    bool CanInstall() const override;
    void Install(ContainerBuilder& builder) override;
    DESCRIBED(SegmentAfterTutorialInstaller)
};

}  // namespace game
