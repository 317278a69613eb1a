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

    void Add(IPointerTargets& targets) { targets_.push_back(&targets); }
    void Remove(IPointerTargets& targets) { std::erase(targets_, &targets); }
    std::vector<PointerHit> HitsAt(Vec2 screen) const;  // nearest first
    bool IsOver(int finger) const;                      // whether anything is under it
    std::optional<Vec2> PlaceOf(const Entity& object) const;

    void SetModule(std::unique_ptr<PointerModule> module);
    const PointerModule& Module() const { return *module_; }
    bool Enabled() const { return enabled_; }
    void SetEnabled(bool on);  // off: presses end, and no touch reaches anything

private:
    void Process();
    std::vector<IPointerTargets*> targets_;
    std::unique_ptr<PointerModule> module_, next_;
    bool enabled_ = true;
};

Pointers& ThePointers();

}  // namespace engine
