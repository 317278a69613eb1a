// Single-purpose components that scenes bind to their buttons, cells and debug panels.
#include "engine/ui/Label.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/home/HomeHelpers.h"
#include "game/kit/singletons/SceneSingleton.h"
#include "game/songlists/list/CellView.h"

namespace game {

// A song list's row with the home leaderboard, as it looks to a player who is not signed in.
class ItemLeaderBoard : public ItemInSongList {
public:
    engine::Ref<engine::Entity> objLogin, objData;
    DESCRIBED(ItemLeaderBoard, objLogin, objData)

private:
    void OnEnabled() override {
        ShowIfSet(objLogin, true);
        ShowIfSet(objData, false);
    }
};

// Shows or hides the testers' part of a menu.
class ContentGMShow : public MonoSingleton<ContentGMShow> {
public:
    engine::Ref<engine::Entity> content;

    void InitGMSetting(bool isShow) const { ShowIfSet(content, isShow); }
    DESCRIBED(ContentGMShow, content, InitGMSetting)
};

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
