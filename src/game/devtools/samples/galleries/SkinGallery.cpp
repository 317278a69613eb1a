#include "game/songlists/Catalogue.h"
#include "game/songlists/card/SongCardUGUI.h"

namespace game {

using namespace engine;

// Two cards of songs in the scene samples/gallery-skin, the last of which has a picture of its own behind it.
class SkinGallery : public Component {
public:
    std::vector<Ref<SongCardUGUI>> cards;
    std::string ownPicture;
    DESCRIBED(SkinGallery, cards, ownPicture)

private:
    void OnFirstFrame() override {
        for (const Ref<SongCardUGUI>& card : cards) {
            const SongPtr song = CatalogueSong(1)->Clone();
            if (card == cards.back()) song->backgroundUrl = ownPicture;
            card->SetConfigSongModel(song);
            card->SetUpCellViewComplete();
        }
    }
};

}  // namespace game
