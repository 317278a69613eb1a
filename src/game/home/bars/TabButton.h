#pragma once
#include "engine/scene/Entity.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/screens/MergeSceneType.h"

namespace game {

// What all buttons of a bottom bar share: the tap with its sound and analytics, the dot, and following the tab host.
class TabButton : public engine::Component {
public:
    MergeSceneType _sceneType = MergeSceneType::NONE;
    engine::Ref<engine::Entity> _notificationObject;

    MergeSceneType SceneType() const { return _sceneType; }
    void OnClickBtn();
    virtual void SetActive(bool /*isActive*/) {}  // the selected look
    DESCRIBED(TabButton, _sceneType, _notificationObject, OnClickBtn)

protected:
    // Overrides must call the base class.
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override { whileEnabled_.Clear(); }
    virtual void OnVisible(bool isVisible) { Owner().SetActive(isVisible); }
    virtual void AnalyticBtnClick(MergeSceneType tab) const;

private:
    void OnVisibilityMessage(const Message& message);
    void OnSwitchSceneType(const Message& message) { SetActive(message.data.Or(MergeSceneType::NONE) == _sceneType); }
    void FromLockSongShard(const Message& message);
    void OnShowBotButtonNotification(const Message& message);
    void ShowGiftOfShop() const;

    MessageSubscriptions always_, whileEnabled_;
};

}  // namespace game
