#include "game/songlists/suggestions/PlayerSegment.h"

#include "engine/base/text/Format.h"
#include "engine/base/types/Type.h"
#include "engine/files/Preferences.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/MyFireBaseAnalytic.h"
#include "game/config/ConfigManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/SongFeatures.h"
#include "game/gameplay/judging/NoteHitPrecisionLogic.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/PlayerDataService.h"
#include "game/session/losing/GamePlayLoseLogic.h"
#include "game/session/losing/OnLoseProcessContext.h"
#include "game/songlists/suggestions/TutorialSegmentEvents.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {

using namespace engine;

namespace {

constexpr std::string_view kPreference = "tutorial_player_segment";
constexpr const char* kEvent = "user_segment_after_tutorial";

const auto& Flag() { return Singleton::FeatureConfig().SegmentAfterTutorial; }
bool InTutorial() { return !PlayerDataService::Instance().IsTutorialDone(); }
std::string NameOfSegment(PlayerSegmentLevel segment) {
    return TypeOf<PlayerSegmentLevel>().Name(static_cast<int>(segment));
}

}  // namespace

bool SegmentAfterTutorialInstaller::CanInstall() const { return Flag().IsEnabled(); }

void SegmentAfterTutorialInstaller::Install(ContainerBuilder& builder) {
    GameFeatureInstaller::Install(builder);
    builder.RegisterEntryPoint<TutorialSegmentService>();
    builder.RegisterEntryPoint<SegmentSongListApplier>();
}

PlayerSegmentLevel SegmentCriteria::Evaluate(const PerformanceData& data) {
    const SegmentAfterTutorial& config = Flag().Config();
    const bool isHardcore = data.FailCount >= 0 && data.FailCount < config.FailTimeTrigger &&
                            data.MissingPercent >= 0 && data.MissingPercent < config.MissingPercentTrigger;
    return isHardcore ? PlayerSegmentLevel::Hardcore : PlayerSegmentLevel::Casual;
}

// Versions that do not stand in the list themselves are chosen on the song's card.
SongPtr MultiDiffSegmentSelector::SelectSong(const SongPtr& baseSong, PlayerSegmentLevel segment) {
    SongPtr pick = baseSong;
    for (const std::string& id : baseSong->SubSongIDs()) {
        const SongPtr version = ConfigManager::Instance().configSongData()->GetSongDataItemById(id);
        if (!version) continue;
        const bool suitsBetter = segment == PlayerSegmentLevel::Hardcore
                                     ? version->songDifficulty > pick->songDifficulty
                                     : version->songDifficulty < pick->songDifficulty;
        if (suitsBetter) pick = version;
    }
    return pick;
}

void SegmentNextSongAnalytic::InitAnalytic() { MyFireBaseAnalytic::Instance().Whitelist.insert(kEvent); }

void SegmentNextSongAnalytic::LogUserSegmentAfterTutorial(PlayerSegmentLevel segment) {
    LogV2::Log("[SegmentNextSongAnalytic] LogUserSegmentAfterTutorial: Segment=" + NameOfSegment(segment));
    AnalyticsHelper::LogNormalAnalytic(kEvent, "segment", NameOfSegment(segment));
}

// ---------------------------------------------------------------- measuring

void TutorialSegmentService::Start() {
    SegmentNextSongAnalytic::InitAnalytic();
    if (CanApplySegment())
        return LogV2::Log("[TutorialSegmentService] StartAsync: Player segment already set to " +
                          NameOfSegment(GetPlayerSegment()));
    using Me = TutorialSegmentService;
    Listen(GamePlayLoseLogic::OnGameLose(), {this, &Me::OnGameLose});
    Listen(NoteHitPrecisionLogic::OnHitPrecisionDetermined(), {this, &Me::OnNoteHitPrecisionDetermined});
    Listen(NoteHitPrecisionLogic::OnTileMissed(), {this, &Me::OnNoteMissed});
    Listen(TutorialSegmentEvents::OnTutorialSongCompleted(), {this, &Me::FinalizeSegment});
}

