#include "game/session/loading/LevelLoader2.h"

#include "engine/base/Log.h"
#include "engine/files/FileWriter.h"
#include "engine/files/Preferences.h"
#include "engine/host/Device.h"
#include "engine/sound/Clip.h"
#include "engine/time/Clock.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/assets/downloads/DownloadFileUtil.h"
#include "game/assets/files/FileUtilities.h"
#include "game/charts/MidiNoteGenerator.h"
#include "game/charts/generated/GeneratedChart.h"
#include "game/charts/imported/AudioNoteGenerator.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/devtools/switches/DeveloperSwitches.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/gameplay/tiles/TileKinds.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/session/audio/NoctaviaNativeAudio.h"
#include "game/session/loading/CryptoHelper.h"
#include "game/session/loading/LoadingEvents.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/tiles/NoctaviaGameplayData.h"
#include "game/ui/LocalizationData.h"

namespace game {
namespace {

constexpr float TilePerBPM = 15.75f;  // lead-in distance for each beat a minute
constexpr float kPatience = 35;       // seconds without a step done
constexpr const char* kTakesLong =
    "This take longer than expected. You should check your internet connectivity, if loading number is running, it "
    "might still downloading, please be patient!";
constexpr const char* KEY_AUDIO_LATENCY = "Audio_Latencyv3.90";
constexpr std::int64_t kMegabyte = 1 << 20;

float Latency() { return engine::ThePreferences().Float(KEY_AUDIO_LATENCY); }

std::string_view FileOf(std::string_view url) { return url.substr(url.rfind('/') + 1); }
std::string PathOf(const std::string& url) { return url.substr(std::string_view("file://").size()); }
std::string TextOf(std::span<const std::uint8_t> bytes) {
    return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}
std::span<const std::uint8_t> BytesOf(std::string_view text) {
    return {reinterpret_cast<const std::uint8_t*>(text.data()), text.size()};
}

bool IsConnected() { return engine::TheDevice().network != engine::Network::None; }

// Where a file of the song is to be had, by what developers have set, too.
struct Source {
    std::string url;
    bool isLocal = false;
};
Source Find(const std::string& cacheName, float version, const std::string& url) {
    Source source{url};
    source.isLocal = GlobalService::CheckCachedData(cacheName, static_cast<int>(version), source.url);
    if (PlayerDataService::IsUseTestSongList()) return {url};
    if (!TheDeveloperSwitches().bCachedSongs) source.isLocal = false;
    return source;
}

// Which way the song sounds; whoever prepares it and whoever plays it must agree.
bool UseSuperpowered() {
    const GameConfigFirebase& remote = ConfigManager::Instance().GameConfigsFrb();
    const bool inPhases =
        remote.TutorialFlow && remote.TutorialFlow->phases && !PlayerDataService::Instance().IsTutorialDone();
    const bool usual = remote.UseSuperpowered() && AbtestController::Instance().GetOptionAb("AB_USE_MIXER2") < 0;
    const int forced = engine::ThePreferences().Int("gm_use_superpowered", -1);
    return forced == -1 ? usual && !inPhases : forced != 0;
}

[[noreturn]] void ThrowOutOfSpace() {
    SceneManager::OpenPopup(Scenes::OverloadHardDisk);
    throw std::runtime_error(LocalizationData::Get("792"));
}

}  // namespace

void LevelLoader2::OnEnabled() { engine::LogEvent() += {this, &LevelLoader2::OnLog}; }
void LevelLoader2::OnDisabled() {
    engine::LogEvent() -= {this, &LevelLoader2::OnLog};
    load_.Cancel();
}
void LevelLoader2::OnDestroyed() {
    if (clip_) clip_->Destroy();
}

// Errors are often no more than the last word of a full disk.
void LevelLoader2::OnLog(const engine::LogLine& line) {
    if (line.level != engine::LogLevel::Error || std::exchange(askedForSpace_, true)) return;
    if (engine::TheDevice().freeStorage < 1) SceneManager::OpenPopup(Scenes::OverloadHardDisk);
}

void LevelLoader2::UpdateStatus(bool isProcessing, const std::string& textInfo) {
    OnUpdateStatus(isProcessing, textInfo);
    if (!isProcessing) OnDownloadSongError(textInfo);
}

void LevelLoader2::DownLoadAndCacheSongData(const SongPtr& song) {
    load_.Cancel();
    load_ = engine::CancelSource();
    AnalyticsHelper::ResetGameSessionLoadingEvent();
    Owner().SetActive(true);
    events_ = std::make_shared<LoadingEvents>(*song);
    NoctaviaGameplayData::Instance().difficult = song->difficult;
    useSuperpowered_ = UseSuperpowered();
    timer_ = 0;
    WaitForTimeOut(load_.Token());
    Load(song, load_.Token());
}

engine::Task<> LevelLoader2::Load(SongPtr song, engine::CancelToken token) {
    try {
        if (song->Types_S() == SongTypes::AUTO_GENERATED) {
            co_await PrepareAutoGeneratedLevel(song, token);
        } else {
            co_await PrepareLevelData(song, token);
            co_await PrepareSoundTrack(song, token);
        }
    } catch (const engine::Cancelled&) { throw; } catch (const std::exception& failure) {
        load_.Cancel();
        UpdateStatus(false, failure.what());
        co_return;
    }
    load_.Cancel();  // nobody need watch it any more
    LoadingEvents::OfNewUser("FN Tutorial Loaded MP3");
    OnSongParsed(notesData_, song, clip_);
}

// Tells the player to be patient. What is under way goes on.
engine::Task<> LevelLoader2::WaitForTimeOut(engine::CancelToken token) {
    while (timer_ <= kPatience) {
        co_await engine::EndOfFrame();
        timer_ += engine::TheClock().delta;
    }
    token.ThrowIfCancelled();
    UpdateStatus(false, kTakesLong);
}

// --- the chart

engine::Task<> LevelLoader2::PrepareLevelData(SongPtr song, engine::CancelToken token) {
    LoadingEvents::OfNewUser("load MP3", false);
    LoadingEvents::OfNewUser("FN Tutorial In Gameplay");
    OnDownloadSongProgress(0);
    UpdateStatus(true, LocalizationData::Get("141"));
    events_->BeginStep();
    events_->Step("get_midi_start");

    const std::string cacheName = song->GetNoteDataName();
    const Source source = Find(cacheName, song->versionNoteData, song->GetMidiUrl());
    const std::string_view file = FileOf(source.url);
    const bool isCrypto = file.find("encrypted") != file.npos || file.find(".bin") != file.npos;
    events_->isBlueprint =
        file.find("tovbp4") != file.npos && AbtestController::Instance().GetOptionAb("AB_Chartwright") >= 0;
    LoadingEvents::OfNewUser("FN Tutorial Decypt Data");

    if (!source.isLocal && !IsConnected()) {
        events_->Missed("get_midi_fail_s3", source.isLocal);
        throw LoadFailed(LocalizationData::Get("140"));
    }
    const auto request = co_await DownloadFileUtil::OnDownloadFile2(
        {.url = source.url,
         .secondTimeout = 5,
         .maxRetry = 2,
         .onProgress = [this](float progress) { OnDownloadSongProgress(progress); }},
        token);
    if (!request) {
        events_->MidiMissing("fail_to_downloaded_from_server");
        events_->Missed("get_midi_fail_s3", source.isLocal);
        throw LoadFailed(LocalizationData::Get("142"));
    }
    timer_ = 0;
    OnDownloadSongProgress(1);
    events_->Fetched("get_midi_success_s3", source.isLocal);
    const std::string bytes = TextOf(request->Bytes());
    try {
        PrepareNoteData(*song, bytes, isCrypto, events_->isBlueprint);
    } catch (const std::exception&) {
        FileUtilities::DeleteFile(cacheName);  // so that the next try fetches it anew
        throw;
    }
    if (!source.isLocal) FileUtilities::SaveFile(bytes, cacheName);
    if (!events_->isBlueprint) TellParsed();
}

void LevelLoader2::PrepareNoteData(ConfigSongDataItem& song, std::string_view bytes, bool isCrypto, bool isBlueprint) {
    events_->ParseStarted();
    std::string plain;
    if (isCrypto) {
        try {
            plain = CryptoHelper::DeCryptMidiFile(bytes);
            bytes = plain;
        } catch (const std::exception& error) {
            events_->NotParsed("", std::string("Decrypt: ") + error.what());
            throw LoadFailed(LocalizationData::Get("143") + "error while decrypt midi file, " + error.what());
        }
    }
    if (isBlueprint) ReadBlueprint(song, bytes);
    else ReadMidiChart(song, bytes);
    for (const NotePtr& note : notesData_) note->timeAppear += Latency();
}

void LevelLoader2::ReadMidiChart(ConfigSongDataItem& song, std::string_view bytes) {
    const double begin = engine::TheClock().Real();
    GlobalService& session = GlobalService::Instance();
    MidiNoteGenerator generator(midi::ChartRules::Current(), session);
    std::optional<MidiNoteParserResult> chart;
    std::string reason;
    generator.GenerateNotes(
        BytesOf(bytes), &song,
        {.OnProgress = [this](float progress, const NoteList&) { OnDownloadSongProgress(progress); },
         .OnComplete = [&](const MidiNoteParserResult& result) { chart = result; },
         .OnError =
             [&](const MidiNoteParserError& error) {
                 events_->NotParsed(error.ParserName, error.Reason);
                 reason = error.Reason;
             }});
    if (!chart || chart->NotesList.empty()) throw LoadFailed(LocalizationData::Get("143") + reason);
    notesData_ = std::move(chart->NotesList);
    CheckTutorials(notesData_);
    if (chart->SpeedTempo && !chart->SpeedTempo->empty()) {
        const float first = chart->SpeedTempo->front().second;
        if (first > 0) song.speedByTempo = *chart->SpeedTempo;
        else song.beginDistanceBySecond = first * TilePerBPM;
    }
    session.checkOverlappedNotes = true;
    events_->Parsed(chart->ParserName, (engine::TheClock().Real() - begin) * 1000);
}

void LevelLoader2::ReadBlueprint(ConfigSongDataItem& song, std::string_view bytes) {
    std::string reason = "no notes";
    notesData_.clear();
    GenerateChartwright(BytesOf(bytes), GlobalService::Instance(),
                        {.OnProgress = [this](float progress, const NoteList&) { OnDownloadSongProgress(progress); },
                         .OnComplete =
                             [&](const NoteList& notes, float speed) {
                                 notesData_ = notes;
                                 song.beginDistanceBySecond = static_cast<float>(song.songBPM) * TilePerBPM;
                                 if (speed > 0) song.speedByChartwright = speed;
                             },
                         .OnError = [&](const std::string& message) { reason = message; }});
    if (notesData_.empty()) {
        events_->NotParsed("", reason);
        throw LoadFailed(LocalizationData::Get("143") + reason);
    }
    timer_ = 0;
    events_->Parsed("", 0);
}

void LevelLoader2::TellParsed() {
    OnMidiParsed();
    if (!signalBus_) return;
    MidiParsedSignal parsed{notesData_, {}};
    for (const NotePtr& note : notesData_) parsed.NoteTypes.insert(note->type);
    signalBus_->Fire(parsed);
}

// --- the sound

engine::Task<> LevelLoader2::PrepareSoundTrack(SongPtr song, engine::CancelToken token) {
    LoadingEvents::OfNewUser("FN Tutorial Loaded Midi");
    events_->Step("get_mp3_start");
    events_->BeginStep();
    OnDownloadSongProgress(0);
    UpdateStatus(true, LocalizationData::Get("144"));
    clip_ = nullptr;

    const std::string cacheName = song->GetAudioFileName();
    const Source source = Find(cacheName, song->versionAudioFile, song->urlAudioFile);
    if (source.isLocal && useSuperpowered_) {
        OpenSoundTrack(PathOf(source.url));
        OnDownloadSongProgress(0);
        events_->Fetched("get_mp3_success_s3", true);
        co_return;
    }
    if (!source.isLocal && !IsConnected()) {
        events_->Mp3Missing("connection_status_is_disconnected");
        events_->Missed("get_mp3_fail_s3", false);
        throw LoadFailed(LocalizationData::Get("140"));
    }
    const auto request = co_await DownloadFileUtil::OnDownloadFile2(
        {.url = source.url,
         .secondTimeout = 10,
         .maxRetry = 3,
         .onProgress = [this](float progress) { OnDownloadSongProgress(progress); },
         .onDownloadError =
             [this, isLocal = source.isLocal](int, const std::string& error) {
                 events_->Mp3Missing(error);
                 events_->BeginStep();
                 events_->Missed("get_mp3_fail_s3", isLocal);
             }},
        token);
    if (!request) {
        events_->Missed("get_mp3_fail_s3", source.isLocal);
        throw LoadFailed(LocalizationData::Get("145"));
    }
    timer_ = 0;
    OnDownloadSongProgress(1);
    if (!source.isLocal) KeepSoundTrack(*song, request->Bytes());
    if (useSuperpowered_) OpenSoundTrack(FileUtilities::GetWritablePath(cacheName));
    else if (engine::Clip* clip = request->AsClip()) clip_ = clip;
    else throw LoadFailed(LocalizationData::Get("145"));
    events_->Fetched("get_mp3_success_s3", source.isLocal);
}

void LevelLoader2::KeepSoundTrack(const ConfigSongDataItem& song, std::span<const std::uint8_t> bytes) {
    if (engine::TheDevice().freeStorage <= static_cast<std::int64_t>(bytes.size()) / kMegabyte) {
        LoadingEvents(song).Mp3Missing("over_load_hard_disk");
        ThrowOutOfSpace();
    }
    FileUtilities::SaveFile(TextOf(bytes), song.GetAudioFileName());
    engine::TheFileWriter().Flush();  // it is opened by its path
}

void LevelLoader2::OpenSoundTrack(const std::string& path) {
    if (NoctaviaNativeAudio::Instance().OpenAudio(path)) return;
    FileUtilities::DeleteFile(path);
    events_->Missed("get_mp3_fail_s3", true);
    throw LoadFailed(LocalizationData::Get("145"));
}

// --- the player's own songs

engine::Task<> LevelLoader2::PrepareAutoGeneratedLevel(SongPtr song, engine::CancelToken token) {
    OnDownloadSongProgress(0);
    UpdateStatus(true, LocalizationData::Get("144"));
    const Source source = Find(song->GetAudioFileName(), song->versionAudioFile, song->urlAudioFile);
    std::string path = song->GetLocalAudioFilePath();
    if (!source.isLocal) {
        const auto request = co_await DownloadFileUtil::OnDownloadFile2({.url = source.url}, token);
        if (!request) throw LoadFailed(LocalizationData::Get("145"));
        KeepSoundTrack(*song, request->Bytes());
    }
    AudioNoteGenerator::Chart chart;
    try {
        chart = co_await AudioNoteGenerator::GetNoteData(path);
    } catch (const engine::Cancelled&) { throw; } catch (const std::exception& error) {
        engine::LogWarning(error.what());
        throw LoadFailed(LocalizationData::Get("788"));
    }
    token.ThrowIfCancelled();
    if (chart.bpm != 0) song->beginDistanceBySecond = static_cast<float>(chart.bpm) * TilePerBPM;
    notesData_ = chart.notes;
    OnDownloadSongProgress(1);
    clip_ = useSuperpowered_ ? nullptr : chart.clip;
    if (!useSuperpowered_) co_return;
    chart.clip->Destroy();  // only its notes were wanted
    OpenSoundTrack(path);
}

// --- what is new to the player

void CheckTutorials(const NoteList& notes) {
    struct Lesson {
        std::initializer_list<NoteDataType> kinds;
        int tutorial;
        bool isCurrent;  // becomes the one to show
    };
    static const Lesson lessons[] = {
        {{NoteDataType::Single_Flick, NoteDataType::Dual_Single_Flick}, 4, false},
        {{NoteDataType::Wavy}, 5, false},
        {{NoteDataType::Slide}, 1, true},
        {{NoteDataType::Trace_Tile}, 6, false},
        {{NoteDataType::Spam}, 7, false},
        {{NoteDataType::Big_Tile}, 3, true},
    };
    GlobalService& session = GlobalService::Instance();
    session.music_tut = 0;
    session.music_tut_list = {};
    for (const Lesson& lesson : lessons) {
        const bool isInSong = std::ranges::any_of(notes, [&](const NotePtr& note) {
            return std::ranges::find(lesson.kinds, note->type) != lesson.kinds.end() &&
                   TileKind::Of(note->type).Class();
        });
        if (!isInSong || engine::ThePreferences().Bool("music_tut_" + std::to_string(lesson.tutorial))) continue;
        session.music_tut_list.push(lesson.tutorial);
        if (lesson.isCurrent) session.music_tut = lesson.tutorial;
    }
}

}  // namespace game
