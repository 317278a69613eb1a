// Songs that are shown with a video.
#include "engine/base/PerRun.h"
#include "engine/files/DataFolder.h"
#include "game/assets/files/FileUtilities.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/SongFeatures.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/songs/files/Downloader.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {
namespace {

constexpr int kMostRepairs = 2;  // of one video in a run: what is damaged at its source stays so

engine::PerRun<std::map<std::string, int>> damages;  // by address

bool IsGivenUp(const std::string& url) {
    const auto found = damages->find(url);
    return found != damages->end() && found->second > kMostRepairs;
}

const std::vector<VideoSongPromoteData>& Promoted() {
    static const std::vector<VideoSongPromoteData> none;
    const auto& promotion = Singleton::FeatureConfig().VideoSongPromotion;
    return promotion.IsEnabled() ? promotion.Config().VideoSongPromotionDatas : none;
}

const VideoSongPromoteData* VideoOf(std::string_view songId) {
    const auto found = std::ranges::find(Promoted(), songId, &VideoSongPromoteData::SongId);
    return found == Promoted().end() ? nullptr : &*found;
}

// Empty when the song's id is none that a file could be named after.
std::string FileOf(const VideoSongPromoteData& promoted) {
    try {
        return promoted.GetLocalVideoFileName();
    } catch (const std::exception& e) {
        LogV2::LogError(e.what());
        return "";
    }
}

}  // namespace

const SongList& ConfigSongData::GetVideoSongData() {
    static const SongList none;
    if (!Singleton::FeatureConfig().VideoSongPromotion.IsEnabled()) return none;
    if (videoSongs_) return *videoSongs_;
    std::vector<VideoSongPromoteData> promoted = Promoted();
    std::ranges::stable_sort(promoted, {}, &VideoSongPromoteData::VideoIndex);
    SongList songs;
    for (const VideoSongPromoteData& one : promoted) songs.push_back(GetSongDataItemById(one.SongId));
    std::erase(songs, nullptr);
    return videoSongs_.emplace(std::move(songs));
}

std::string ConfigSongData::GetLocalVideoSongPath(std::string_view songId) const {
    const VideoSongPromoteData* video = VideoOf(songId);
    const std::string file = video ? FileOf(*video) : "";
    return FileUtilities::IsFileExist(file) ? FileUtilities::GetWritablePath(file) : "";
}

void ConfigSongData::DownloadVideoSongData(const Message&) {
    videoSongs_.reset();
    if (!Singleton::FeatureConfig().VideoSongPromotion.IsEnabled()) return;
    std::map<std::string, std::string> wanted;  // by file
    for (const VideoSongPromoteData& one : Promoted()) {
        const std::string file = GetSongDataItemById(one.SongId) ? FileOf(one) : "";
        if (!file.empty()) wanted.emplace(file, one.VideoUrl);
    }
    for (const std::string& file : engine::TheDataFolder().Files(VideoSongPromoteData::parentFolder)) {
        // What is still on its way has its video's name with more behind it.
        const auto needsIt = [&](const auto& video) {
            return file == video.first ||
                   (file.starts_with(video.first) && Downloader::Instance().IsDownloading(video.second));
        };
        if (std::ranges::none_of(wanted, needsIt)) engine::TheDataFolder().Delete(file);
    }
    for (const auto& [file, url] : wanted) {
        if (!IsGivenUp(url) && !Downloader::Instance().IsDownloading(url))
            Downloader::Instance().DownloadFile(url, file);
    }
}

bool ConfigSongData::IsVideoGivenUp(std::string_view songId) {
    const VideoSongPromoteData* video = VideoOf(songId);
    return video && IsGivenUp(video->VideoUrl);
}

bool ConfigSongData::NoteDamagedVideo(const std::string& url) {
    ++(*damages)[url];
    return !IsGivenUp(url);
}

}  // namespace game