void TutorialSegmentService::Dispose() { StopListening(); }

void TutorialSegmentService::OnGameLose(const OnLoseContext&) { fails_ += InTutorial(); }
void TutorialSegmentService::OnNoteHitPrecisionDetermined(int, HitPrecision) { total_ += InTutorial(); }

void TutorialSegmentService::OnNoteMissed() {
    missed_ += InTutorial();
    total_ += InTutorial();
}

void TutorialSegmentService::FinalizeSegment() {
    const float percent = total_ > 0 ? static_cast<float>(missed_) / static_cast<float>(total_) * 100 : 0;
    const PlayerSegmentLevel segment = SegmentCriteria::Evaluate({fails_, percent});
    LogV2::Log(Format("[TutorialSegmentService] FinalizeSegment: FailCount={0}, MissingPercent={1:0.0}%, Segment={2}",
                      fails_, percent, NameOfSegment(segment)));
    SegmentNextSongAnalytic::LogUserSegmentAfterTutorial(segment);
    ThePreferences().SetInt(kPreference, static_cast<int>(segment));
    ThePreferences().Save();
    OnSegmentFinalized();
}

PlayerSegmentLevel TutorialSegmentService::GetPlayerSegment() {
    return static_cast<PlayerSegmentLevel>(ThePreferences().Int(kPreference));
}
bool TutorialSegmentService::CanApplySegment() {
    return Flag().IsEnabled() && ThePreferences().Int(kPreference, -1) != -1;
}

// ---------------------------------------------------------------- rewriting the list

void SegmentSongListApplier::Start() {
    ConfigManager::Instance().OnAfterMainSongDataProcessed = &ApplySegmentToSongList;
    Listen(segments_.OnSegmentFinalized, {this, &SegmentSongListApplier::OnSegmentFinalized});
    // The songs may have been loaded before the player's kind was known.
    if (TutorialSegmentService::CanApplySegment()) OnSegmentFinalized();
}

void SegmentSongListApplier::Dispose() {
    if (ConfigManager* config = ConfigManager::GetInstance(false)) config->OnAfterMainSongDataProcessed = nullptr;
    StopListening();
}

void SegmentSongListApplier::OnSegmentFinalized() {
    const auto table = ConfigManager::Instance().configSongData();
    if (!table) return;
    ApplySegmentToSongList(*table);
    MessageBus::Announce({MessageBusType::SongListChanged, {}});
}

// Where another version of a song suits the player better, that one takes the song's place, and leaves its own. A song
// that suits best itself stays, and its other versions go. Versions may list each other: one of them always stays,
// since a place that was taken over is kept, and a song that has gone takes no others with it.
void SegmentSongListApplier::ApplySegmentToSongList(ConfigSongData& table) {
    if (!TutorialSegmentService::CanApplySegment()) return;
    const PlayerSegmentLevel segment = TutorialSegmentService::GetPlayerSegment();
    LogV2::Log("[SegmentSongListApplier] ApplySegmentToSongList - Start: Apply segment " + NameOfSegment(segment));
    std::set<std::string> removed, placed;
    std::vector<std::pair<SongPtr, bool>> places;  // true for a place that shows another version than before
    for (const SongPtr& song : table.records) {
        const SongPtr selected = MultiDiffSegmentSelector::SelectSong(song, segment);
        if (selected != song) {
            removed.insert(selected->IdToString());
            if (placed.insert(selected->IdToString()).second) places.emplace_back(selected, true);
        } else {
            if (!removed.contains(song->IdToString()))
                removed.insert(song->SubSongIDs().begin(), song->SubSongIDs().end());
            places.emplace_back(song, false);
        }
    }
    table.records.clear();
    for (const auto& [song, replaces] : places) {
        if (replaces || !removed.contains(song->IdToString())) table.records.push_back(song);
    }
}

}  // namespace game
