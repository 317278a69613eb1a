#pragma once
#include "engine/scene/Component.h"
#include "game/safemode/kit/songs/SafeModeSongData.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game::merrowin {

// What a song's card shows: its cover, names, and a pearl for each that its best play was worth.
class MerrowinSongView final : public engine::Component {
public:
    engine::Ref<safemode::SafeModeSongData> song;
    engine::Ref<engine::Image> cover;
    engine::Ref<engine::Label> title, artist;
    std::vector<engine::Ref<engine::Image>> pearls;
    engine::Ref<engine::Sprite> pearl;  // the picture of a pearl that was won
    DESCRIBED(MerrowinSongView, song, cover, title, artist, pearls, pearl)

private:
    void OnCreated() override;
};

}  // namespace game::merrowin
