#pragma once

namespace game {

// One decorative layer behind the field, which shows at most one of its effects.
class ProgressiveMoodVFXLayer : public engine::Component {
public:
    std::vector<engine::Ref<engine::Entity>> _layerEffects;  // in the order of the layer's enumeration, from 2 on

    void TryPlaying(int enumIndex) const;  // 0 hides the layer, 1 is any effect
    void ActivateAtIndex(int index) const;
    DESCRIBED(ProgressiveMoodVFXLayer, _layerEffects)
};

}  // namespace game
