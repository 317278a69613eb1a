#pragma once
#include "engine/scene/Component.h"

namespace game::vellotap {

// Guards against a second object of the same name, and may keep its own across scene loads.
class ObjectSupport final : public engine::Component {
public:
    static constexpr int kCreationOrder = -7000;  // before the components of a copy that is not wanted

    bool isStatic = false, isDontDestroy = false;
    DESCRIBED(ObjectSupport, isStatic, isDontDestroy)

private:
    void OnCreated() override;
};

}  // namespace game::vellotap
