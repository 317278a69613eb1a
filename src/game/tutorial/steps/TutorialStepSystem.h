#pragma once
#include <deque>

#include "engine/motion/Sequence.h"
#include "game/kit/screens/Scenes.h"
#include "game/kit/signals/Subscription.h"
#include "game/tutorial/steps/UITutorialStep.h"

namespace engine {
class Canvas;
class Image;
class Label;
}  // namespace engine

namespace game {

// Plays guided tours over any screen; another screen ends them. A step's control stays where it is in its tree: for as
// long as the step lasts it has a canvas of its own, which is drawn above the dimming. A ring lies around it, and a
// bubble with a hand and a few words stands beside it.
class TutorialStepSystem : public engine::Component, public Injected<TutorialStepSystem> {
public:
    engine::Ref<engine::Entity> _interactableContent;  // all that is seen of it
    engine::Ref<engine::Image> _dimmedBackgroundImage;
    int highlightOrder = 0;  // the sorting order of the control's canvas
    engine::Ref<engine::RectBox> _ring;
    engine::Ref<engine::RectBox> _pointer, _bubble;  // the bubble moves within the pointer
    engine::Ref<engine::RectBox> _tip, _handRect;    // the bubble's tip, and its hand
    engine::Ref<engine::Label> _words;
    engine::Ref<engine::RectBox> _later;  // leaves the tour, from a dimmed screen
    float _moveDuration = 0.75f, _moveWidthPercent = 0.15f;

    void Construct(SignalBus& signalBus);
    void OnBackgroundButtonClicked();
    void OnLater() { ResetAllTutorialSteps(); }
    void OnKeyBack();
    bool IsRunning() const { return isRunning_; }

    DESCRIBED(TutorialStepSystem, _interactableContent, _dimmedBackgroundImage, highlightOrder, _ring, _pointer,
              _bubble, _tip, _handRect, _words, _later, _moveDuration, _moveWidthPercent, OnBackgroundButtonClicked,
              OnLater)

private:
    // What is put back when the step is over.
    struct Lifted {
        engine::Ref<engine::Entity> control;
        engine::Ref<engine::Canvas> canvas;
        bool wasActive = true;
        std::optional<std::pair<engine::Vec3, engine::Vec3>> placeAndScale = {};  // as they were before it flew
    };

    void OnCreated() override;
    void OnLateFrame() override;
    void OnDestroyed() override { subscription_.Dispose(); }
    void OnRunTutorialStep(const RunTutorialStepSignal& signal);
    void PlayNextTutorialStep();
    void ResetAllTutorialSteps();
    void ResetStep();
    engine::Routine PlayStep();
    void Lift(engine::Entity& control);
    void ShowBubble(const UITutorialStep& step);
    engine::Vec2 PlaceBubble() const;
    engine::Routine FlyToTarget();
    void Lock(bool on) const;

    SignalBus* signalBus_ = nullptr;
    Subscription subscription_;
    std::string tutorialID_;
    std::deque<engine::Ref<UITutorialStep>> queue_;
    engine::Ref<UITutorialStep> step_;
    std::optional<Lifted> lifted_;
    engine::Started playing_;
    engine::Tween motion_;
    engine::Vec2 handSize_{0};
    Scenes scene_{};
    bool isRunning_ = false, waitsForTap_ = false, isStepOver_ = false;
};

}  // namespace game
