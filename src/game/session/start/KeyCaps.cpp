#include "engine/host/App.h"
#include "engine/input/Input.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/engine/LaneKeys.h"
#include "game/player/inventory/Counter.h"

namespace game {

namespace {

engine::PerRun<bool> areKeysUsed;

}  // namespace

// Names the keys where there is a keyboard: those of the lanes at the first start tile of a play, and in small games.
class KeyCaps : public engine::Component {
public:
    engine::Ref<engine::Entity> caps;
    engine::Ref<engine::Entity> over;  // a passing hint that would lie over them: they give way to it
    DESCRIBED(KeyCaps, caps, over)

private:
    void OnFrame() override {
        *areKeysUsed |=
            std::ranges::any_of(LaneKeys::kKeys, [](engine::Key key) { return engine::TheInput().Down(key); });
        const bool hasBegun = GamePlayCore::GetInstance(false) && TheCounter().time_played > 0;
        const bool isCovered = over && over->Active();
        caps->SetActive((engine::TheApp().hasKeyboard || *areKeysUsed) && !hasBegun && !isCovered);
    }
};

}  // namespace game
