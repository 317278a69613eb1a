#pragma once
#include "engine/scene/Entity.h"

namespace game::tabbyfray {

class DialogGroup;

// Somebody whose words change the place: when he has said them all, the drums begin.
class Npc final : public engine::Component {
public:
    engine::Ref<engine::Entity> _toDestory;
    bool isTriggerRhythm = true, isLoop = false, isAddFever = false;
    void ToDestory();
    DESCRIBED(Npc, _toDestory, isTriggerRhythm, isLoop, isAddFever)

private:
    void OnFirstFrame() override;
    void OnDestroyed() override;
    void OnDialogEnd();
    engine::Ref<DialogGroup> myDialog;
};

}  // namespace game::tabbyfray
