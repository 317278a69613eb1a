#pragma once
#include "engine/scene/Component.h"
#include "game/ui/views/SVTypes.h"

namespace engine {
class CanvasGroup;
}

namespace game {

class SVView;

// Has the views of one layer below it, and shows one of them at a time: the last one goes while the next one comes.
class SVManager : public engine::Component {
public:
    // --- from data
    TypeView typeView = TypeView::SCREEN;
    SVPosition InFrom = SVPosition::FadeIn, OutTo = SVPosition::FadeOut;  // of views without ways of their own
    engine::Ref<engine::CanvasGroup> Fader;                               // dims what lies behind the layer
    float speed = 1;                                                      // of it: alpha each second
    bool SkipTweenFirstTime = false;

    std::vector<SVHistory> svview_stack;                    // the view shown is the last
    std::map<Scenes, std::vector<SVHistory>> svview_queue;  // that wait, by the scene in which they may come
    std::vector<engine::Ref<SVView>> views;

    // Shows the view of that name; another name than one of its views hides the one that is there. Answers the view
    // that comes, null when nothing does.
    virtual SVView* UpdateView(const std::string& to, const engine::Any& data = {});
    SVView* GetView(std::string_view name) const;
    SVView* GetCurrentView() const { return current_.Get(); }
    bool isBusy() const { return transitioning_; }
    void HideTop();
    void StopCurrentTransition();
    void DestroyView(SVView& item);
    int GetViewQueueCount() const;
    bool Forget(std::string_view name);  // the last of that name in its history
    static engine::Vec2 GetSVDirection(SVPosition position);

    DESCRIBED(SVManager, typeView, InFrom, OutTo, Fader, speed, SkipTweenFirstTime)

private:
    using View = engine::Ref<SVView>;
    void Begin(View from, View to);
    engine::Routine DoTransition(View from, View to);
    engine::Routine Show(View item, SVPosition position);
    engine::Routine Hide(View item, SVPosition position);
    engine::Routine TweenFader(float value);

    View current_, cacheViewTo_;
    engine::Started transition_;
    std::vector<engine::Started> parts_;  // of it
    bool inited_ = false, transitioning_ = false;
};

}  // namespace game
