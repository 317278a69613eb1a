#pragma once
#include <deque>

#include "engine/base/math/Math.h"
#include "engine/base/types/Ref.h"
#include "engine/draw/Pixels.h"
#include "engine/draw/gpu/FreeSpace.h"

namespace engine {

class Texture;
struct Levels;
struct LevelPlan;

// Where the GPU has each texture. Small ones lie together on atlas pages, so that what shows them shares a
// draw call; colours are multiplied by their alpha there, so that edges blend cleanly and light can be added.
class TexturePlaces {
public:
    struct Place {
        const Texture* owner = nullptr;
        unsigned picture = 0;       // its name in OpenGL
        Vec2 origin{0}, extent{1};  // the part of it, from 0 to 1
        int page = -1;              // none: it is there by itself
        FreeSpace::Spot spot{};
        int width = 0, height = 0;
        int rowsMissing = 0;                    // at the top of one that comes bit by bit
        unsigned framebuffer = 0, stencil = 0;  // of a target
    };
    const Place& Of(const Texture& texture);       // brought there when it is not yet
    const Place& WholeOf(const Texture& texture);  // by itself: its coordinates go from 0 to 1
    const Place& White();                          // on a page
    const Place& PlainWhite();                     // by itself
    static LevelPlan PlanOf(const Texture& texture);
    static LevelPlan PlanFor(int width, int height);  // of a plain texture of that size
    // What may be drawn later is brought there beforehand, a little with each frame.
    void Expect(const Texture& texture);
    void BringSome();
    bool IsThere(const Texture& texture);  // whole
    // Somebody will draw it in a moment: a worker decodes it now, whatever else waits.
    static void DecodeSoon(Texture& texture);
    void Forget(const Texture& texture);
    void LetRepeat(const Texture& texture);  // which has shown a part of a page, or was cut at its edges
    void Refresh(const Texture& sheet, int x, int y, const Pixels& part);
    // How large the phone's screen is shown. At half its size nobody would see the largest level of any picture, so
    // none is kept: that saves three quarters of the memory.
    void ShowAt(float scale);
    void BringAgain();  // all but sheets: to draw those is up to whoever wrote them
    float Detail() const { return skipped_ > 0 ? 0.5f : 1; }  // of all but sheets, which are written as they are shown
    Pixels Read(const Texture& texture);                      // a target or a sheet
    std::size_t Changes() const { return changes_; }          // grows whenever a texture that was there is replaced
    void DropEmptyPages();                                    // they stay until then; what is left moves together
    void Clear();                                             // before the context goes
    struct Held {
        std::size_t pages = 0, alone = 0, bytes = 0;
    };
    Held Count() const;

private:
    struct Page {
        unsigned picture;  // 0: dropped, until something is put there again
        FreeSpace space;
    };
    Place* Known(const Texture* owner, std::uint32_t index);
    std::uint32_t New(Place place);
    void Drop(std::uint32_t index);
    void PutOnPage(Place& place, const Levels& picture);
    bool Empty(std::span<const int> emptied, int added);
    static void DropPage(Page& page);
    static void DropPicture(const Place& place);
    Place& Alone(const Texture& texture);  // rows may be missing
    void CopyFromPage(const Place& from, Place& to) const;
    int BringMore(const Texture& texture);  // answers how many pixels; 0: all is there
    static bool SharesAPage(const Texture& texture);
    static int LevelsOf(const Texture& texture);
    int SkippedOf(const Texture& texture) const;
    void BringStrip(Place& place, const Texture& texture) const;
    void PutAlone(Place& place, const Texture& texture) const;
    std::vector<Place> places_;
    std::vector<std::uint32_t> free_;
    std::vector<Page> pages_;
    std::deque<Ref<const Texture>> expected_;
    std::size_t changes_ = 0;
    int skipped_ = 0;  // levels that are left out, the largest first
    Place white_, plainWhite_;
};

}  // namespace engine
