#include "game/gameplay/engine/GamePlayCore.h"
#include "game/session/GamePlaySceneController.h"
#include "game/tiles/start/TileStart.h"
#include "game/ui/text/NewUILocalize.h"

namespace game {

// Says what a tap on the start tile does.
class StartHint : public engine::Component {
public:
    std::string start, unlock;  // keys of its texts: the song begins, or a video that unlocks a theme
    DESCRIBED(StartHint, start, unlock)

private:
    void OnEnabled() override { OnFrame(); }
    void OnFrame() override {
        const GamePlayCore* core = GamePlayCore::GetInstance(false);
        const GamePlaySceneController* scene = core ? core->SceneController() : nullptr;
        const bool unlocks = scene && scene->startTile && scene->startTile->UnlocksTheme();
        const std::string& key = unlocks ? unlock : start;
        NewUILocalize& text = *Owner().Get<NewUILocalize>();
        if (text.key == key) return;
        text.key = key;
        text.OnLocalize();
    }
};

}  // namespace game
