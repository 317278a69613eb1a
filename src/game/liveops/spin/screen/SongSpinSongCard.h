/*
 * Declares a card that shows a song's title, artist and cover, and whose place can be read and set
 * apart from its song.
 */
#pragma once
#include "engine/ui/RectBox.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class Image;
}

namespace game {

class MoveTextBox;

// Where a card stands in its strip.
struct CardPositionData {
    // Anchors and offsets belong together; the wheel exchanges both when cards swap places.
    engine::Vec2 anchoredMin{0}, anchoredMax{0}, offsetMin{0}, offsetMax{0};
};

// A song on the jukebox's wheel.
class SongSpinSongCard : public engine::Component {
public:
    engine::Ref<engine::RectBox> _songCard;
    engine::Ref<engine::Image> _songCardImage;
    engine::Ref<MoveTextBox> _songNameText, _songArtistText;

    // Also tells a cover that loads late whether the card still shows its song.
    SongPtr CurrentSongData;
    void SetCardData(const SongPtr& songData);
    CardPositionData GetCardPositionData() const;
    void SetCardPositionData(const CardPositionData& positionData) const;
    DESCRIBED(SongSpinSongCard, _songCard, _songCardImage, _songNameText, _songArtistText)

private:
    void SetCardImage();
};

}  // namespace game
