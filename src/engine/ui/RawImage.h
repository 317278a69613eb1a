#pragma once
#include "engine/draw/Texture.h"
#include "engine/ui/Graphic.h"

namespace engine {

// A part of a texture that covers its box: what a camera has drawn, a film, a download.
class RawImage final : public Graphic {
public:
    Ref<Texture> texture;
    Rect part{0, 0, 1, 1};  // beyond these it repeats, if the texture does
    void Fill(std::vector<Vertex>& corners) const override;
    const Texture* Picture() const override { return texture.Get(); }
    DESCRIBED(RawImage, texture, part)
};

}  // namespace engine
