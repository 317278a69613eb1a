#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Texture;
}

namespace game::vellotap {

// An object of the kit that can rest in the SObjectPooling under its tag.
class BaseObject : public engine::Component {
public:
    std::string objTag;

    virtual void Release();
    engine::Entity& GetPlacement() const { return Owner(); }
    virtual engine::Texture* GetTexture(int /*size*/) { return nullptr; }  // the base kind has no picture
    virtual engine::Texture* GetTextureTransparent(int /*size*/) { return nullptr; }
    DESCRIBED(BaseObject, objTag)
};

}  // namespace game::vellotap
