/*
 * Builds an object for each bone and slot of its data, then moves and colours them as a clip
 * plays. Play binds a clip to these objects once and starts it; Step advances it, shows it, calls
 * its marks and goes on to the queue or the next round. What Step calls may start another clip or
 * rebuild the figure, so Play and Build raise `changes_`, by which Step notices and stops.
 */
#include "engine/motion/skeletons/Skeleton.h"

#include "engine/base/Log.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Movers.h"
#include "engine/motion/animators/BoundClip.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

namespace engine {

Skeleton::~Skeleton() = default;

void Skeleton::OnEnabled() {
    Movers<Skeleton>::All().Add(*this);
    if (built_ != data_) Build();
    if (!clip.empty()) Play(clip, loops);
}
void Skeleton::OnDisabled() { Movers<Skeleton>::All().Remove(*this); }

// While inactive the data is just kept; OnEnabled finds that it differs from `built_` and builds
// then.
void Skeleton::SetData(Ref<SkeletonData> data) {
    data_ = data;
    if (Active() && built_ != data_) Build();
}

// ---------------------------------------------------------------- the figure
void Skeleton::Build() {
    for (const auto* old : {&slots_, &bones_}) {
        for (const Ref<Entity>& one : *old) {
            if (one) Destroy(*one);
        }
    }
    bones_.clear(), slots_.clear(), clips_.clear(), queue_.clear(), playing_.clear();
    bound_.reset();
    ++changes_;
    built_ = data_;
    if (!data_) return;
    // Looks among the objects made so far, so a bone must come after its parent in the data.
    // Otherwise an error is logged and it hangs on the skeleton's own object.
    const auto hang = [&](const std::string& name, const std::string& on) {
        Entity* parent = on.empty() ? &Owner() : Find(on);
        if (!parent) LogError("the skeleton of " + Owner().name + " has no bone " + on);
        return Ref<Entity>(Create(name, parent ? parent : &Owner()));
    };
    for (const Bone& bone : data_->bones) bones_.push_back(hang(bone.name, bone.parent));
    const bool onCanvas = Canvas::Of(Owner());
    for (const BoneSlot& slot : data_->slots) {
        slots_.push_back(hang(slot.name, onCanvas ? std::string() : slot.bone));
        if (onCanvas) slots_.back()->Add<Image>().takesTouches = false;
        else slots_.back()->Add<SpriteRenderer>().sortingOrder = sortingOrder + static_cast<int>(slots_.size());
    }
    Pose();
    Show();
}
Entity* Skeleton::Find(std::string_view name) const {
    for (const auto* list : {&bones_, &slots_}) {
        for (const Ref<Entity>& one : *list) {
            if (one && one->name == name) return one.Get();
        }
    }
    return nullptr;
}

static void Put(Entity& e, const auto& at) {
    e.SetLocalPosition({at.at, 0});
    e.SetLocalAngles({0, 0, at.angle});
    e.SetLocalScale({at.scale, 1});
}
void Skeleton::Pose() {
    for (std::size_t i = 0; i < bones_.size(); ++i) {
        if (bones_[i]) Put(*bones_[i], data_->bones[i]);
    }
    for (std::size_t i = 0; i < slots_.size(); ++i) {
        if (!slots_[i]) continue;
        const BoneSlot& slot = data_->slots[i];
        Put(*slots_[i], slot);
        if (auto* renderer = slots_[i]->Get<SpriteRenderer>()) renderer->sprite = slot.sprite;
        if (auto* image = slots_[i]->Get<Image>()) image->sprite = slot.sprite;
    }
}

void Skeleton::Show() {
    const auto each = [&](auto act) {
        for (std::size_t i = 0; i < slots_.size(); ++i) {
            if (!slots_[i]) continue;
            if (auto* renderer = slots_[i]->Get<SpriteRenderer>()) act(*renderer, data_->slots[i]);
            if (auto* image = slots_[i]->Get<Image>()) act(*image, data_->slots[i]);
        }
    };
    // The slot's own colour comes back before the clip, as `color` is multiplied in afterwards:
    // without this a half would be a quarter after the next call. On a canvas the place is reset
    // too, because Carry has replaced it with one relative to the skeleton's object.
    each([](auto& shown, const BoneSlot& slot) {
        shown.color = slot.color;
        if constexpr (std::is_same_v<std::decay_t<decltype(shown)>, Image>) Put(shown.Owner(), slot);
    });
    if (bound_) bound_->Show(part_);
    each([&](auto& shown, const BoneSlot& slot) {
        shown.color = shown.color * color;
        if constexpr (std::is_same_v<std::decay_t<decltype(shown)>, Image>) {  // as large as in the world
            Carry(shown, slot);
            if (!shown.sprite) return;
            shown.Box().SetPivot(shown.sprite->Facts().pivot);
            shown.Box().SetSize(shown.sprite->Size());
        }
    });
}

// A canvas draws parents before children, but a hand in front may hang on an arm behind. So pictures lie beside each
// other there, in their order, and are carried to where their bones have them.
void Skeleton::Carry(Image& picture, const BoneSlot& slot) const {
    Entity& e = picture.Owner();
    Vec3 at = e.LocalPosition(), scale = e.LocalScale();
    float angle = e.LocalAngles().z;
    // Goes outwards, taking the place from each bone's space into its parent's: (1, 0) on a bone
    // at (2, 0), scaled by 2 and turned by 90 degrees, becomes (2, 2). A bone mirrored on one axis
    // reverses the angle. The picture does not lie below its bones here, so an inactive one hides
    // it through its alpha.
    for (const Entity* bone = Find(slot.bone); bone && bone != &Owner(); bone = bone->Parent()) {
        const Vec3 size = bone->LocalScale();
        at = bone->LocalPosition() + bone->LocalRotation() * (size * at);
        angle = bone->LocalAngles().z + (size.x * size.y < 0 ? -angle : angle);
        scale *= size;
        if (!bone->OwnActive()) picture.color.a = 0;
    }
    e.SetLocalPosition(at);
    e.SetLocalAngles({0, 0, angle});
    e.SetLocalScale(scale);
}

// ---------------------------------------------------------------- its clips
void Skeleton::Play(const std::string& name, bool loop) {
    if (!data_ || !Active()) return;
    const auto found = data_->clips.find(name);
    if (found == data_->clips.end()) return LogWarning("the skeleton of " + Owner().name + " has no clip " + name);
    std::shared_ptr<BoundClip>& bound = clips_[name];
    if (!bound) {
        bound = std::make_shared<BoundClip>(
            found->second, Owner(), [&](std::string_view path) { return path.empty() ? &Owner() : Find(path); });
    }
    bound_ = bound;
    playing_ = name;
    loop_ = loop;
    part_ = 0;
    isNew_ = true;
    queue_.clear();
    ++changes_;
    // A clip moves just what its tracks name; the pose clears what the last clip left elsewhere.
    Pose();
    Show();
}
void Skeleton::Then(const std::string& name, bool loop) {
    if (playing_.empty()) Play(name, loop);
    else queue_.push_back({name, loop});
}

void Skeleton::Step(const Clock& clock) {
    double left = clock.delta * speed;
    // Time that a finished clip does not need goes to the next: 0.2 seconds at part 0.8 of a
    // half-second clip leave 0.1. The least length avoids a division by zero and lets a looping
    // clip of no length use up its time.
    while (bound_ && data_) {
        const std::shared_ptr<BoundClip> now = bound_;  // may be dropped by what it calls
        const double seconds = std::max(now->Clip().seconds, 1e-4f);
        const std::uint32_t changes = changes_;
        const auto goesOn = [&] { return !Ended() && changes == changes_; };
        const double from = part_;
        part_ = std::min(from + left / seconds, 1.0);
        left -= (part_ - from) * seconds;
        Show();
        now->Pass(from, part_, std::exchange(isNew_, false), goesOn);
        // A clip that already stood at its end does not report it again.
        if (!goesOn() || part_ < 1 || from >= 1) return;
        // A copy, because a handler may call Play, which changes `playing_`.
        ended(std::string(playing_));
        if (!goesOn()) return;
        if (!queue_.empty()) {
            // Play clears the queue, so the next entry and the rest are copied first, and the rest
            // is put back.
            const std::vector<Next> rest(queue_.begin() + 1, queue_.end());
            const Next next = queue_.front();
            Play(next.name, next.loop);
            queue_ = rest;
        } else if (loop_) {
            // Marks at the very start are due again in the new round.
            part_ = 0;
            isNew_ = true;
        } else {
            return;
        }
    }
}

}  // namespace engine
