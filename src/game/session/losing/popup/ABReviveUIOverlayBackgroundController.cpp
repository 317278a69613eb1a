#include "engine/draw/SpriteRenderer.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/gameplay/engine/GamePlayCore.h"

namespace game {

// Night over the field behind the revive tile, thinnest at the perfect line. Its sprite is one unit wide and high.
class ABReviveUIOverlayBackgroundController : public engine::Component {
public:
    static constexpr float kWidth = 60;  // wider than any screen, which may see more than the lanes

    DESCRIBED(ABReviveUIOverlayBackgroundController)

private:
    void OnCreated() override { Owner().SetActive(ConfigManager::Instance().GameConfigsFrb().abReviveUI().IsOverlay); }

    void OnEnabled() override {
        const GamePlayCore& core = GamePlayCore::Instance();
        const float bottom = core.bottom->Position().y, height = core.top->Position().y - bottom;
        const float middle = height == 0 ? 0 : std::clamp((core.perfectLine->Position().y - bottom) / height, 0.f, 1.f);
        Owner().SetLocalScale({kWidth, height, 1});
        Owner().Get<engine::SpriteRenderer>()->values.Set("_MiddlePosition", middle);
    }
};

}  // namespace game
