#include "engine/sound/Clip.h"
#include "game/assets/downloads/DownloadFileUtil.h"
#include "game/config/ConfigManager.h"
#include "game/session/loading/SongFile.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/songs/zrm/ZrmHelper.h"

namespace game {

engine::Task<ZrmHelper::Downloaded> ZrmHelper::DownloadMp3(std::string songId) {
    const auto songs = ConfigManager::Instance().configSongData();
    const SongPtr song = songs ? songs->GetSongDataItemById(std::string_view(songId)) : nullptr;
    if (!song) co_return Downloaded{{}, "there is no song " + songId};
    const SongFile file = SongFile::AudioOf(*song);
    if (!file.isLocal) {
        const auto answer = co_await DownloadFileUtil::OnDownloadFile2({.url = file.url, .maxRetry = 3});
        engine::Clip* clip = answer ? file.TakeClip(*answer) : nullptr;
        if (!clip) co_return Downloaded{{}, "no sound came from " + file.url};
        clip->Destroy();
    }
    co_return Downloaded{file.Path(), {}};
}

engine::Clip* ZrmHelper::GetAudioData(const std::string& localPath) {
    if (!localPath.empty()) return engine::Clip::FromFile(localPath);
    engine::LogError("Null Path");
    return nullptr;
}

}  // namespace game
