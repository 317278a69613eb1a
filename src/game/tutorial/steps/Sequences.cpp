// Scripted moments of a screen, made wholly of data: a manager plays its items in turn, or all at once.
// An item may end while it waits, so what it needs afterwards it takes before.
#include "engine/ui/widgets/Control.h"
#include "game/tutorial/steps/SequenceItemBase.h"

namespace game::sequences {

using namespace engine;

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
