#include "engine/ui/widgets/Button.h"
#include "game/tutorial/steps/SequenceItemBase.h"

namespace game::sequences {

using namespace engine;

// Waits for a button; once it was pressed, never again.
class ButtonConditionSI : public SequenceItemBase {
public:
    Ref<Button> _button;

    Routine Perform() override {
        const Ref<ButtonConditionSI> self = this;
        _button->clicked += {*this, [this] { isPressed_ = true; }};
        co_await Until([&] { return !self || self->isPressed_; });
    }
    DESCRIBED(ButtonConditionSI, _button)

private:
    bool isPressed_ = false;
};

}  // namespace game::sequences
