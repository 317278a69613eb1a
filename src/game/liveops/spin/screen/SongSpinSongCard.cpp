#include "game/liveops/spin/screen/SongSpinSongCard.h"

#include "engine/ui/Image.h"
#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"
#include "game/songlists/SongCover.h"
#include "game/songs/SongTitle.h"
#include "game/songs/unlock/SongUtilities.h"
#include "game/ui/text/MoveTextBox.h"

namespace game {

// A card that keeps its song keeps its cover, too: the wheel sets all of them with each step. The end of a play
// destroys covers, so the next visit loads them again.
void SongSpinSongCard::SetCardData(const SongPtr& songData) {
    const bool hasCover = !_songCardImage || _songCardImage->sprite;
    if (!songData || (songData == CurrentSongData && hasCover)) return;
    CurrentSongData = songData;
    _songNameText->SetText(TitleOf(*songData));
    _songArtistText->SetText(ArtistOf(*songData));
    SetCardImage();
}

CardPositionData SongSpinSongCard::GetCardPositionData() const {
    return {_songCard->AnchorMin(), _songCard->AnchorMax(), _songCard->OffsetMin(), _songCard->OffsetMax()};
}
void SongSpinSongCard::SetCardPositionData(const CardPositionData& positionData) const {
    _songCard->SetAnchors(positionData.anchoredMin, positionData.anchoredMax);
    _songCard->SetOffsets(positionData.offsetMin, positionData.offsetMax);
}

void SongSpinSongCard::SetCardImage() {
    if (!_songCardImage) return;
    const auto builtIn = SongCover::BuiltIn(*CurrentSongData);
    _songCardImage->sprite = builtIn ? builtIn : Singleton::GameInfo().DefaultSongCover();
    SongUtilities::LoadSquareCover(CurrentSongData, {*this, [this, song = CurrentSongData](SongUtilities::Cover cover) {
                                                         if (cover && song == CurrentSongData)
                                                             _songCardImage->sprite = cover;
                                                     }});
}

}  // namespace game
