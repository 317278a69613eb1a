#pragma once
#include "engine/base/Math.h"
#include "engine/draw/Pixels.h"
#include "engine/draw/gpu/Shelves.h"

namespace engine {

class Texture;

// Where the graphics processor has each texture. Small ones lie together on pages, so that what shows them shares a
// draw call; colours are multiplied by their alpha there, so that edges blend cleanly and light can be added.
class TexturePlaces {
public:
    struct Place {
        const Texture* owner = nullptr;
        unsigned picture = 0;       // its name in OpenGL
        Vec2 origin{0}, extent{1};  // the part of it, from 0 to 1
        int page = -1;              // none: it is there by itself
        Shelves::Spot spot{};
        int width = 0, height = 0;
        unsigned framebuffer = 0, stencil = 0;  // of a target
    };
    const Place& Of(const Texture& texture);       // brought there when it is not yet
    const Place& WholeOf(const Texture& texture);  // by itself: its coordinates go from 0 to 1
    const Place& White();                          // on a page
    const Place& PlainWhite();                     // by itself
    void Forget(const Texture& texture);
    void Refresh(const Texture& sheet, int x, int y, const Pixels& part);  // when it is already there
    Pixels Read(const Texture& target);
    void Clear();  // before the context goes

private:
    struct Page {
        unsigned picture;
        Shelves shelves;
    };
    Place* Known(const Texture* owner, std::uint32_t index);
    std::uint32_t New(Place place);
    void Drop(std::uint32_t index);
    void PutOnPage(Place& place, const Pixels& pixels);
    static void DropPicture(const Place& place);
    static void PutAlone(Place& place, const Texture& texture);
    std::vector<Place> places_;
    std::vector<std::uint32_t> free_;
    std::vector<Page> pages_;
    Place white_, plainWhite_;
};

}  // namespace engine
