#pragma once
#include "engine/scene/Component.h"
#include "game/safemode/selector/SafeModeGameSelectItem.h"

namespace engine {
class Image;
}

namespace game::safemode {

// The second front door: a card for each game of the remote list, in its order. It goes when the chosen game stands,
// and is there again when that cannot be opened.
class SafeModeGameSelector final : public engine::Component {
public:
    engine::Ref<engine::Image> _backgroundImage;
    engine::Ref<engine::Entity> _gameCardContainer;
    std::map<SafeModeSpamBypassType, engine::Ref<SafeModeGameSelectItem>> _gameSelectItems;  // templates

    void Setup();
    void SetupBackground();
    void SetupSafemodeGameCard();
    void OnSafeModeGameCardClick();
    void GoHome();  // what the back key does, unless a game is downloaded: then it ends that wait
    DESCRIBED(SafeModeGameSelector, _backgroundImage, _gameCardContainer, _gameSelectItems, GoHome)

private:
    void OnCreated() override { Setup(); }
    void OnFrame() override;
    void OpenHome();
    void OnFailed();
    void Light(const SafeModeGameSelectItem* chosen);  // dims all others; null makes every card usable again
    std::vector<engine::Ref<SafeModeGameSelectItem>> cards_;
    bool isLeaving_ = false;
};

}  // namespace game::safemode
