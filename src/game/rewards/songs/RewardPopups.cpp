// The two popups that present the rewards of a RewardPopupModel, one after the other.
#include "engine/ui/Image.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/GlobalService.h"
#include "game/rewards/songs/RewardPopupModel.h"
#include "game/songlists/SongCover.h"
#include "game/songs/SongTitle.h"
#include "game/songs/covers/SongDataUtilities.h"

namespace game {

RewardModel RewardModel::OfSong(const SongPtr& song) {
    const auto loadCover = [song](engine::Image& target) {
        if (const auto builtIn = SongCover::BuiltIn(*song)) target.sprite = builtIn;  // until the server's is here
        if (song->squareCover.empty()) return;
        SongDataUtilities::LoadCoverImage(
            song->squareCover,
            [image = engine::Ref(target)](engine::Ref<engine::Sprite> cover) {
                if (image) image->sprite = cover;
            },
            [](const std::string& error) { LogV2::LogError("[FS-Progression] Error loading cover image: " + error); });
    };
    return {song->songName.empty() ? "Unknown Song" : TitleOf(*song), ArtistOf(*song), song->difficulty, song,
            loadCover};
}

}  // namespace game
