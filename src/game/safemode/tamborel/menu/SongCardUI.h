#pragma once
#include "engine/scene/Component.h"
#include "game/safemode/tamborel/menu/SongListSO.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace game {
class VisualState;
}

namespace game::tamborel {

// A song's crate: its best result in percent and slices of melon. A tap plays it.
class SongCardUI final : public engine::Component {
public:
    engine::Ref<engine::Image> _cover;
    engine::Ref<engine::Label> _title, _artist, _scorePercent;
    engine::Ref<game::VisualState> _state;
    engine::Ref<engine::Button> _cardButton;

    void SetData(const SongDataConfig& songData);
    void Refresh();
    static int StateOf(double ratio);  // slices for a result of 0 to 1
    DESCRIBED(SongCardUI, _cover, _title, _artist, _scorePercent, _state, _cardButton)

private:
    void OnCreated() override;
    void Play();
    std::optional<SongDataConfig> _model;
};

}  // namespace game::tamborel
