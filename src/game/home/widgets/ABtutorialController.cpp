#include "game/home/HomeHelpers.h"

namespace game {

// Shows the second of a tutorial's two variants.
class ABtutorialController : public engine::Component {
public:
    engine::Ref<engine::Entity> ab0, ab1;
    DESCRIBED(ABtutorialController, ab0, ab1)

private:
    void OnEnabled() override {
        ShowIfSet(ab0, false);
        ShowIfSet(ab1, true);
    }
};

}  // namespace game
