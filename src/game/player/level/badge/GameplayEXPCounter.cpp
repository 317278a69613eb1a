#include "engine/ui/Label.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/Counter.h"
#include "game/ui/parts/Amounts.h"

namespace game {

// Shows during a play how much experience it has earned: a point for each tile hit. The first song earns none.
class GameplayEXPCounter : public engine::Component {
public:
    engine::Ref<engine::Label> _expCounterText;
    DESCRIBED(GameplayEXPCounter, _expCounterText)

protected:
    void OnCreated() override { Owner().SetActive(PlayerDataService::Instance().IsTutorialDone()); }
    void OnFrame() override {
        if (shown_ != TheCounter().tile_hit) ShowAmount(*_expCounterText, shown_ = TheCounter().tile_hit);
    }

private:
    int shown_ = -1;
};

}  // namespace game
