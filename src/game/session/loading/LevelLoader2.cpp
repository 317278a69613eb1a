#include "game/session/loading/LevelLoader2.h"

#include <fmt/format.h>

#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "engine/host/Device.h"
#include "engine/scene/reading/Needs.h"
#include "engine/sound/Clip.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/assets/downloads/DownloadFileUtil.h"
#include "game/assets/files/FileUtilities.h"
#include "game/audio/NoctaviaNativeAudio.h"
#include "game/charts/MidiNoteGenerator.h"
#include "game/charts/generated/GeneratedChart.h"
#include "game/charts/imported/AudioNoteGenerator.h"
#include "game/config/ConfigManager.h"
#include "game/config/DeveloperSwitches.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/content/CacheSongService.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/gameplay/engine/ScrollSpeed.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/session/loading/CryptoHelper.h"
#include "game/session/loading/LoadingEvents.h"
#include "game/session/loading/SongFile.h"
#include "game/session/tutorials/MusicTut.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/tiles/NoctaviaGameplayData.h"
#include "game/ui/LocalizationData.h"

namespace game {
namespace {

constexpr float TilePerBPM = 15.75f;  // lead-in distance for each beat a minute
constexpr float kWaitTime = 35;       // seconds without a step done

// Keys of what the player is told.
constexpr const char *kOffline = "140", *kChartStep = "141", *kNoChart = "142", *kBadChart = "143";
constexpr const char *kAudioStep = "144", *kNoAudio = "145", *kNoMelody = "788";
constexpr const char *kNoSpace = "loading.noSpace", *kTakesLong = "loading.slow";

// Ends a load, with what to tell the player. LoadingEvents has reported the reason before.
struct LoadFailed : std::runtime_error {
    explicit LoadFailed(const char* text) : std::runtime_error(LocalizationData::Get(text)) {}
};

std::span<const std::uint8_t> BytesOf(std::string_view text) {
    return {reinterpret_cast<const std::uint8_t*>(text.data()), text.size()};
}

// Only a file's own name says what it is: the folders on the way to it may be called anything.
bool NameHas(const SongFile& file, std::string_view part) {
    return file.url.find(part, file.url.rfind('/') + 1) != std::string::npos;
}

SongFile AsDevelopersWant(SongFile file) {
    const bool isTestList = PlayerDataService::IsUseTestSongList();
    if (isTestList) file.url = file.address;
    if (isTestList || !TheDeveloperSwitches().bCachedSongs) file.isLocal = false;
    return file;
}

float SpeedOfDistance(float distance) {
    constexpr float kTileHeight = 4.8f;
    ScrollSpeed speed;
    speed.SetBeginSpeed({}, distance, kTileHeight);
    return speed.Base();
}

bool ChooseNativePlayer() {
    const GameConfigFirebase& remote = ConfigManager::Instance().GameConfigsFrb();
    const bool inPhases =
        remote.TutorialFlow && remote.TutorialFlow->phases && !PlayerDataService::Instance().IsTutorialDone();
    const bool usual = remote.UseSuperpowered() && AbtestController::Instance().GetOptionAb("AB_USE_MIXER2") < 0;
    const int forced = engine::ThePreferences().Int("gm_use_superpowered", -1);
    return forced == -1 ? usual && !inPhases : forced != 0;
}

}  // namespace

void LevelLoader2::OnEnabled() { engine::LogEvent() += {this, &LevelLoader2::OnLog}; }
void LevelLoader2::OnDisabled() {
    engine::LogEvent() -= {this, &LevelLoader2::OnLog};
    load_.Cancel();
}
void LevelLoader2::OnDestroyed() { DropClip(); }

void LevelLoader2::DropClip() {
    if (clip_) clip_->Destroy();
}

// Errors are often no more than the last word of a full disk.
void LevelLoader2::OnLog(const engine::LogLine& line) {
    const bool isFull = line.level == engine::LogLevel::Error && engine::TheDevice().freeStorage < 1;
    if (isFull && !askedForSpace_) ShowPopUpOutOfStorage();
}

void LevelLoader2::ShowPopUpOutOfStorage() {
    askedForSpace_ = true;
    SceneManager::OpenPopup(Scenes::OverloadHardDisk);
}

void LevelLoader2::UpdateStatus(bool isProcessing, const std::string& textInfo) {
    OnUpdateStatus(isProcessing, textInfo);
    if (!isProcessing) OnDownloadSongError(textInfo);
}

bool LevelLoader2::IsCurrentMidiCached() const { return song_ && FileUtilities::IsFileExist(song_->GetNoteDataName()); }
bool LevelLoader2::IsCurrentAudioExistInLocal() const {
    return song_ && FileUtilities::IsFileExist(song_->GetAudioFileName());
}

// --- a load

void LevelLoader2::DownLoadAndCacheSongData(const SongPtr& songData, int cacheManualRetryCount) {
    load_.Cancel();
    load_ = engine::CancelSource();
    LogV2::Log("load_song_data", fmt::format("{}, try {}", songData->songName, cacheManualRetryCount + 1));
    GlobalService::Instance().bCanShowPopupAfterPlaySong = true;
    AnalyticsHelper::ResetGameSessionLoadingEvent();
    Owner().SetActive(true);
    DropClip();
    song_ = songData;
    events_ = std::make_shared<LoadingEvents>(*song_);
    NoctaviaGameplayData::Instance().difficult = song_->difficult;
    // What another song's chart has left behind: not every kind of chart has moods and lessons of its own.
    static_cast<ChartSession&>(GlobalService::Instance()) = ChartSession();
    useSuperpowered_ = ChooseNativePlayer();
    WaitForTimeOut(load_.Token());
    Load(load_.Token());
}

engine::Task<> LevelLoader2::Load(engine::CancelToken token) {
    try {
        if (song_->Types_S() == SongTypes::AUTO_GENERATED) {
            co_await PrepareAutoGeneratedLevel(token);
        } else {
            co_await PrepareLevelData(token);
            co_await engine::TimeForMore();
            co_await PrepareSoundTrack(token);
        }
        co_await engine::TimeForMore();
    } catch (const engine::Cancelled&) { throw; } catch (const std::exception& failure) {
        load_.Cancel();
        UpdateStatus(false, failure.what());
        co_return;
    }
    load_.Cancel();  // nobody need watch it any more
    events_->Finished();
    CacheSongService::Instance().SaveData();
    OnSongParsed(notesData_, song_, clip_);
}

// Tells the player to be patient. What is under way goes on.
engine::Task<> LevelLoader2::WaitForTimeOut(engine::CancelToken) {
    for (timer_ = 0; timer_ <= kWaitTime; timer_ += engine::TheClock().delta) co_await engine::EndOfFrame();
    UpdateStatus(false, LocalizationData::Get(kTakesLong));
}

void LevelLoader2::BeginStep(const char* text) {
    OnDownloadSongProgress(0);
    UpdateStatus(true, LocalizationData::Get(text));
}

// Null when it does not come.
engine::Task<engine::WebRequestRef> LevelLoader2::Fetch(Download download, engine::CancelToken token) {
    download.onProgress = [this](float progress) { OnDownloadSongProgress(progress); };
    const auto answer = co_await DownloadFileUtil::OnDownloadFile2(std::move(download), token);
    if (answer) {
        timer_ = 0;
        OnDownloadSongProgress(1);
    }
    co_return answer;
}

// --- the chart

engine::Task<> LevelLoader2::PrepareLevelData(engine::CancelToken token) {
    BeginStep(kChartStep);
    const SongFile file = AsDevelopersWant(SongFile::ChartOf(*song_));
    const bool isBlueprint = NameHas(file, "tovbp4") && AbtestController::Instance().GetOptionAb("AB_CHARTWRIGHT") >= 0;
    events_->isLocal = file.isLocal;
    events_->isBlueprint = isBlueprint;
    events_->ChartAsked();
    if (!file.IsInReach()) {
        events_->ChartOutOfReach();
        throw LoadFailed(kOffline);
    }
    const auto answer = co_await Fetch({.url = file.url, .secondTimeout = 5, .maxRetry = 2}, token);
    if (!answer) {
        events_->ChartFailed();
        throw LoadFailed(kNoChart);
    }
    events_->ChartCame();
    co_await engine::TimeForMore();
    try {
        PrepareNoteData(answer->Text(), NameHas(file, "encrypted") || NameHas(file, ".bin"), isBlueprint);
    } catch (const std::exception&) {
        file.Forget();
        throw;
    }
    file.Keep(*answer);
    if (!isBlueprint) TellParsed();
}

void LevelLoader2::PrepareNoteData(std::string bytes, bool isCrypto, bool isBlueprint) {
    events_->ParseStarted();
    try {
        if (isCrypto) bytes = CryptoHelper::DeCryptMidiFile(bytes);
    } catch (const std::exception& error) {
        events_->NotParsed("", std::string("Decrypt: ") + error.what());
        throw LoadFailed(kBadChart);
    }
    notesData_ = isBlueprint ? ReadBlueprint(bytes) : ReadMidiChart(bytes);
    const GameConfigModel& game = ConfigManager::Instance().GameConfigs();
    const float latency = engine::ThePreferences().Float(game.KEY_AUDIO_LATENCY, game.DEFAULT_AUDIO_LATENCY);
    for (const NotePtr& note : notesData_) note->timeAppear += latency;
}

NoteList LevelLoader2::ReadMidiChart(std::string_view bytes) {
    const double begin = engine::TheClock().Real();
    GlobalService& session = GlobalService::Instance();
    MidiNoteGenerator generator(midi::ChartRules::Current(), session);
    MidiNoteParserResult chart;
    generator.GenerateNotes(
        BytesOf(bytes), song_.get(),
        {.OnProgress = [this](float progress, const NoteList&) { OnDownloadSongProgress(progress); },
         .OnComplete = [&](const MidiNoteParserResult& result) { chart = result; },
         .OnError = [&](const MidiNoteParserError& error) {  // another parser may still succeed
             events_->NotParsed(error.ParserName, error.Reason);
         }});
    if (chart.NotesList.empty()) throw LoadFailed(kBadChart);
    CheckTutorials(chart.NotesList);
    song_->speedByTempo = chart.SpeedTempo.value_or(std::vector<TimedSpeed>());
    for (auto& [time, speed] : song_->speedByTempo) {
        // The oldest charts tell beats a minute, at time -1. The song keeps its own distance: they are read by it.
        if (time < 0) speed = SpeedOfDistance(speed * TilePerBPM);
    }
    events_->Parsed(chart.ParserName, engine::TheClock().Real() - begin);
    session.CalcSpeedAnimBG(static_cast<int>(generator.BPM));
    session.checkOverlappedNotes = true;
    return std::move(chart.NotesList);
}

NoteList LevelLoader2::ReadBlueprint(std::string_view bytes) {
    NoteList chart;
    std::string reason = "no notes";
    GenerateChartwright(BytesOf(bytes), GlobalService::Instance(),
                        {.OnProgress = [this](float progress, const NoteList&) { OnDownloadSongProgress(progress); },
                         .OnComplete =
                             [&](const NoteList& notes, float speed) {
                                 chart = notes;
                                 song_->beginDistanceBySecond = static_cast<float>(song_->songBPM) * TilePerBPM;
                                 if (speed > 0) song_->speedByChartwright = speed;
                             },
                         .OnError = [&](const std::string& message) { reason = message; }});
    if (chart.empty()) {
        events_->NotParsed("", reason);
        throw LoadFailed(kBadChart);
    }
    events_->BlueprintBuilt();
    return chart;
}

void LevelLoader2::TellParsed() {
    OnMidiParsed();
    if (!signalBus_) return;
    MidiParsedSignal parsed{notesData_, {}};
    for (const NotePtr& note : notesData_) parsed.NoteTypes.insert(note->type);
    signalBus_->Fire(parsed);
}

// --- the sound

engine::Task<> LevelLoader2::PrepareSoundTrack(engine::CancelToken token) {
    events_->AudioAsked();
    BeginStep(kAudioStep);
    const SongFile file = AsDevelopersWant(SongFile::AudioOf(*song_));
    events_->isLocal = file.isLocal;
    if (!file.IsInReach()) {
        events_->AudioOutOfReach();
        throw LoadFailed(kOffline);
    }
    if (!co_await LoadSoundTrack(file, token)) {
        events_->AudioFailed();
        throw LoadFailed(kNoAudio);
    }
    events_->AudioCame();
}

// False when it does not come, or is no sound.
engine::Task<bool> LevelLoader2::LoadSoundTrack(SongFile file, engine::CancelToken token) {
    if (file.isLocal && useSuperpowered_) co_return co_await OpenInNativePlayer(file);
    const auto onError = [this](int, const std::string& error) { events_->AudioTryFailed(error); };
    const auto answer =
        co_await Fetch({.url = file.url, .secondTimeout = 10, .maxRetry = 3, .onDownloadError = onError}, token);
    if (!answer) co_return false;
    if (!file.isLocal) CheckStorage(*answer);
    if (!useSuperpowered_) {
        co_await answer->OpenClip();
        clip_ = file.TakeClip(*answer);
        co_return static_cast<bool>(clip_);
    }
    file.Keep(*answer);
    co_return co_await OpenInNativePlayer(file);
}

void LevelLoader2::CheckStorage(const engine::WebRequest& answer) {
    const auto megabytes = static_cast<std::int64_t>(answer.Bytes().size() >> 20);
    if (!ConfigManager::Instance().GameConfigs().IS_CHECK_HARDDISK || engine::TheDevice().freeStorage > megabytes) {
        return;
    }
    ShowPopUpOutOfStorage();
    events_->AudioDoesNotFit();
    throw LoadFailed(kNoSpace);
}

engine::Task<bool> LevelLoader2::OpenInNativePlayer(SongFile file) {
    NoctaviaNativeAudio& player = NoctaviaNativeAudio::Instance();
    if (!file.isLocal) player.CloseAudio();  // what it has under that name is older
    const bool isOpen = co_await player.OpenAudioSoon(file.Path());
    if (!isOpen) file.Forget();
    co_return isOpen;
}

// --- the player's own songs

engine::Task<> LevelLoader2::PrepareAutoGeneratedLevel(engine::CancelToken token) {
    BeginStep(kAudioStep);
    const SongFile file{.name = song_->GetAudioFileName(),
                        .address = song_->urlAudioFile,
                        .url = song_->urlAudioFile,
                        .isLocal = IsCurrentAudioExistInLocal()};
    if (!file.isLocal) {
        const auto answer = co_await DownloadFileUtil::OnDownloadFile2({.url = file.url}, token);
        if (!answer) throw LoadFailed(kNoAudio);
        CheckStorage(*answer);
        file.Keep(*answer);
    }
    // Notes made when the song was brought along are known by its first name; the copy serves once that file is gone.
    const bool isStillThere = FileUtilities::IsFileExist(engine::Replace(file.address, "file://", ""), true);
    AudioNoteGenerator::Chart chart;
    try {
        chart = co_await AudioNoteGenerator::GetNoteData(isStillThere ? file.address : file.Path());
    } catch (const engine::Cancelled&) { throw; } catch (const std::exception& error) {
        engine::LogWarning(error.what());
        file.Forget();
        throw LoadFailed(kNoMelody);
    }
    if (chart.bpm != 0) song_->beginDistanceBySecond = static_cast<float>(chart.bpm) * TilePerBPM;
    notesData_ = chart.notes;
    clip_ = chart.clip;
    OnDownloadSongProgress(1);
    if (!useSuperpowered_) co_return;
    DropClip();  // only its notes were wanted
    if (!co_await OpenInNativePlayer(file)) throw LoadFailed(kNoAudio);
}

// --- what is new to the player

void CheckTutorials(const NoteList& notes) {
    using enum NoteDataType;
    using enum MusicTut;
    struct Lesson {
        std::vector<NoteDataType> kinds;
        MusicTut tutorial;
        bool isCurrent;  // becomes the one to show
    };
    static const Lesson lessons[] = {
        {{Single_Flick, Dual_Single_Flick}, FlickTile_Tutorial, false},
        {{Wavy}, WavyTile_Tutorial, false},
        {{Slide}, SlideTile_Tutorial, true},
        {{Trace_Tile}, TraceNote_Tutorial, false},
        {{Spam}, SpamTile_Tutorial, false},
        {{Big_Tile}, BigTile_Tutorial, true},
    };
    GlobalService& session = GlobalService::Instance();
    session.music_tut = 0;
    session.music_tut_list = {};
    for (const Lesson& lesson : lessons) {
        const bool isInSong = std::ranges::any_of(notes, [&](const NotePtr& note) {
            return std::ranges::find(lesson.kinds, note->type) != lesson.kinds.end();
        });
        const int tutorial = static_cast<int>(lesson.tutorial);
        if (!isInSong || engine::ThePreferences().Bool("music_tut_" + std::to_string(tutorial))) continue;
        session.music_tut_list.push(tutorial);
        if (lesson.isCurrent) session.music_tut = tutorial;
    }
}

}  // namespace game
