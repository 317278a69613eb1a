#include "game/home/HomeHelpers.h"
#include "game/kit/singletons/SceneSingleton.h"

namespace game {

// Shows or hides the testers' part of a menu.
class ContentGMShow : public MonoSingleton<ContentGMShow> {
public:
    engine::Ref<engine::Entity> content;

    void InitGMSetting(bool isShow) const { ShowIfSet(content, isShow); }
    DESCRIBED(ContentGMShow, content, InitGMSetting)
};

}  // namespace game
