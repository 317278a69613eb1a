#include "engine/host/App.h"
#include "engine/input/Input.h"
#include "game/gameplay/engine/LaneKeys.h"
#include "game/player/inventory/Counter.h"

namespace game {

namespace {

engine::PerRun<bool> areKeysUsed;

}  // namespace

// Names the keys of the lanes at the first start tile of a play, where there is a keyboard.
class KeyCaps : public engine::Component {
public:
    engine::Ref<engine::Entity> caps;
    DESCRIBED(KeyCaps, caps)

private:
    void OnFrame() override {
        *areKeysUsed |=
            std::ranges::any_of(LaneKeys::kKeys, [](engine::Key key) { return engine::TheInput().Down(key); });
        caps->SetActive((engine::TheApp().hasKeyboard || *areKeysUsed) && TheCounter().time_played <= 0);
    }
};

}  // namespace game
