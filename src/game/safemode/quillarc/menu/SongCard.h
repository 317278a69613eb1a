#pragma once
#include "engine/scene/Component.h"
#include "game/safemode/quillarc/songs/SongInfo.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace game::quillarc {

class StarUI;

// A song with its cover and its best stars; its button plays it.
class SongCard final : public engine::Component {
public:
    engine::Ref<engine::Image> _songCover;
    engine::Ref<engine::Label> _songName, _author;
    engine::Ref<engine::Button> _buttonPlay;
    std::vector<engine::Ref<StarUI>> _stars;

    void Setup(const SongInfoRef& info);
    void UpdateStar();
    // Shows the picture, which stays as a file from the first time on.
    engine::Task<> LoadImage(std::string url, std::string imageId);
    DESCRIBED(SongCard, _songCover, _songName, _author, _buttonPlay, _stars)

private:
    void Play();
    SongInfoRef songInfo;
};

}  // namespace game::quillarc
