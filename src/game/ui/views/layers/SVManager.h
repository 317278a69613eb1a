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
    float speed = 1;  // how much the Fader's alpha changes in a second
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
    static bool isTweening(const SVView& view);
    void HideTop();
    void StopCurrentTransition();  // a view that is going still goes
    void DestroyView(SVView& item);
    int GetViewQueueCount() const;
    void DropQueue();                    // drops the popups that wait in the current scene; their callers are told
    bool Forget(std::string_view name);  // takes the last entry of that name out of the history
    void LetGo(const SVView& view);      // it is being destroyed
    static engine::Vec2 GetSVDirection(SVPosition position);

    DESCRIBED(SVManager, typeView, InFrom, OutTo, Fader, speed, SkipTweenFirstTime)

private:
    using View = engine::Ref<SVView>;
    void Prepare(const std::string& coming);
    void Park(SVView& item);
    engine::Routine DoTransition(View from, View to);
    engine::Routine Show(View item, SVPosition position);
    engine::Routine Hide(View item, std::optional<SVPosition> position);  // without a position there is no motion
    void Dim(bool isDimmed);
    engine::Routine TweenFader(float value);
    SVPosition WayOf(const SVView& view, bool isComing) const;

    View current_, cacheViewTo_;
    engine::Started fading_;
    int swap_ = 0;  // number of the latest change of views; what is left of an earlier one does nothing more
    bool inited_ = false, transitioning_ = false;
};

}  // namespace game
