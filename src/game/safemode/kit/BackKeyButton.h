#pragma once
#include "engine/scene/Component.h"

namespace game::safemode {

// Presses the button on its object when the player presses the back key: on the way back of a small game's screen. Of
// several screens over each other, the one that was opened last answers.
class BackKeyButton final : public engine::Component {
public:
    DESCRIBED(BackKeyButton)

private:
    void OnEnabled() override;
    void OnFrame() override;
    bool Usable() const;
    std::uint64_t since_ = 0;  // the frame in which its screen was opened, maybe by the same press
    int order_ = 0;            // the later it was opened, the higher
};

}  // namespace game::safemode
