/*
 * Fits canvases to the screen or a camera, and turns the objects below a root canvas into a flat
 * list of pieces that serves both drawing and touch. Gather walks the tree depth first and fills
 * pieces_ and clips_; entries refer to each other by index, with -1 for none. Draw and Collect
 * each gather anew, so an index holds only until the next Gather. An inner canvas asks the one
 * above for its camera, mode and pixel scale, and unless it sorts by itself its pieces are
 * gathered there as well.
 */
#include "engine/ui/Canvas.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/effects/Fading.h"
#include "engine/ui/effects/Mask.h"
#include "engine/ui/widgets/Control.h"

namespace engine {
namespace {
constexpr float kEverywhere = 1e6f;
}

// ---------------------------------------------------------------- where it is
void Canvas::OnCreated() {
    // Entered here as well as in OnEnabled, so that Of already finds the canvas and the box has
    // its size before it is enabled.
    RectBox::On(Owner()).parts.canvas = this;
    Fit();
}
void Canvas::OnEnabled() {
    RectBox::On(Owner()).parts.canvas = this;
    TheCanvases().Add(*this);
    Fit();
    Renderer::OnEnabled();
}
void Canvas::OnDisabled() {
    Renderer::OnDisabled();
    TheCanvases().Remove(*this);
    RectBox* box = RectBox::Of(Owner());
    // Cleared only while the entry is its own; another canvas may have entered itself since.
    if (box && box->parts.canvas == this) box->parts.canvas = nullptr;
}

Canvas* Canvas::Of(const Entity& object) {
    for (const Entity* e = &object; e; e = e->Parent()) {
        const RectBox* box = RectBox::Of(*e);
        if (box && box->parts.canvas) return box->parts.canvas;
    }
    return nullptr;
}
// Starts at the parent, since Of would otherwise find the canvas itself.
static Canvas* Above(const Canvas& canvas) {
    const Entity* parent = canvas.Owner().Parent();
    return parent ? Canvas::Of(*parent) : nullptr;
}
// This concerns drawing only: an inner canvas that sorts draws itself, yet still follows the
// outermost one for camera, mode and pixel scale.
bool Canvas::IsRoot() const { return sorts || !Above(*this); }

Camera* Canvas::SeenThrough() const {
    if (const Canvas* above = Above(*this)) return above->SeenThrough();
    return camera ? camera.Get() : Camera::Main();
}
bool Canvas::UsesScreen() const {
    if (const Canvas* above = Above(*this)) return above->UsesScreen();
    return mode == CanvasMode::Screen || (mode == CanvasMode::Camera && !SeenThrough());
}
bool Canvas::OnScreen() const { return UsesScreen(); }

void Canvas::Fit() {
    // A World canvas keeps the size and place it was given, and an inner one is not fitted to the
    // screen at all.
    if (mode == CanvasMode::World || Above(*this)) return;
    const Camera* through = mode == CanvasMode::Camera ? SeenThrough() : nullptr;
    const Rect area = through ? through->PixelRect() : Rect{0, 0, TheScreen().Size().x, TheScreen().Size().y};
    // Both maxima keep zero out of the divisions and logarithms below, as with a window that has
    // no height.
    const Vec2 pixels = glm::max(Vec2(area.width, area.height), Vec2(1)), fit = pixels / glm::max(reference, Vec2(1));
    float factor = scale;
    if (factor <= 0) {
        // A screen of 1080 by 2400 against 1080 by 1920 gives fit (1, 1.25). Expand takes 1, so
        // the box is 1080 by 2400; Shrink takes 1.25, so it is 864 by 1920. Blend mixes
        // logarithms, so that half and double cancel out: fits of 0.5 and 2 at blend 0.5 give 1,
        // where a plain mean would give 1.25.
        if (match == CanvasMatch::Expand) factor = std::min(fit.x, fit.y);
        else if (match == CanvasMatch::Shrink) factor = std::max(fit.x, fit.y);
        else factor = std::exp2(glm::mix(std::log2(fit.x), std::log2(fit.y), blend));
    }
    Entity& e = Owner();
    // An orthographicSize of 5 over 1000 pixels makes 10 / 1000 = 0.01 world units for a pixel.
    const float unit = through ? 2 * through->orthographicSize / pixels.y : 1;  // of the world, for a pixel
    const Vec3 above = e.Parent() ? e.Parent()->WorldScale() : Vec3(1);
    // Dividing by the parent's scale makes the world scale come out as factor * unit wherever the
    // canvas hangs. A parent scale of 0 counts as 1 to avoid dividing by it.
    const Vec3 size = Vec3(factor * unit) / Vec3(above.x ? above.x : 1, above.y ? above.y : 1, above.z ? above.z : 1);
    // Without a camera the centre goes to half the screen's size, which makes world coordinates
    // equal to screen pixels; ToScreen and ToWorld rely on that.
    const Vec3 place = through ? through->ViewportToWorld({0.5f, 0.5f, distance}) : Vec3(pixels / 2.0f, 0);
    RectBox& box = RectBox::On(e);
    // The pivot has to be the centre because `place` is one. As this runs each frame, pivot,
    // scale, rotation and position are set only where they differ.
    if (box.Pivot() != Vec2(0.5f)) box.SetPivot(Vec2(0.5f));
    box.SetSize(pixels / factor);
    if (e.LocalScale() != size) e.SetLocalScale(size);
    if (through && e.Rotation() != through->Owner().Rotation()) e.SetRotation(through->Owner().Rotation());
    if (e.Position() != place) e.SetPosition(place);
}

// Reverses the `unit` of Fit: a world scale of 0.02 under a camera 1000 pixels high with
// orthographicSize 5 gives 0.02 * 1000 / 10 = 2 pixels. The scale is that of the outermost canvas,
// so an inner one's own scale does not count.
float Canvas::PixelsPerUnit() const {
    if (const Canvas* above = Above(*this)) return above->PixelsPerUnit();
    const float unit = std::abs(Owner().WorldScale().x);
    if (UsesScreen()) return unit;
    const Camera* through = SeenThrough();
    return through ? unit * through->PixelRect().height / (2 * through->orthographicSize) : 1;
}
float Canvas::PixelsOf(const Entity& object) {
    const Canvas* canvas = Of(object);
    return canvas ? canvas->PixelsPerUnit() : 1;
}
Vec2 Canvas::ToScreen(Vec3 world) const {
    const Camera* through = UsesScreen() ? nullptr : SeenThrough();
    return Vec2(through ? through->WorldToScreen(world) : world);
}
Vec3 Canvas::ToWorld(Vec2 screen) const {
    const Camera* through = UsesScreen() ? nullptr : SeenThrough();
    return through ? through->ScreenToWorld({screen, distance}) : Vec3(screen, 0);
}
// An object on no canvas is treated like one on a Screen canvas: the screen point is its world
// point.
Vec2 Canvas::PointOn(const Entity& object, Vec2 screen) {
    const Canvas* canvas = Of(object);
    return Vec2(object.ToLocal(canvas ? canvas->ToWorld(screen) : Vec3(screen, 0)));
}

Bounds Canvas::WorldBounds() const { return {Owner().Position(), Vec3(kEverywhere)}; }  // children may lie anywhere
bool Canvas::SeenBy(const Camera& one) const {
    const Canvas* above = Above(*this);
    // The outermost canvas decides: in mode Camera only its own camera may show it, in other modes
    // the camera makes no difference here.
    const bool own = above ? above->SeenBy(one) : mode != CanvasMode::Camera || SeenThrough() == &one;
    return own && Renderer::SeenBy(one);
}

// ---------------------------------------------------------------- what is on it
struct Canvas::Surroundings {
    float alpha = 1;
    bool touchable = true;
    // `mask` and `soft` are indexes into pieces_, `clip` is one into clips_.
    int mask = -1, clip = -1, soft = -1;
    std::uint8_t level = 0;
};

void Canvas::Gather() const {
    pieces_.clear();
    clips_.clear();
    Surroundings around;
    // The walk begins at this canvas, so the fading by controls and groups further up is collected
    // first. Masks and clips above are not carried over.
    for (const Entity* e = Owner().Parent(); e; e = e->Parent()) {  // an inner one that sorts by itself
        const RectBox* box = RectBox::Of(*e);
        if (box && box->parts.control) around.alpha *= box->parts.control->Alpha();
    }
    if (const Entity* parent = Owner().Parent()) {
        // Asked from the parent on, because the walk applies the owner's own group; starting at
        // the owner would count it twice.
        around.alpha *= CanvasGroup::AlphaOf(*parent);
        around.touchable = CanvasGroup::TakesTouches(*parent);
    }
    Gather(Owner(), around);
}

// `around` comes by value: what an object changes reaches its children but not its siblings. The
// order of pushing is the order of drawing, so parents lie below their children and earlier
// siblings below later ones.
void Canvas::Gather(const Entity& object, Surroundings around) const {
    const RectBox* box = RectBox::Of(object);
    int maskEnds = -1;
    if (box) {
        const BoxParts& on = box->parts;
        if (on.canvas && on.canvas != this && on.canvas->sorts) return;  // draws itself
        if (on.group) {
            // This drops all that was gathered so far, the alpha of controls above included.
            if (on.group->ignoresParents) around.alpha = 1, around.touchable = true;
            around.alpha *= on.group->alpha;
            around.touchable = around.touchable && on.group->blocksTouches;
        }
        if (on.control) around.alpha *= on.control->Alpha();
        // A frame that is not inverted becomes a rectangle to clip by, and needs no mask pieces.
        const bool cuts = on.mask && on.mask->frame && !on.mask->inverted;
        // The mask's own graphics go in before `around` changes, so they are cut by outer masks
        // but not by their own.
        if (!on.mask || on.mask->showsGraphic) {
            for (const Graphic* graphic : on.graphics) {
                pieces_.push_back({Piece::Is::Shape, box, graphic, around.alpha, around.touchable, around.mask,
                                   around.clip, around.soft, around.level});
            }
        }
        if (cuts) {
            around.clip = AddClip(*box, *on.mask, around.clip);
        } else if (on.mask && on.mask->soft && !on.graphics.empty()) {
            // The index is taken before the push and so names the new piece. It also joins the
            // `mask` chain, which lets Meets test it for touches, but `level` stays as it is
            // because a Soft piece draws nothing itself.
            around.soft = static_cast<int>(pieces_.size());
            pieces_.push_back({.is = Piece::Is::Soft, .box = box, .graphic = on.graphics[0], .mask = around.mask});
            around.mask = around.soft;
        } else if (on.mask) {
            // Everything below gets this index and one level more, until the MaskEnd piece that
            // follows the children.
            maskEnds = static_cast<int>(pieces_.size());
            pieces_.push_back({Piece::Is::Mask, box, nullptr, 1, false, around.mask, around.clip, -1, around.level});
            around.mask = maskEnds;
            ++around.level;
        }
    }
    for (std::size_t i = 0; i < object.ChildCount(); ++i) {
        const Entity& child = object.Child(i);
        if (child.Active()) Gather(child, around);
    }
    if (maskEnds < 0) return;
    // Copied rather than referred to, since push_back may move the vector's storage. The end keeps
    // the level of the beginning, from which DrawMask derives the one to lower.
    Piece end = pieces_[static_cast<std::size_t>(maskEnds)];
    end.is = Piece::Is::MaskEnd;
    pieces_.push_back(end);
}

int Canvas::AddClip(const RectBox& box, const Mask& mask, int outer) const {
    Clip clip;
    // `frame` stays uncut for the fading at its edges, while `area` shrinks to what the outer
    // clips leave. A frame from x 0 to 100 in an outer area from 60 to 200 leaves 60 to 100, so a
    // width of 40; frames that do not meet leave 0 rather than a negative width.
    clip.area = clip.frame = box.WorldArea();
    // Brought to world units, as the corners are already in the world when they fade.
    clip.fades = mask.fades * std::abs(box.Owner().WorldScale().x);
    clip.outer = outer;
    if (outer >= 0) {
        const Rect &a = clip.frame, &b = clips_[static_cast<std::size_t>(outer)].area;
        const Vec2 low(std::max(a.x, b.x), std::max(a.y, b.y));
        const Vec2 high(std::min(a.Right(), b.Right()), std::min(a.Top(), b.Top()));
        clip.area = {low.x, low.y, std::max(0.0f, high.x - low.x), std::max(0.0f, high.y - low.y)};
    }
    clips_.push_back(clip);
    return static_cast<int>(clips_.size()) - 1;
}

// ---------------------------------------------------------------- drawing
void Canvas::Draw(DrawList& list) const {
    // A canvas that is no root is gathered by the one above; drawing it here too would show it
    // twice.
    if (!IsRoot()) return;
    Gather();
    for (const Piece& piece : pieces_) {
        if (piece.is == Piece::Is::Shape) piece.graphic->Prepare();
    }
    // Soft pieces are passed over: the shapes they cover look them up by index.
    for (const Piece& piece : pieces_) {
        if (piece.is == Piece::Is::Shape) Draw(list, piece);
        else if (piece.is != Piece::Is::Soft) DrawMask(list, piece);
    }
}

// The corners of a graphic in the world.
std::vector<Vertex>& Canvas::Shape(const Graphic& graphic, float alpha) const {
    // The buffer is shared by all calls on a thread, so the result holds only until the next call;
    // whoever needs it longer copies it.
    thread_local std::vector<Vertex> corners;
    corners.clear();
    graphic.Fill(corners);
    // Effects see the graphic's local coordinates, so they must run before the corners go to the
    // world.
    for (const GraphicEffect* effect : graphic.Box().parts.effects) effect->Change(corners, graphic);
    const Mat4& world = graphic.Owner().WorldMatrix();
    const Vec3 x(world[0]), y(world[1]), z(world[2]), origin(world[3]);
    // Rounded to 0..255: an alpha of 0.5 becomes 128, and a corner alpha of 200 then becomes (200
    // * 128 + 127) / 255 = 100.
    const auto part = static_cast<std::uint32_t>(std::clamp(alpha, 0.0f, 1.0f) * 255 + 0.5f);
    for (Vertex& v : corners) {
        v.at = origin + x * v.at.x + y * v.at.y + z * v.at.z;
        if (part != 255) v.color.a = static_cast<std::uint8_t>((v.color.a * part + 127) / 255);
    }
    return corners;
}

void Canvas::Draw(DrawList& list, const Piece& piece) const {
    const Graphic& graphic = *piece.graphic;
    // This is about half a step of an 8 bit alpha.
    if (piece.alpha * graphic.color.a < 0.002f) return;
    std::vector<Vertex>& corners = Shape(graphic, piece.alpha);
    Paint paint{.texture = graphic.Picture(), .blend = graphic.blend};
    if (graphic.material) {
        paint.material = graphic.material.Get();
        paint.object = &graphic.Owner().WorldMatrix();
        if (!graphic.values.Empty()) paint.values = &graphic.values;
    }
    // A soft mask works through the material, so a graphic that brings its own keeps that and is
    // not faded by the mask.
    if (!graphic.material && piece.soft >= 0) {
        const Piece& soft = pieces_[static_cast<std::size_t>(piece.soft)];
        if (const Mask* mask = soft.box->parts.mask) {
            paint.material = &mask->GetMaterial(*soft.graphic);
            paint.values = &mask->Values();
            paint.object = &soft.box->Owner().WorldMatrix();
        }
    }
    // Each clip around fades by its own uncut frame, hence the walk outwards. The hard cut below
    // needs the innermost area only, which already holds the outer ones.
    for (int i = piece.clip; i >= 0; i = clips_[static_cast<std::size_t>(i)].outer) {
        const Clip& clip = clips_[static_cast<std::size_t>(i)];
        if (clip.fades != Vec4(0)) FadeAtEdges(corners, clip.frame, clip.fades);
    }
    if (piece.clip >= 0) paint.clip = &clips_[static_cast<std::size_t>(piece.clip)].area;
    if (piece.level > 0) paint.masking = Masking::Inside, paint.level = piece.level;
    list.Quads(paint, corners);
}

// A mask at level n raises its graphics to n + 1, the level its children are drawn at, and its
// MaskEnd lowers n + 1 again everywhere. An inverted one raises everything first and then lowers
// its graphics, which leaves the surroundings at n + 1.
void Canvas::DrawMask(DrawList& list, const Piece& piece) const {
    list.TakeMasks(this);
    const Vec3 at = Owner().Position();
    const Tint any(Color{1, 1, 1, 0});
    const Vertex all[] = {{at + Vec3(-kEverywhere, -kEverywhere, 0), {0, 0}, any},
                          {at + Vec3(kEverywhere, -kEverywhere, 0), {1, 0}, any},
                          {at + Vec3(kEverywhere, kEverywhere, 0), {1, 1}, any},
                          {at + Vec3(-kEverywhere, kEverywhere, 0), {0, 1}, any}};
    const auto inside = static_cast<std::uint8_t>(piece.level + 1);
    if (piece.is == Piece::Is::MaskEnd) return list.Quads({.masking = Masking::Lower, .level = inside}, all);

    const Mask* mask = piece.box->parts.mask;
    const bool inverted = mask && mask->inverted;
    if (inverted) list.Quads({.masking = Masking::Raise, .level = piece.level}, all);
    for (const Graphic* graphic : piece.box->parts.graphics) {
        // Shape gets alpha 1, so fading a group does not weaken its masks. The corner alpha then
        // carries leastAlpha instead of the graphic's opacity.
        std::vector<Vertex> corners = Shape(*graphic, 1);
        for (Vertex& v : corners) v.color = Color{1, 1, 1, mask ? mask->leastAlpha : 0};
        list.Quads({.texture = graphic->Picture(),
                    .masking = inverted ? Masking::Lower : Masking::Raise,
                    .level = inverted ? inside : piece.level},
                   corners);
    }
}

// ---------------------------------------------------------------- fingers
static bool IsTouched(const Graphic& graphic, Vec3 world) {
    const Mat4& shown = graphic.Owner().WorldMatrix();
    const bool hasArea = Vec3(shown[0]) != Vec3(0) && Vec3(shown[1]) != Vec3(0);  // or every place would be its own
    return hasArea && graphic.Touches(Vec2(graphic.Owner().ToLocal(world)));
}
bool Canvas::Meets(const Piece& piece, Vec3 world) const {
    if (piece.clip >= 0 && !clips_[static_cast<std::size_t>(piece.clip)].area.Contains(Vec2(world))) return false;
    // Follows the masks outwards, soft ones included; a place must pass each of them.
    for (int i = piece.mask; i >= 0; i = pieces_[static_cast<std::size_t>(i)].mask) {
        const RectBox& box = *pieces_[static_cast<std::size_t>(i)].box;
        const auto& shape = box.parts.graphics;
        const bool inside = std::any_of(shape.begin(), shape.end(), [&](Graphic* g) { return IsTouched(*g, world); });
        // Rejects a place outside a plain mask (false == false) and one inside an inverted mask
        // (true == true).
        if (inside == (box.parts.mask && box.parts.mask->inverted)) return false;
    }
    return IsTouched(*piece.graphic, world);
}

void Canvas::Collect(Vec2 screen, int drawnBefore, std::vector<PointerHit>& hits) const {
    // Comes before the return below, because Canvases::Collect reads Count afterwards even if
    // nothing could be hit.
    Gather();
    const Camera* through = UsesScreen() ? nullptr : SeenThrough();
    if (!through && !UsesScreen()) return;
    const Vec3 world = ToWorld(screen);
    const DrawOrder order = Order();
    for (std::size_t i = 0; i < pieces_.size(); ++i) {
        const Piece& piece = pieces_[i];
        if (piece.is != Piece::Is::Shape || !piece.touchable || !piece.graphic->TakesTouches()) continue;
        if (!Meets(piece, world)) continue;
        PointerHit hit;
        hit.object = piece.graphic->Owner();
        hit.world = {Vec2(world), piece.graphic->Owner().Position().z};
        // Infinity exceeds the depth of any camera, in keeping with Screen canvases lying over all
        // that cameras show.
        hit.camera = through ? through->depth : std::numeric_limits<float>::infinity();
        hit.sortingLayer = order.layer;
        hit.sortingOrder = order.order;
        hit.z = order.z;
        // Mask pieces count too, which leaves gaps but keeps the order: after a canvas of 5
        // pieces, piece 2 of the next one gets 7.
        hit.drawn = drawnBefore + static_cast<int>(i);
        hits.push_back(hit);
    }
}

}  // namespace engine
