#pragma once
#include "engine/draw/Sprite.h"
#include "engine/motion/Curve.h"

namespace engine {
class Component;
class Entity;
}  // namespace engine

namespace game {

// One member of something on the screen, and what it is in each state.
//
//     { "target": "Text", "property": "Label.color", "stateValues": ["text", "gold"] }
//
// "active" is the object's own switch. Of a vector or colour one part may be meant: "position.x". A member that is not
// there is said once in the log, and left alone.
class VSValue {
public:
    engine::Ref<engine::Entity> target;
    std::string property;
    std::vector<std::string> stateValues;                // as they are written in data
    std::string defaultValue;                            // of states beyond those
    std::vector<engine::Ref<engine::Sprite>> stateRefs;  // of members that are sprites
    engine::Ref<engine::Sprite> defaultRef;
    std::optional<engine::Curve> ownCurve;  // on the way from state to state, in place of the common one

    // Mixed by the weight of each state; what cannot be mixed is that of the heaviest.
    void SetValueAmount(const std::vector<float>& weights);
    void SetState(int state);
    DESCRIBED(VSValue, target, property, stateValues, defaultValue, stateRefs, defaultRef, ownCurve)

private:
    bool Resolve();
    const std::string& TextOf(int state) const;
    engine::Vec4 NumbersOf(int state) const;
    void SetText(int state);
    void SetNumbers(engine::Vec4 numbers);

    bool isResolved_ = false;
    engine::Ref<engine::Component> owner_;    // of the member; none: the object itself
    const engine::Member* member_ = nullptr;  // none: whether it is active
    const engine::Type* type_ = nullptr;      // of the member, or of the part that is meant; null: nothing to set
    std::ptrdiff_t inside_ = 0;               // where that is
};

}  // namespace game
