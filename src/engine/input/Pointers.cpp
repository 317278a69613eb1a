/*
 * Collects what the registered target sources have under a screen point, sorts it nearest first,
 * and in the input phase of the frame lets the current pointer module work while touches are
 * enabled. Sources are held as plain pointers, so each must be removed before it goes. A newly set
 * module waits in next_ and takes over at the start of the next Process().
 */
#include "engine/input/Pointers.h"

#include "engine/input/Input.h"
#include "engine/input/PointerModule.h"
#include "engine/scene/Entity.h"
#include "engine/time/FrameLoop.h"

namespace engine {

Pointers& ThePointers() {
    static PerRun<Pointers> pointers;
    return *pointers;
}

// Larger camera, layer, order and drawn values are nearer, hence the minus signs, while a smaller
// z is nearer. Earlier fields decide first: z counts only when camera, layer and order are equal.
bool PointerHit::IsNearerThan(const PointerHit& other) const {
    return std::tuple(-camera, -sortingLayer, -sortingOrder, z, -drawn) <
           std::tuple(-other.camera, -other.sortingLayer, -other.sortingOrder, other.z, -other.drawn);
}

Pointers::Pointers() : module_(std::make_unique<PointerModule>()) {
    TheInput();  // its step of the frame comes first
    TheFrameLoop().Add(Phase::Input, {this, &Pointers::Process});
}
Pointers::~Pointers() = default;

void Pointers::SetModule(std::unique_ptr<PointerModule> module) { next_ = std::move(module); }

void Pointers::SetEnabled(bool on) {
    enabled_ = on;
    if (!on) module_->EndPresses();
}

void Pointers::Process() {
    if (next_) {  // not at once: a handler that runs in the old module may have asked for it
        module_->EndPresses();
        module_ = std::move(next_);
    }
    if (enabled_) module_->Process();
}

std::vector<PointerHit> Pointers::HitsAt(Vec2 screen) const {
    std::vector<PointerHit> hits;
    for (const Source& source : sources_) source.targets->Collect(screen, hits);
    for (PointerHit& hit : hits) hit.screen = screen;
    // Stable, so hits that tie keep the order in which their sources were added.
    std::stable_sort(hits.begin(), hits.end(), [](auto& a, auto& b) { return a.IsNearerThan(b); });
    return hits;
}
bool Pointers::IsOverControl(int finger) const {
    const Touch* touch = TheInput().Find(finger);
    return touch && std::ranges::any_of(sources_, [&](const Source& source) {
               std::vector<PointerHit> hits;
               source.targets->Collect(touch->position, hits);
               return std::ranges::any_of(hits, [&](const PointerHit& hit) {
                   return source.place == Place::Interface || PointerModule::Answers(*hit.object);
               });
           });
}
std::optional<Vec2> Pointers::PlaceOf(const Entity& object) const {
    for (const Source& source : sources_) {
        if (const auto place = source.targets->PlaceOf(object)) return place;
    }
    return {};
}

}  // namespace engine
