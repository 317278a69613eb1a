#include "game/effects/scenes/SongCover.h"

#include "engine/base/text/Text.h"
#include "engine/draw/Sprite.h"
#include "game/kit/logging/LogV2.h"
#include "game/songlists/SongCover.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/unlock/SongUtilities.h"

namespace game {

void LoadSongCover(const ConfigSongDataItem& song, engine::Delegate<void(engine::Ref<engine::Sprite>)> show) {
    if (const auto builtIn = SongCover::BuiltIn(song)) show(builtIn);
    if (song.squareCover.empty()) {
        return LogV2::LogWarning("Failed to load song cover, the current song may not have cover: \n" +
                                 song.GetCorrectSongId());
    }
    SongUtilities::LoadCoverUrl(song.squareCover, [show, url = song.squareCover](engine::Ref<engine::Sprite> cover) {
        if (!cover) LogV2::LogWarning("Failed to load song cover from resources: " + url);
        else if (show) show(cover);
    });
}

int DifficultyRank(const ConfigSongDataItem& song) {
    constexpr std::array<std::string_view, 6> kRanks{"easy", "normal", "hard", "expert", "master", "hell"};
    const auto found = std::ranges::find(kRanks, engine::ToLower(song.difficulty));
    return found == kRanks.end() ? -1 : static_cast<int>(found - kRanks.begin());
}

}  // namespace game
