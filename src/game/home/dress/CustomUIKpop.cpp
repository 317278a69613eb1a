#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/widgets/Button.h"
#include "game/config/ConfigManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/screens/MergeSceneType.h"

namespace game {
namespace {

bool IsKpop() { return Singleton::FeatureConfig().CustomUIKpop.IsEnabled(); }

}  // namespace

// Shows or hides its object with the K-pop skin, as it belongs to the skin or is what the skin replaces.
class CustomUIKpop : public engine::Component {
public:
    bool _isEnabled = true;  // the object is shown while the skin is on (true) or off (false)
    DESCRIBED(CustomUIKpop, _isEnabled)

private:
    void OnEnabled() override { Owner().SetActive(IsKpop() == _isEnabled); }
};

// The skin's pictures for the image and the button beside it.
class CustomUIKpopSprite : public engine::Component {
public:
    engine::Ref<engine::Sprite> _kpopNormalSprite, _kpopPressedSprite;
    DESCRIBED(CustomUIKpopSprite, _kpopNormalSprite, _kpopPressedSprite)

private:
    void OnEnabled() override {
        if (!IsKpop()) return;
        if (auto* image = Owner().Get<engine::Image>(); image && _kpopNormalSprite) image->sprite = _kpopNormalSprite;
        if (auto* button = Owner().Get<engine::Button>(); button && _kpopPressedSprite)
            button->pressedSprite = _kpopPressedSprite;
    }
};

// A part of the skin's top bar that belongs to the home tab alone.
class CustomUITopBarKpop : public engine::Component {
public:
    float _delayTime = 0.1f;
    DESCRIBED(CustomUITopBarKpop, _delayTime)

private:
    void OnCreated() override {
        if (IsKpop()) messages_.Add(MessageBusType::SetSceneType, {this, &CustomUITopBarKpop::UpdateTopBar});
    }
    void OnEnabled() override {
        if (IsKpop()) Start(DelayedOnEnable());
    }
    engine::Routine DelayedOnEnable() {
        co_await engine::Seconds(_delayTime);
        if (const MergeSceneType tab = ConfigManager::Instance().CurrentSceneType(); tab != MergeSceneType::NONE)
            Owner().SetActive(tab == MergeSceneType::HOME);
    }
    void UpdateTopBar(const Message& message) {
        Owner().SetActive(message.data.Or(MergeSceneType::NONE) == MergeSceneType::HOME);
    }
    MessageSubscriptions messages_;
};

}  // namespace game
