/*
 * Fills in the song part of a card: names, cover and the look of the difficulty. A built-in cover
 * takes precedence, and the URL is used only without one. The difficulty name becomes an index
 * shared by the lists of sprites and colours, which must therefore have the same order as
 * kDifficulties.
 */
#include "game/result/card/SongCoverController.h"

#include "engine/base/text/Text.h"
#include "engine/draw/Sprite.h"
#include "engine/particles/Particles.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/kit/utilities/AtOrLast.h"
#include "game/songlists/SongCover.h"
#include "game/ui/images/LoadWebImage.h"

namespace game {

using namespace engine;

void SongCoverController::UpdateInfo(int songID, const std::string& songName, const std::string& artistName,
                                     const std::string& difficultyState, const std::string& songCoverUrl) const {
    static constexpr std::string_view kDifficulties[] = {"easy", "normal", "hard", "expert", "master", "hell"};
    _songNameText->SetText(songName);
    _artistNameText->SetText(artistName);
    ConfigSongDataItem song;
    song.id = songID;
    if (const Ref<Sprite> builtIn = SongCover::BuiltIn(song)) _loadWebImage->GetImage()->SetSprite(builtIn);
    else _loadWebImage->ForceUpdateImgUrl(songCoverUrl);

    // Case does not matter: "Hard" gives 2. An unknown name gives 6, one past the last, so the
    // lookups below must accept an index beyond their lists.
    const auto index =
        static_cast<std::size_t>(std::ranges::find(kDifficulties, ToLower(difficultyState)) - kDifficulties);
    Color color = AtOrLast(_difficultyColors, index);
    // Makes the colour opaque whatever alpha its entry has.
    color.a = 1;
    _songDifficultyImage->SetSprite(AtOrLast(_difficultySprites, index));
    _songDifficultyImage->color = color;
    if (_circleGlow) _circleGlow->start.color = Shade(color);
}

}  // namespace game
