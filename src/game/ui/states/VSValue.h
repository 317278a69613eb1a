#pragma once
#include "engine/base/math/Math.h"
#include "engine/base/types/Ref.h"
#include "engine/motion/Curve.h"

namespace engine {
class Component;
class Entity;
}  // namespace engine

namespace game {

enum class VSPropertyType : int { Normal = 0, Ignore = 1, Lock = 2 };
DESCRIBED_ENUM(VSPropertyType, Normal, Ignore, Lock)

// One member of something on the screen, and what it is in each state.
//
//     { "target": "Text", "property": "Label.color", "stateValues": ["text", "gold"] }
//     { "target": "Icon", "property": "sprite", "stateRefs": ["pictures/icons/play", "pictures/icons/lock"] }
//
// "active" is the object's own switch. Of a vector or colour one part may be meant: "position.x". A member that is not
// there is said once in the log, and ignored from then on.
class VSValue {
public:
    engine::Ref<engine::Entity> target;
    std::string property;
    VSPropertyType type = VSPropertyType::Normal;
    std::vector<std::string> stateValues;  // as they are written in data
    std::string defaultValue;              // for states without a value of their own
    std::vector<std::string> stateRefs;    // used instead where the member is an asset; "" is none
    std::string defaultRef;
    std::optional<engine::Curve>
        ownCurve;  // for changes of this value, when it should not follow the VisualState's curve

    void SetState(int state) { Set(state, state, 1, state); }
    // A mix of two states. A value that cannot be mixed, like a text, is the new state's.
    void SetToState(int oldState, int newState, float percent) { Set(oldState, newState, percent, newState); }
    // The same for a transition that may turn back: what cannot be mixed is the nearer state's.
    void SetValueAmount(int oldState, int targetState, float amount) {
        Set(oldState, targetState, amount, amount > 0.5f ? targetState : oldState);
    }
    DESCRIBED(VSValue, target, property, type, stateValues, defaultValue, stateRefs, defaultRef, ownCurve)

private:
    struct Value {  // the value of one state, read from its text once
        std::string text;
        std::optional<engine::Vec4> numbers;  // none: the text makes no sense
        std::shared_ptr<engine::Object> asset;
    };
    bool Resolve();
    bool FindMember();
    Value Read(const std::string& text) const;
    const Value& ValueOf(int state) const {
        return values_[std::min(static_cast<std::size_t>(state), values_.size() - 1)];
    }
    void Set(int from, int to, float amount, int unmixed);
    void Write(void* at, const Value& value, engine::Vec4 numbers) const;

    std::optional<engine::Ref<engine::Component>> owner_;  // whose member it is; nothing: the object's own "active"
    const engine::Member* member_ = nullptr;               // null for "active"
    const engine::Type* type_ = nullptr;                   // of the member, or of the part that is meant
    std::ptrdiff_t inside_ = 0;                            // where that part lies in the member
    std::vector<Value> values_;                            // the default last
};

}  // namespace game
