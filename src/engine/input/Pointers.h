#pragma once
#include "engine/base/PerRun.h"
#include "engine/input/Pointer.h"

namespace engine {

class PointerModule;

// What lies under the fingers, and who turns touches into pointer events.
class Pointers {
public:
    Pointers();
    ~Pointers();

    enum class Place : std::uint8_t { World, Interface };
    void Add(IPointerTargets& targets, Place place = Place::World) { sources_.push_back({&targets, place}); }
    void Remove(IPointerTargets& targets) {
        std::erase_if(sources_, [&](const Source& source) { return source.targets == &targets; });
    }
    std::vector<PointerHit> HitsAt(Vec2 screen) const;  // nearest first
    // Whether it touches the interface, or something in the world that answers touches.
    bool IsOverControl(int finger) const;
    std::optional<Vec2> PlaceOf(const Entity& object) const;

    void SetModule(std::unique_ptr<PointerModule> module);
    const PointerModule& Module() const { return *module_; }
    bool Enabled() const { return enabled_; }
    void SetEnabled(bool on);  // off: presses end, and no touch reaches anything

private:
    void Process();
    struct Source {
        IPointerTargets* targets;
        Place place;
    };
    std::vector<Source> sources_;
    std::unique_ptr<PointerModule> module_, next_;
    bool enabled_ = true;
};

Pointers& ThePointers();

}  // namespace engine
