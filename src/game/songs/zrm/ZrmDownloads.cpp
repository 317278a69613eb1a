#include "engine/sound/Clip.h"
#include "game/assets/downloads/DownloadFileUtil.h"
#include "game/config/ConfigManager.h"
#include "game/content/ZrmSDK.h"
#include "game/session/loading/SongFile.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/songs/zrm/ZrmHelper.h"

namespace game {

void ZrmHelper::Fetch(Text slotId, const Download& download) {
    ZrmSDK::Instance().DownloadContent(slotId, download.songId, download.contentId, download.onError,
                                       download.onSuccess, download.onProgress);
}

engine::Task<ZrmHelper::Downloaded> ZrmHelper::DownloadMp3(std::string songId) {
    const auto songs = ConfigManager::Instance().configSongData();
    const SongPtr song = songs ? songs->GetSongDataItemById(std::string_view(songId)) : nullptr;
    if (!song) {
        const engine::TaskSource<Downloaded> outcome;
        Instance().DownloadMp3(
            {.songId = songId,
             .contentId = Instance().CurrentBGMContentId,
             .onError = [outcome](Text error) { outcome.Complete(Downloaded{{}, error}); },
             .onSuccess = [outcome](const DownloadInfo& file) { outcome.Complete(Downloaded{file.localPath, {}}); }});
        co_return co_await outcome.Task();
    }
    const SongFile file = SongFile::AudioOf(*song);
    if (!file.isLocal) {
        const auto answer = co_await DownloadFileUtil::OnDownloadFile2({.url = file.url, .maxRetry = 3});
        if (answer) co_await answer->OpenClip();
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
