#pragma once
#include "engine/scene/Component.h"

namespace game::vellotap {

// Keeps the object of the attribution service across scenes. Later copies go. Unused in the game.
class AdjustManager final : public engine::Component {
public:
    bool _enableTrackThirdPartySharing = true;
    DESCRIBED(AdjustManager, _enableTrackThirdPartySharing)

private:
    void OnCreated() override;
};

}  // namespace game::vellotap
