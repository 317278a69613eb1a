#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Sprite;
}  // namespace engine

namespace game {

// A row of three stars, as many lit as were earned; crowns take their place.
class StarGroupUI : public engine::Component {
public:
    std::vector<engine::Ref<engine::Image>> icons;
    engine::Ref<engine::Sprite> starNormal, starActive, crownActive;
    bool isAutoShowAnimationAppear = true;

    void SetupStarIcons(int star, int crown);

    DESCRIBED(StarGroupUI, icons, starNormal, starActive, crownActive, isAutoShowAnimationAppear)

private:
    void Appear(engine::Entity& icon, std::size_t place) const;
};

}  // namespace game
