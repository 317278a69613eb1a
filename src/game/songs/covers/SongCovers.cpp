/*
 * Covers come from three places here: the genre configuration for songs that name none, an
 * address, or a file the content service has stored. Both loaders are coroutines that end in a
 * LoadedCover, so a failure travels on as text beside an empty sprite. Fetched files go through
 * the image factory under their file name.
 */
#include "game/songs/covers/SongCovers.h"

#include "engine/base/text/Text.h"
#include "engine/draw/Sprite.h"
#include "game/assets/Resources2.h"
#include "game/assets/files/FileUtilities.h"
#include "game/content/CacheSongService.h"
#include "game/kit/logging/LogV2.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/genres/GenreController.h"
#include "game/songs/zrm/ZrmHelper.h"
#include "game/ui/images/ImageFactory.h"

namespace game {
namespace {

LoadedCover Share(const std::string& key, const Resources2::LoadedTexture& loaded) {
    if (!loaded.texture) return {{}, loaded.error};
    return {ImageFactory::Adopt(key, *loaded.texture), ""};
}

}  // namespace

void CheckValidSongCover(ConfigSongDataItem& song, std::string_view genre) {
    // A cover address of blanks alone counts as missing. A genre that matches no entry leaves the
    // song as it was.
    if (!engine::Trim(song.coverUrl).empty() || engine::Trim(genre).empty()) return;
    for (const GenreConfigInfo& info : GenreController::SortedGenre()) {
        if (!engine::SameInAnyCase(info.genre, genre)) continue;
        LogV2::Log("coverUrl: " + song.coverUrl + ", genre: " + info.songCover);
        song.coverUrl = info.songCover;
        song.squareCover = info.iconPath;
        return;
    }
}

engine::Task<LoadedCover> LoadCover(std::string url) {
    const engine::Ref<engine::Sprite> sprite = co_await ImageFactory::Load(url);
    co_return LoadedCover{sprite, sprite ? "" : "the cover cannot be loaded"};
}

engine::Task<LoadedCover> LoadFetchedCover(std::string contentId) {
    const std::string file = CacheSongService::Instance().GetLocalFileNameBySongIdAndSlotId(
        contentId, ZrmHelper::Instance().CurrentSongImgSlotId, "");
    if (file.empty()) co_return LoadedCover{};
    // Without a slash rfind gives npos, and npos + 1 wraps to 0, so the whole name is the key;
    // "covers/12" gives "12".
    const std::string key = file.substr(file.rfind('/') + 1);
    // Only a file named exactly like the content id is answered from memory; others are read from
    // disk again.
    if (key == contentId && ImageFactory::Contains(key)) co_return LoadedCover{ImageFactory::GetWithoutCheck(key), ""};
    co_return Share(key, co_await Resources2::Load_Local(FileUtilities::GetWritablePath(file)));
}

}  // namespace game
