#pragma once

namespace game {

// Scales the trails below it, which take no notice of their objects' scale.
class ParticleScale : public engine::Component {
public:
    void ScaleTrailRenderers(float scaleFactor) const;
    DESCRIBED(ParticleScale, ScaleTrailRenderers)
};

}  // namespace game
