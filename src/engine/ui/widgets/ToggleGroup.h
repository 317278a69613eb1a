#pragma once
#include "engine/scene/Component.h"

namespace engine {

class Toggle;

// A group of toggles of which only one is on: those that name it. Unless it `allowsNone`, the last one stays on:
// tapping it says "on" again.
class ToggleGroup final : public Component {
public:
    bool allowsNone = false;
    Toggle* Lit() const;
    std::vector<Toggle*> All() const;  // the active ones, in the order they became so

private:
    friend class Toggle;
    std::vector<Ref<Toggle>> toggles_;
    DESCRIBED(ToggleGroup, allowsNone)
};

}  // namespace engine
