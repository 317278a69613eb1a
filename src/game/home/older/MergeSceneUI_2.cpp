#include "game/home/bars/LayoutController.h"
#include "game/home/tabs/ContentSceneController.h"
#include "game/ui/views/SVView.h"

namespace game {

// The home screen's shell as a view of the view framework. Opened with a MergeSceneType, or with nothing.
class MergeSceneUI_2 : public SVView {
public:
    engine::Ref<LayoutController> controlLayout;
    engine::Ref<ContentSceneController> controlContentScene;

    void OnSet(const engine::Any& tab) override { controlContentScene->InitSceneType(tab.Or(MergeSceneType::NONE)); }
    DESCRIBED(MergeSceneUI_2, controlLayout, controlContentScene)

private:
    void OnEnabled() override {
        SVView::OnEnabled();
        messages_.Add(MessageBusType::CloseMergeScene, {*this, [this](const Message&) { OnClose(); }});
    }
    void OnDisabled() override { messages_.Clear(); }
    void OnFirstFrame() override {
        SVView::OnFirstFrame();
        controlLayout->InitState(MainMenuState::ShowAll);
    }

    MessageSubscriptions messages_;
};

}  // namespace game
