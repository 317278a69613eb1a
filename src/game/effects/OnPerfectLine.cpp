#include "game/gameplay/engine/GamePlayCore.h"
#include "game/ui/TovHelpers.h"

namespace game {

// Keeps its object at the height of the perfect line, wherever its parent was put.
class OnPerfectLine : public engine::Component {
public:
    float offset = 0;
    DESCRIBED(OnPerfectLine, offset)

private:
    void OnLateFrame() override {
        if (const GamePlayCore* core = GamePlayCore::GetInstance(false))
            TovHelpers::SetY(Owner(), core->perfectLine->Position().y + offset);
    }
};

}  // namespace game
