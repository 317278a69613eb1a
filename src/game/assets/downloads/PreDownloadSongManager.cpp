#include "game/assets/downloads/PreDownloadSongManager.h"

#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/assets/downloads/DownloadFileUtil.h"
#include "game/assets/files/FileUtilities.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/DeviceUtils.h"
#include "game/player/GlobalService.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/popups/MessagePopup.h"

namespace game {
namespace {

using enum PreDownloadState;

enum class Fetched : std::uint8_t { Stored, Failed, NoRoom };  // from the best to the worst

bool IsAtHand(const std::string& fileName, float version, std::string url) {
    return GlobalService::CheckCachedData(fileName, static_cast<int>(version), url);
}

engine::Task<Fetched> Fetch(bool isNeeded, std::string what, std::string url, std::string fileName) {
    if (!isNeeded) co_return Fetched::Stored;
    const engine::WebRequestRef answer =
        co_await DownloadFileUtil::OnDownloadFile2({.url = url, .secondTimeout = 5, .maxRetry = 2});
    if (!answer) co_return Fetched::Failed;
    if (!DownloadFileUtil::HasRoomFor(*answer)) co_return Fetched::NoRoom;
    if (!FileUtilities::SaveFile(answer->Text(), fileName)) co_return Fetched::Failed;
    LogV2::Log("Download success " + what + ": " + fileName);
    co_return Fetched::Stored;
}

void Tell(const char* textKey) {
    MessagePopup::MessagePopupData notice;
    notice.type = MessagePopup::MessagePopupType::Ok;
    notice.title = LocalizationData::Get("325");
    notice.content = LocalizationData::Get(textKey);
    SceneManager::OpenPopup(Scenes::MessagePopup, notice);
}

}  // namespace

PreDownloadState PreDownloadSongManager::CheckSongState(const ConfigSongDataItem& song) {
    const auto [known, isNew] = status.try_emplace(song.GetCorrectSongId(), EMPTY);
    if (!isNew) return known->second;
    const bool hasAudio = IsAtHand(song.GetAudioFileName(), song.versionAudioFile, song.urlAudioFile);
    const bool hasChart = IsAtHand(song.GetNoteDataName(), song.versionNoteData, song.GetMidiUrl());
    return known->second = hasAudio && hasChart ? DONE
                           : hasAudio           ? DOWNLOADED_SONG
                           : hasChart           ? DOWNLOADED_MIDI
                                                : EMPTY;
}

bool PreDownloadSongManager::IsDownloading(const std::string& id) const {
    const auto found = status.find(id);
    return found != status.end() && found->second == DOWNLOADING;
}

void PreDownloadSongManager::Announce(const ConfigSongDataItem& song, PreDownloadState state) {
    UpdateSongState(song, state);
    MessageBus::Announce({MessageBusType::DonePredownloadSong, PreDownloadNews{song.GetCorrectSongId(), state}});
}

engine::Task<> PreDownloadSongManager::DownloadSong(std::shared_ptr<ConfigSongDataItem> song) {
    const PreDownloadState before = CheckSongState(*song);
    if (before == DOWNLOADING || before == DONE) co_return;
    if (!DeviceUtils::HasInternet()) co_return Tell("140");
    Announce(*song, DOWNLOADING);
    const auto [chart, audio] =
        co_await engine::WhenAll(Fetch(before != DOWNLOADED_MIDI, "note", song->GetMidiUrl(), song->GetNoteDataName()),
                                 Fetch(before != DOWNLOADED_SONG, "mp3", song->urlAudioFile, song->GetAudioFileName()));
    const Fetched worst = std::max(chart, audio);
    const std::string& id = song->GetCorrectSongId();
    Announce(*song, worst == Fetched::Stored ? DONE : EMPTY);
    if (worst == Fetched::Stored) {
        LogV2::Log("Download success : " + song->GetAudioFileName() + ", id: " + id);
        AnalyticsHelper::LogNormalAnalytic("downloadsong_success", "song_id", id);
    } else if (worst == Fetched::NoRoom) {
        SceneManager::OpenPopup(Scenes::OverloadHardDisk);
    } else {
        LogV2::Log("Fail To downloaded from server : " + song->GetMidiUrl());
        AnalyticsHelper::LogNormalAnalytic("downloadsong_fail", "song_id", id);
        Tell("download.failed");
    }
}

}  // namespace game
