#pragma once
#include "game/app/stack/SSController.h"
#include "game/home/dress/MenuBackground.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/container/Injected.h"
#include "game/kit/screens/NavigateData.h"

namespace engine {
class Image;
class RectBox;
}  // namespace engine

namespace game {

class CanvasGroupController;
class ContentSceneController;
class HomeTabButton;
class LayoutController;
class LayoutSceneType;
class MergeSceneUISmoothLoading;
class SignalBus;

// The home screen: the shell around the tab host and its bars. Opened with a MergeSceneType, or with nothing for the
// tab that was shown last.
class MergeSceneUI_3 : public SSController, public Injected<MergeSceneUI_3> {
public:
    engine::Ref<LayoutController> controlLayout;
    engine::Ref<ContentSceneController> controlContentScene;
    engine::Ref<MergeSceneUISmoothLoading> SmoothSceneChange;  // lies over it while a song is loaded
    engine::Ref<CanvasGroupController> UICanvasGroup;
    // Every button and tab in the scene. CheckOrderBotItem takes out those that this player gets.
    std::vector<engine::Ref<HomeTabButton>> _botBtnItems;
    std::vector<engine::Ref<LayoutSceneType>> _botSceneTypes;
    engine::Ref<engine::Image> background, bottomImg;  // these three are for a party to dress
    engine::Ref<engine::Entity> vfxParent;
    engine::Ref<engine::RectBox> _topUIRoot, _rootContent;

    void Construct(Container& scope, SignalBus& signalBus) {
        _scope = &scope;
        _signalBus = &signalBus;
    }
    void OnSet(const engine::Any& data) override;
    void OnKeyBack() override;
    void Navigate(NavigateData data) const;
    void OnProfileClick() const;
    engine::RectBox* TopUIRoot() const { return _topUIRoot.Get(); }
    engine::RectBox* RootContent() const { return _rootContent.Get(); }

    DESCRIBED(MergeSceneUI_3, controlLayout, controlContentScene, SmoothSceneChange, UICanvasGroup, _botBtnItems,
              _botSceneTypes, background, bottomImg, vfxParent, _topUIRoot, _rootContent, OnProfileClick)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDisabled() override;
    void OnAppFocused(bool focus) override;

    void CheckOrderBotItem();
    void CheckHideBottomBar() const;
    engine::Routine WaitForSOTD();
    void OnShowLoading(const Message&);
    void OnToggleInterface(const Message& message);
    void OnSwitchMode(const Message&);
    void OnPopupClose(const Message&);
    void OnNavigateMessage(const Message& message);

    Container* _scope = nullptr;
    SignalBus* _signalBus = nullptr;
    PartyDress party_;
    MessageSubscriptions always_, whileEnabled_;
};

}  // namespace game
