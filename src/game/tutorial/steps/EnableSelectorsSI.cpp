/*
 * Narrows a screen down to a chosen set of controls. It notes for each control under its root
 * whether it could be used, then enables the listed ones and disables the others. Restore puts the
 * noted states back, after a click on a listed button or before the item runs again.
 */
#include "engine/ui/widgets/Button.h"
#include "game/tutorial/steps/SequenceItemBase.h"

namespace game::sequences {

using namespace engine;

// Lets only some of its screen's controls be used; with `_setActiveAgain`, until one of them is.
class EnableSelectorsSI : public SequenceItemBase {
public:
    std::vector<Ref<Control>> _activeSelectable;
    bool _setActiveAgain = false, _alsoChooseDeActiveObject = false;

    Routine Perform() override {
        const Ref<EnableSelectorsSI> self = this;
        co_await NextFrame();
        co_await NextFrame();
        if (!self) co_return;
        // Undoes an earlier run first, or else its restrictions would be noted as the original
        // states.
        Restore();
        for (Control* control :
             Owner().Root().GetAllBelow<Control>(_alsoChooseDeActiveObject ? Inactive::Include : Inactive::Skip)) {
            const bool isListed =
                std::ranges::any_of(_activeSelectable, [&](const Ref<Control>& one) { return one.Get() == control; });
            before_.emplace_back(control, control->Interactable());
            control->SetInteractable(isListed);
            if (auto* button = dynamic_cast<Button*>(control); button && isListed && _setActiveAgain) {
                button->clicked += {this, &EnableSelectorsSI::Restore};
            }
        }
    }
    DESCRIBED(EnableSelectorsSI, _activeSelectable, _setActiveAgain, _alsoChooseDeActiveObject)

private:
    void Restore() {
        // The list is emptied before the loop, so a second call finds nothing to put back.
        for (const auto& [control, wasInteractable] : std::exchange(before_, {})) {
            if (control) control->SetInteractable(wasInteractable);
        }
    }
    std::vector<std::pair<Ref<Control>, bool>> before_;
};

}  // namespace game::sequences
