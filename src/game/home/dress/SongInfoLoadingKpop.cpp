#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/songlists/SongCover.h"
#include "game/songs/SongTitle.h"
#include "game/ui/images/LoadWebImage.h"
#include "game/ui/text/MoveTextBox.h"

namespace game {

// The skin's view of the song that is being loaded.
class SongInfoLoadingKpop : public engine::Component {
public:
    engine::Ref<MoveTextBox> _songName, _authorName;
    engine::Ref<LoadWebImage> _loadWebImage;
    DESCRIBED(SongInfoLoadingKpop, _songName, _authorName, _loadWebImage)

private:
    void OnEnabled() override {
        const SongPtr song = GlobalService::Instance().CurrentSongPlay();
        if (!song) return;
        _loadWebImage->defaultSprite = SongCover::BuiltIn(*song);
        _loadWebImage->ForceUpdateImgUrl(song->squareCover);
        _songName->SetText(TitleOf(*song));
        _authorName->SetText(ArtistOf(*song));
    }
};

}  // namespace game
