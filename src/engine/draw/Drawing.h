#pragma once
#include "engine/base/events/Event.h"
#include "engine/base/types/Ref.h"
#include "engine/draw/FrameChanges.h"
#include "engine/draw/Pixels.h"

namespace engine {

class Camera;
class Renderer;
class SpriteMask;
class Texture;

// The picture of each frame: every camera, by depth, with the renderers it sees.
class Drawing {
public:
    Drawing();
    bool eachFrame = true;     // a host whose window nobody sees draws only what is captured
    float renderScale = 1;     // below 1 frames are drawn that much smaller than the phone's screen, and then enlarged
    bool keepsPicture = true;  // where software draws: the last frame is kept, and only what changed is drawn into it
    bool windowKeeps = false;  // the window still shows the last frame, so only changes are copied there
    // While the picture stays the same nothing is drawn, and the window keeps what it shows.
    bool HasDrawn() const { return hasDrawn_; }  // in this frame
    void Invalidate() { shown_ = 0; }
    void BringAgain();  // pictures and letters, to a GPU that has lost them
    // One frame as it would look now on the phone's own screen; absent where nothing can be drawn.
    std::optional<Pixels> Capture();
    std::vector<Camera*> Cameras() const { return cameras_; }  // active ones, by depth
    // What a camera shows now. Stays until the next call or frame.
    const DrawList& ListOf(const Camera& camera);
    Event<DrawList&> onTop;  // over everything else, in pixels of the phone's screen

    // --- called by renderers and cameras as they go on and off
    void Add(Renderer& renderer);
    void Remove(Renderer& renderer);
    void Add(Camera& camera);
    void Remove(Camera& camera);
    void Add(SpriteMask& mask) { masks_.push_back(&mask); }
    void Remove(SpriteMask& mask) { std::erase(masks_, &mask); }

private:
    struct Seen {
        std::uint64_t rank;  // layer and order
        float z;
        std::uint32_t hierarchy;
        Renderer* renderer;
    };
    bool HasSlept();  // the machine, since the last frame
    void DrawFrame();
    void DrawChanges();
    Texture* SmallerScreen();  // null at full scale
    void CopyToWindow(const Texture& screen);
    std::size_t DrawAll(const Texture* screen, bool isDry = false);  // answers a hash of the picture
    void Submit(const Texture* target, const Mat4& toClip, const Rect& area, const Color* background);
    void Draw(const Camera& camera, const Camera& base, const Texture* screen);
    void DrawScreen(const Texture* screen);
    void Fill(const Camera& camera);
    void Draw(const Renderer& renderer);
    void Sort();
    void RankHierarchy();
    std::vector<Renderer*> renderers_;
    std::vector<Camera*> cameras_;
    std::vector<SpriteMask*> masks_;
    std::vector<Seen> seen_;
    std::vector<std::uint32_t> hierarchy_;  // by slot: the place of an object among all
    std::uint32_t hierarchyKnown_ = 0;
    DrawList list_;
    Ref<Texture> offscreen_;  // where frames are drawn that are smaller than the window, or of which only a part is new
    FrameChanges changes_;
    double slept_ = 0;
    std::size_t hash_ = 0, shown_ = 0;
    bool isDry_ = false, isStill_ = false, hasDrawn_ = false;
};

Drawing& TheDrawing();

}  // namespace engine
