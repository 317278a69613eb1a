#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Label;
class Particles;
class Sprite;
}  // namespace engine

namespace game {

class LoadWebImage;

// The cover with the song's names, in the colour of its difficulty.
class SongCoverController : public engine::Component {
public:
    engine::Ref<engine::Image> _songDifficultyImage;
    engine::Ref<engine::Label> _songNameText, _artistNameText;
    std::vector<engine::Ref<engine::Sprite>> _difficultySprites;  // easy to hell, then any other; the last one repeats
    std::vector<engine::Color> _difficultyColors;
    engine::Ref<engine::Particles> _circleGlow;
    engine::Ref<LoadWebImage> _loadWebImage;

    void UpdateInfo(int songID, const std::string& songName, const std::string& artistName,
                    const std::string& difficultyState, const std::string& songCoverUrl) const;
    DESCRIBED(SongCoverController, _songDifficultyImage, _songNameText, _artistNameText, _difficultySprites,
              _difficultyColors, _circleGlow, _loadWebImage)
};

}  // namespace game
