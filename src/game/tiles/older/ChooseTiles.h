#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Sprite;
class Toggle;
}  // namespace engine

namespace game {

// A setting of the older play scene: the theme's own tiles, or the usual ones.
class ChooseTiles : public engine::Component {
public:
    engine::Ref<engine::Toggle> toogleCurrent, toogleThems;
    std::vector<engine::Ref<engine::Sprite>> listImgThemes;  // by PictureOf
    engine::Ref<engine::Image> themeImg;

    static std::size_t PictureOf(std::string_view theme);
    void OnChooseTileCurrent() const;
    void OnChooseTileThems() const;
    DESCRIBED(ChooseTiles, toogleCurrent, toogleThems, listImgThemes, themeImg, OnChooseTileCurrent, OnChooseTileThems)

private:
    void OnEnabled() override;
};

}  // namespace game
