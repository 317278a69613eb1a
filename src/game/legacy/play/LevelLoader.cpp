/*
 * Loads what a song needs before play, first its chart and then its audio.
 * DownLoadAndCacheSongData cancels the load before it and starts Load, which awaits
 * PrepareLevelData and PrepareSoundTrack in turn; the notes go to NoctaviaGameplayData, and the
 * audio is opened in NoctaviaNativeAudio. A step that cannot go on throws LoadFailed, whose text
 * Load passes to OnDownloadSongError. Meanwhile OnLog listens for errors that may come from a full
 * disk.
 */
#include "game/legacy/play/LevelLoader.h"

#include "engine/base/Log.h"
#include "engine/files/Preferences.h"
#include "engine/host/Device.h"
#include "engine/ui/Label.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/assets/downloads/DownloadFileUtil.h"
#include "game/audio/NoctaviaNativeAudio.h"
#include "game/charts/older/MidiNoteGeneratorLegacy.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/player/GlobalService.h"
#include "game/session/loading/CryptoHelper.h"
#include "game/session/loading/SongFile.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/tiles/NoctaviaGameplayData.h"
#include "game/ui/LocalizationData.h"

namespace game {
namespace {

// Keys of the texts that tell the player about a load.
constexpr const char *kOffline = "140", *kChartStep = "141", *kNoChart = "142", *kBadChart = "143";
constexpr const char *kAudioStep = "144", *kNoAudio = "145", *kNoSpace = "loading.noSpace";

// Ends a load, with what to tell the player. The reason is for the journal.
struct LoadFailed : std::runtime_error {
    explicit LoadFailed(const char* text, const std::string& reason = {})
        : std::runtime_error(LocalizationData::Get(text)) {
        // A warning, which OnLog passes over since it reacts to errors.
        if (!reason.empty()) engine::LogWarning(reason);
    }
};

// A song must be chosen before a load starts, as the pointer is dereferenced without a check.
const ConfigSongDataItem& Song() { return *GlobalService::Instance().CurrentSongPlay(); }

void LogFirstPlay(const char* event) {
    if (GlobalService::IsNewUser()) AnalyticsHelper::LogNormalAnalytic(event, "from", "onboarding");
}

NoteList ReadChart(const SongFile& file, std::string bytes) {
    // The file's name alone decides whether the bytes are decrypted.
    if (file.name.find("encrypted") != file.name.npos) try {
            bytes = CryptoHelper::DeCryptMidiFile(bytes);
        } catch (const std::exception& error) {
            // Thrown on as LoadFailed, so that PrepareLevelData forgets the file and the player
            // reads the text for a bad chart.
            throw LoadFailed(kBadChart, std::string("error while decrypt midi file, ") + error.what());
        }
    NoteList notes;
    std::string reason;
    // The callbacks fill the locals above, which are read right after the call, so the generator
    // has to call them before it returns.
    MidiNoteGeneratorLegacy().GenerateNotes({reinterpret_cast<const std::uint8_t*>(bytes.data()), bytes.size()}, Song(),
                                            Song().difficult,
                                            {.OnComplete = [&](const NoteList& chart) { notes = chart; },
                                             .OnError = [&](const std::string& message) { reason = message; }});
    // A chart without notes counts as bad even when no error was reported.
    if (notes.empty()) throw LoadFailed(kBadChart, reason);
    const GameConfigModel& game = ConfigManager::Instance().GameConfigs();
    const float latency = engine::ThePreferences().Float(game.KEY_AUDIO_LATENCY, game.DEFAULT_AUDIO_LATENCY);
    // With a latency of 0.1, a note at 2.0 moves to 2.1. The shift is stored in the notes, so a
    // latency changed later counts from the next load on.
    for (const NotePtr& note : notes) note->timeAppear += latency;
    return notes;
}

}  // namespace

void LevelLoader::OnEnabled() { engine::LogEvent() += {this, &LevelLoader::OnLog}; }
void LevelLoader::OnDisabled() {
    engine::LogEvent() -= {this, &LevelLoader::OnLog};
    load_.Cancel();
}

// An error may come from a full disk, which nobody else would tell the player.
void LevelLoader::OnLog(const engine::LogLine& line) {
    // The level is tested first, so lesser lines do not use up the single reaction. The flag is
    // set before the popup opens, and an error logged while it opens does not lead back here.
    if (line.level != engine::LogLevel::Error || std::exchange(isExceptionHandled_, true)) return;
    if (engine::TheDevice().freeStorage < 1) AskForSpace();
}
void LevelLoader::AskForSpace() {
    // OnLog and PrepareSoundTrack may both get here during one load, and the flag lets one popup
    // through.
    if (!std::exchange(isSpaceAsked_, true)) SceneManager::OpenPopup(Scenes::OverloadHardDisk);
}

void LevelLoader::DownLoadAndCacheSongData() {
    load_.Cancel();
    // The cancelled source stays cancelled, so the new load needs its own.
    load_ = engine::CancelSource();
    songpased_ = isSpaceAsked_ = false;
    NoctaviaGameplayData::Instance().difficult = Song().difficult;
    Load(load_.Token());
}

engine::Task<> LevelLoader::Load(engine::CancelToken token) {
    try {
        co_await PrepareLevelData(token);
        co_await PrepareSoundTrack(token);
    } catch (const engine::Cancelled&) { throw; } catch (const std::exception& failure) {
        // Cancelled is rethrown before this handler, so a load that was replaced or switched off
        // shows no error.
        OnDownloadSongError(failure.what());
        co_return;
    }
    songpased_ = true;
    LogFirstPlay("FN Tutorial Loaded MP3");
    OnSongParsed(true);
}

void LevelLoader::BeginStep(const char* text) {
    // Each step starts again from 0, so the progress runs twice in a load that downloads both
    // files.
    OnDownloadSongProgress(0);
    lblMessage->text = LocalizationData::Get(text);
}

engine::Task<> LevelLoader::PrepareLevelData(engine::CancelToken token) {
    BeginStep(kChartStep);
    if (GlobalService::IsNewUser()) AnalyticsHelper::LogNormalAnalytic("load MP3");
    LogFirstPlay("FN Tutorial In Gameplay");
    LogFirstPlay("FN Tutorial Decypt Data");
    // Runs twice at most: a second round follows when a local chart turned out bad and was
    // forgotten.
    for (bool isAgain = false;; isAgain = true) {
        const SongFile file = SongFile::ChartOf(Song());
        if (!file.IsInReach()) throw LoadFailed(kOffline);
        const auto answer = co_await DownloadFileUtil::OnDownloadFile2(
            {.url = file.url,
             .secondTimeout = 5,
             .maxRetry = 2,
             .onProgress = [this](float progress) { OnDownloadSongProgress(progress); }},
            token);
        if (!answer) throw LoadFailed(kNoChart);
        try {
            NoctaviaGameplayData::Instance().notesData = ReadChart(file, answer->Text());
            // Kept after ReadChart has accepted it, so a bad download is not stored.
            file.Keep(*answer);
            break;
        } catch (const LoadFailed&) {
            file.Forget();
            // A chart that came fresh from the download, or a second failure, ends the load.
            if (!file.isLocal || isAgain) throw;
        }
    }
    LogFirstPlay("FN Tutorial Loaded Midi");
}

engine::Task<> LevelLoader::PrepareSoundTrack(engine::CancelToken token) {
    BeginStep(kAudioStep);
    NoctaviaNativeAudio& player = NoctaviaNativeAudio::Instance();
    for (bool isAgain = false;; isAgain = true) {
        const SongFile file = SongFile::AudioOf(Song());
        if (!file.IsInReach()) throw LoadFailed(kOffline);
        if (!file.isLocal) {
            const auto answer = co_await DownloadFileUtil::OnDownloadFile2(
                {.url = file.url,
                 .maxRetry = 3,
                 .onProgress = [this](float progress) { OnDownloadSongProgress(progress); }},
                token);
            if (!answer) throw LoadFailed(kNoAudio);
            // Checked before Keep, so that a file without room is never written.
            if (!DownloadFileUtil::HasRoomFor(*answer)) {
                AskForSpace();
                throw LoadFailed(kNoSpace);
            }
            file.Keep(*answer);
            player.CloseAudio();  // it may still have the earlier file of that name open
        }
        // Opening is the test of the audio file. One that fails is forgotten, and a local one gets
        // a second round, as with the chart.
        if (player.OpenAudio(file.Path())) co_return;
        file.Forget();
        if (!file.isLocal || isAgain) throw LoadFailed(kNoAudio);
    }
}

}  // namespace game
