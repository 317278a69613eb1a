#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace game::quillarc {

// The stars of all songs against those that there are to win.
class UICountStar final : public engine::Component {
public:
    engine::Ref<engine::Label> text;
    void CountStar();
    static int GetTotalStars();
    DESCRIBED(UICountStar, text, CountStar)

private:
    void OnEnabled() override;
};

}  // namespace game::quillarc
