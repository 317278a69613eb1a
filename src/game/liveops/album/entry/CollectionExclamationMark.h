#pragma once
#include "engine/motion/Tween.h"
#include "game/kit/container/Injected.h"

namespace game {

class IArtistCollectionManager;

// Bounces while fragments wait in the pack.
class CollectionExclamationMark : public engine::Component, public Injected<CollectionExclamationMark> {
public:
    void Construct(IArtistCollectionManager* manager) { _manager = manager; }
    DESCRIBED(CollectionExclamationMark)

private:
    void OnEnabled() override;
    void OnDisabled() override;
    IArtistCollectionManager* _manager = nullptr;
    engine::Tween bounce_;
    std::optional<engine::Vec3> rest_;
};

}  // namespace game
