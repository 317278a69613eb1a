#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace game::quillarc {

// A genre to choose.
class ButtonSongGenre final : public engine::Component {
public:
    engine::Ref<engine::Label> genreText;
    engine::Ref<engine::Button> button;
    engine::Ref<engine::Image> face;
    engine::Color textNormal, textActive;
    std::string genreName;

    void Setup(const std::string& name, engine::Delegate<void(ButtonSongGenre&)> onClick);
    void Tint(engine::Color color, bool isActive);
    DESCRIBED(ButtonSongGenre, genreText, button, face, textNormal, textActive)

private:
    void OnClick();
    engine::Delegate<void(ButtonSongGenre&)> onClickCallback;
};

}  // namespace game::quillarc
