#pragma once
#include "engine/scene/Entity.h"
#include "game/kit/signals/Listener.h"

namespace engine {
class Animator;
class ScrollView;
}  // namespace engine

namespace game {

// Gives its object the scale that was authored for the screen's shape.
class ScaleObjectByScreen : public engine::Component {
public:
    engine::Vec3 vec_9_16{1}, vec_9_18{1}, vec_3_4{1}, vec_2_3{1}, vec_9_19{1};
    bool useFullScale = false;  // otherwise only tall screens count, all alike

    void Init();
    void InitFullScale();
    DESCRIBED(ScaleObjectByScreen, vec_9_16, vec_9_18, vec_3_4, vec_2_3, vec_9_19, useFullScale, Init, InitFullScale)

private:
    void OnFirstFrame() override { useFullScale ? InitFullScale() : Init(); }
};

// Triggers "show" while more of a list lies below, and "hide" near its end.
class ScrollViewHint : public Listener {
public:
    engine::Ref<engine::ScrollView> scroll;
    engine::Ref<engine::Animator> anmtor;
    std::string curr_state = "hide";
    DESCRIBED(ScrollViewHint, scroll, anmtor, curr_state)

private:
    void OnEnabled() override;
    void OnScrolled(engine::Vec2);
};

// Scrolls a list by itself.
class AutoScroll : public engine::Component {
public:
    engine::Ref<engine::ScrollView> scrollView;
    float scrollSpeed = 0.05f;  // steps of a mouse wheel in each frame
    DESCRIBED(AutoScroll, scrollView, scrollSpeed)

private:
    void OnFrame() override;
};

// Starts the animation of its object a moment after that is shown.
class DelayShowObject : public engine::Component {
public:
    float time_delay = 0.1f;
    engine::Ref<engine::Animator> focusAnm;

    void DelayShowTime() const;
    DESCRIBED(DelayShowObject, time_delay, focusAnm, DelayShowTime)

private:
    void OnEnabled() override { Start(PlayLater()); }
    engine::Routine PlayLater();
};

// Puts all its children at one x.
class AlignChildrenLeft : public engine::Component {
public:
    float leftOffset = 0;

    void AlignLeft() const;
    DESCRIBED(AlignChildrenLeft, leftOffset, AlignLeft)

private:
    void OnEnabled() override { AlignLeft(); }
};

// Stacks its active children from the top down.
class MyContent : public engine::Component {
public:
    int padding = 10;
    engine::Ref<engine::Entity> rectContent;  // becomes as high as the stack

    void RefreshUI() const;
    DESCRIBED(MyContent, padding, rectContent, RefreshUI)
};

}  // namespace game
