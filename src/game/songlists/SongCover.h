#pragma once
#include "engine/scene/Component.h"
#include "engine/time/Task.h"

namespace engine {
class Graphic;
class Image;
class Sprite;
}  // namespace engine

namespace game {

struct ConfigSongDataItem;

// Shows a song's cover, and lets it light what is around. One that has to be loaded first fades in.
class SongCover : public engine::Component {
public:
    engine::Ref<engine::Image> picture;
    std::vector<engine::Ref<engine::Graphic>> lights;  // take the cover's colour

    void Show(std::shared_ptr<ConfigSongDataItem> song);
    DESCRIBED(SongCover, picture, lights)

private:
    engine::Task<> Load(std::shared_ptr<ConfigSongDataItem> song);
    void Put(engine::Ref<engine::Sprite> cover, bool fadesIn);

    std::shared_ptr<ConfigSongDataItem> song_;
};

}  // namespace game
