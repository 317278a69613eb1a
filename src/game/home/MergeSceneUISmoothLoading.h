#pragma once
#include "engine/scene/Entity.h"

namespace game {

// The overlay that hides home or a result from the moment a song is started until the play scene comes.
class MergeSceneUISmoothLoading : public engine::Component {
public:
    engine::Ref<engine::Entity> _defaultLoadingObject;  // gives way to the loading effect, where that is switched on

    void Activate() const;
    void Deactivate() const { Owner().SetActive(false); }
    DESCRIBED(MergeSceneUISmoothLoading, _defaultLoadingObject)
};

}  // namespace game
