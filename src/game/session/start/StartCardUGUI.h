#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

class MascotStartingUI;
class StarGroupUI;
class VisualState;
struct ConfigSongDataItem;

// Presents a song: its name, cover and difficulty, and what the player has reached in it. A card may leave out any
// part.
class StartCardUGUI : public engine::Component {
public:
    engine::Ref<engine::Label> songName, artistName, highScoreText;
    engine::Ref<engine::Image> coverImage;
    engine::Ref<StarGroupUI> starGroup;
    engine::Ref<MascotStartingUI> mascotStartingUI;
    engine::Ref<VisualState> visualState;  // its states are called like the difficulties

    void ExpectPictures() const;  // has them decoded while the card is still hidden
    void SetData(const std::shared_ptr<ConfigSongDataItem>& dataItem);

    DESCRIBED(StartCardUGUI, songName, artistName, highScoreText, coverImage, starGroup, mascotStartingUI, visualState)

private:
    void OnEnabled() override;
    void ShowCover(const ConfigSongDataItem& song);
    void ShowReached(const ConfigSongDataItem& song);
    std::shared_ptr<engine::Object> builtIn_;  // its cover stays loaded as long as the card
};

}  // namespace game
