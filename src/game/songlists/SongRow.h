#pragma once
#include "engine/base/events/Event.h"
#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace game {

class SongCover;
class StarGroupUI;
class VisualState;
struct ConfigSongDataItem;

// Presents a song to choose: what it is, what the player has earned in it, or what would open it. Any part may be left
// out.
class SongRow : public engine::Component {
public:
    using Song = std::shared_ptr<ConfigSongDataItem>;
    engine::Ref<engine::Label> title, artist, difficulty;
    engine::Ref<engine::Label> need;  // what a locked song asks for
    engine::Ref<SongCover> cover;
    engine::Ref<StarGroupUI> stars;
    engine::Ref<VisualState> look;  // Open, Video, Locked

    engine::Delegate<void(const Song&)> onChosen;  // a song that is open, or that a video opens

    void Show(const Song& song);
    void OnTap();
    DESCRIBED(SongRow, title, artist, difficulty, need, cover, stars, look, OnTap)

private:
    Song song_;
};

}  // namespace game
