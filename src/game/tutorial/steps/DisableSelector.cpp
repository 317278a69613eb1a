/*
 * Switches off a given list of controls in one go and leaves them so; nothing here switches them
 * on again.
 */
#include "engine/ui/widgets/Control.h"
#include "game/tutorial/steps/SequenceItemBase.h"

namespace game::sequences {

using namespace engine;

// Makes controls ignore touches.
class DisableSelector : public SequenceItemBase {
public:
    std::vector<Ref<Control>> _deActiveSelectable;

    Routine Perform() override {
        for (const Ref<Control>& control : _deActiveSelectable) control->SetInteractable(false);
        co_return;
    }
    DESCRIBED(DisableSelector, _deActiveSelectable)
};

}  // namespace game::sequences
