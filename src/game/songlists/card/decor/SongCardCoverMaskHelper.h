#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Material;
}  // namespace engine

namespace game {

// Tells a cover's masking material how large the cover is.
class SongCardCoverMaskHelper : public engine::Component {
public:
    engine::Ref<engine::Image> _image;
    engine::Ref<engine::Material> _material;
    bool _isAutoUpdate = true;
    DESCRIBED(SongCardCoverMaskHelper, _image, _material, _isAutoUpdate)

private:
    void OnCreated() override;
    void OnLateFrame() override;
    engine::Vec2 lastSize_{0};
};

}  // namespace game
