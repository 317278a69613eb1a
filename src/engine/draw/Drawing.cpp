#include "engine/draw/Drawing.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/PictureHash.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/draw/SpriteMask.h"
#include "engine/draw/gpu/TexturePlaces.h"
#include "engine/draw/text/Glyphs.h"
#include "engine/scene/World.h"
#include "engine/time/Clock.h"
#include "engine/time/FrameLoop.h"
#include "engine/time/LongFrames.h"

namespace engine {

static void MixIn(std::size_t& hash, const DrawList& list, const Mat4& toClip, const Rect& area,
                  const Color* background) {
    MixIn(hash, list.Points().data(), list.Points().size());
    MixIn(hash, &toClip);
    MixIn(hash, &area);
    if (background) MixIn(hash, background);
    for (const DrawList::Call& call : list.Calls()) {
        MixIn(hash, &call.indices);
        MixIn(hash, call);
    }
}

Drawing& TheDrawing() {
    static PerRun<Drawing> drawing;
    return *drawing;
}
Drawing::Drawing() { TheFrameLoop().Add(Phase::Draw, {this, &Drawing::DrawFrame}); }

void Drawing::Add(Renderer& renderer) {
    renderer.place_ = renderers_.size();
    renderers_.push_back(&renderer);
}
void Drawing::Remove(Renderer& renderer) {
    if (renderer.place_ >= renderers_.size() || renderers_[renderer.place_] != &renderer) return;
    renderers_[renderer.place_] = renderers_.back();
    renderers_[renderer.place_]->place_ = renderer.place_;
    renderers_.pop_back();
}
void Drawing::Add(Camera& camera) { cameras_.push_back(&camera); }
void Drawing::Remove(Camera& camera) { std::erase(cameras_, &camera); }

// ---------------------------------------------------------------- the order
void Drawing::RankHierarchy() {
    const World& world = TheWorld();
    if (hierarchyKnown_ == world.HierarchyChanges()) return;
    hierarchyKnown_ = world.HierarchyChanges();
    std::uint32_t next = 0;
    const auto walk = [&](const Entity& e, const auto& again) -> void {
        if (hierarchy_.size() <= e.Slot()) hierarchy_.resize(e.Slot() + 1024);
        hierarchy_[e.Slot()] = next++;
        for (std::size_t i = 0; i < e.ChildCount(); ++i) again(e.Child(i), again);
    };
    for (const Entity* root : world.Roots()) walk(*root, walk);
}

void Drawing::Sort() {
    RankHierarchy();
    seen_.clear();
    for (Renderer* r : renderers_) {
        const DrawOrder order = r->Order();
        const auto rank = std::uint64_t{static_cast<std::uint32_t>(order.layer)} << 32 |
                          (static_cast<std::uint32_t>(order.order) ^ 0x80000000u);
        seen_.push_back({rank, order.z, hierarchy_[r->Owner().Slot()], r});
    }
    const auto before = [](const Seen& a, const Seen& b) {
        if (a.rank != b.rank) return a.rank < b.rank;
        return a.z != b.z ? a.z > b.z : a.hierarchy < b.hierarchy;
    };
    if (std::is_sorted(seen_.begin(), seen_.end(), before)) return;
    std::sort(seen_.begin(), seen_.end(), before);
    for (std::size_t i = 0; i < seen_.size(); ++i) {  // the next frame begins with this order, and mostly keeps it
        renderers_[i] = seen_[i].renderer;
        renderers_[i]->place_ = i;
    }
}

// ---------------------------------------------------------------- the picture
bool Drawing::HasSlept() {
    const double slept = TheClock().RealWithSleep() - TheClock().Real();
    return slept - std::exchange(slept_, slept) > 0.5;  // less may lie between the two clocks' readings
}
void Drawing::BringAgain() {
    TheGpu().Places().BringAgain();
    TheGlyphs().DrawAgain();
}

void Drawing::DrawFrame() {
    if (!eachFrame || !TheClock().isSeen || !TheGpu().Ready() || TheGpu().IsPainting()) return;
    if (HasSlept() && !TheGpu().IsSoftware()) BringAgain();  // some cards have lost what they held
    TheGpu().Places().ShowAt(TheScreen().shown.width / TheScreen().Size().x);
    TheGpu().BringAndDrop();
    changes_.CountFrame();
    if (keepsPicture && TheGpu().IsSoftware() && renderScale == 1 && !changes_.IsResting()) return DrawChanges();
    const Texture* screen = SmallerScreen();
    // After a frame that did not change, the next is hashed before it is drawn, and skipped if it is the same. While
    // things move that would only be work done twice.
    hasDrawn_ = !isStill_ || DrawAll(screen, true) != shown_;
    if (!hasDrawn_) return;
    const std::size_t drawn = DrawAll(screen);
    if (screen) CopyToWindow(*screen);
    isStill_ = std::exchange(shown_, drawn) == drawn;
}

// Software fills each pixel at a price: only what changed is drawn, into a picture that stays, and that is shown.
void Drawing::DrawChanges() {
    const Vec2 size(TheScreen().shown.width, TheScreen().shown.height);
    if (offscreen_ && offscreen_->Size() != size) offscreen_->Destroy();
    const bool isNew = !offscreen_;
    if (isNew) offscreen_ = Texture::MakeTarget(static_cast<int>(size.x), static_cast<int>(size.y), "kept screen");
    const Texture* screen = offscreen_.Get();

    changes_.Begin();
    const std::size_t drawn = DrawAll(screen, true);
    changes_.End();
    hasDrawn_ = isNew || drawn != shown_;
    if (!hasDrawn_) return;
    const auto changed = changes_.Find(*screen, !isNew && shown_ != 0);
    TheGpu().Limit(changed);
    DrawAll(screen);
    const Rect shown = TheScreen().shown;
    TheGpu().Limit(changed && windowKeeps ? std::optional(Rect{shown.x + changed->x, shown.y + changed->y,
                                                               changed->width, changed->height})
                                          : std::nullopt);
    CopyToWindow(*screen);
    TheGpu().Limit({});
    if (changes_.IsResting()) offscreen_->Destroy();  // nobody keeps it up to date until then
    shown_ = drawn;
    isStill_ = false;
}

Texture* Drawing::SmallerScreen() {
    const Vec2 size = glm::ceil(TheScreen().Size() * renderScale);
    if (offscreen_ && offscreen_->Size() != size) offscreen_->Destroy();
    if (!offscreen_ && renderScale < 1) {
        offscreen_ = Texture::MakeTarget(static_cast<int>(size.x), static_cast<int>(size.y), "smaller screen");
    }
    return offscreen_.Get();
}

void Drawing::CopyToWindow(const Texture& screen) {
    const Vertex corners[] = {
        {{-1, -1, 0}, {0, 0}, {}}, {{1, -1, 0}, {1, 0}, {}}, {{1, 1, 0}, {1, 1}, {}}, {{-1, 1, 0}, {0, 1}, {}}};
    list_.Clear();
    list_.Quads({.texture = &screen}, corners);
    TheGpu().Fill({0, 0, 0, 1});
    TheGpu().Draw(list_, Mat4(1), TheScreen().shown);
}

// The rectangle of the phone's screen in a render target, or in the window without one.
static Rect ShownIn(const Texture* screen) {
    return screen ? Rect{0, 0, screen->Size().x, screen->Size().y} : TheScreen().shown;
}

void Drawing::Submit(const Texture* target, const Mat4& toClip, const Rect& area, const Color* background) {
    Gpu& gpu = TheGpu();
    MixIn(hash_, list_, toClip, area, background);
    if (isDry_) {
        changes_.Add({target, toClip, area, background ? std::optional(*background) : std::nullopt}, list_);
        return;
    }
    gpu.Aim(target);
    if (background) gpu.Fill(*background, &area);
    gpu.Draw(list_, toClip, area);
}

std::size_t Drawing::DrawAll(const Texture* screen, bool isDry) {
    hash_ = 0;
    isDry_ = isDry;
    std::stable_sort(cameras_.begin(), cameras_.end(), [](Camera* a, Camera* b) { return a->depth < b->depth; });
    Sort();
    TheGpu().Aim(screen);
    if (!isDry) TheGpu().Fill({0, 0, 0, 1});
    for (const Camera* camera : cameras_) {
        if (camera->overlay) continue;
        Draw(*camera, *camera, screen);
        for (const Ref<Camera>& over : camera->stack) {
            if (over && over->Active() && over->overlay) Draw(*over, *camera, screen);
        }
    }
    DrawScreen(screen);
    TheGpu().Aim(nullptr);
    return hash_ + TheGpu().Places().Changes();
}

void Drawing::Draw(const Camera& camera, const Camera& base, const Texture* screen) {
    Rect area = base.PixelRect();
    if (area.width < 1 || area.height < 1) return;
    if (!base.target) {  // the phone's screen may be shown smaller or larger
        const Rect shown = ShownIn(screen);
        const Vec2 scale = Vec2(shown.width, shown.height) / TheScreen().Size();
        area = {shown.x + area.x * scale.x, shown.y + area.y * scale.y, area.width * scale.x, area.height * scale.y};
    }
    Fill(camera);
    const bool clears = &camera == &base && camera.clear == CameraClear::Color;
    Submit(base.target ? base.target.Get() : screen, camera.ToClip(), area, clears ? &camera.background : nullptr);
}

const DrawList& Drawing::ListOf(const Camera& camera) {
    Sort();
    Fill(camera);
    return list_;
}
void Drawing::Fill(const Camera& camera) {
    const Rect view = camera.VisibleArea();
    list_.Clear();
    for (const Seen& seen : seen_) {
        const Renderer& r = *seen.renderer;
        if (r.OnScreen() || !r.SeenBy(camera)) continue;
        const Bounds b = r.WorldBounds();
        if (b.center.x + b.extents.x < view.x || b.center.x - b.extents.x > view.Right() ||
            b.center.y + b.extents.y < view.y || b.center.y - b.extents.y > view.Top()) {
            continue;
        }
        Draw(r);
    }
}

void Drawing::Draw(const Renderer& renderer) {
    const Timed timed("drawing", renderer.GetType().name);
    if (renderer.maskUse != MaskUse::None && list_.TakeMasks(this)) {
        for (const SpriteMask* mask : masks_) mask->Draw(list_);
    }
    renderer.Draw(list_);
}

void Drawing::DrawScreen(const Texture* screen) {
    list_.Clear();
    for (const Seen& seen : seen_) {
        if (seen.renderer->OnScreen()) Draw(*seen.renderer);
    }
    onTop(list_);
    const Vec2 size = TheScreen().Size();
    Mat4 toClip(1);  // pixels to -1..1
    toClip[0][0] = 2 / size.x;
    toClip[1][1] = 2 / size.y;
    toClip[2][2] = 0;
    toClip[3] = {-1, -1, 0, 1};
    Submit(screen, toClip, ShownIn(screen), nullptr);
}

std::optional<Pixels> Drawing::Capture() {
    if (!TheGpu().Ready()) return {};
    Texture& screen = Texture::MakeTarget(TheScreen().width, TheScreen().height, "capture");
    DrawAll(&screen);
    Pixels pixels = screen.Read();
    screen.Destroy();
    return pixels;
}

}  // namespace engine
