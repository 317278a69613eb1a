#pragma once
#include "engine/base/DateTime.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Entity.h"
#include "game/kit/bus/MessageBus.h"
#include "game/songlists/commerce/DiamondOffers.h"

namespace engine {
class Graphic;
class Image;
class Label;
class ProgressBar;
class Sprite;
}  // namespace engine

namespace game {

// The time left of a double-experience offer, as 1:5:07.
class CountDownDoubleExp : public engine::Component {
public:
    engine::Ref<engine::Label> lbCountDown;

    // `dateCache`: when the offer began, in ticks. The first hides itself at its end.
    void ShowFirstReward(std::int64_t dateCache);
    void ShowDaily(std::int64_t dateCache);
    engine::TimeSpan GetCountdownType() const;
    void ShowUI() const;
    DESCRIBED(CountDownDoubleExp, lbCountDown)

private:
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }
    void Begin(bool daily, engine::DateTime end);
    engine::Routine CountDown();

    engine::DateTime end_;
    double totalSeconds = 0;
    bool isDaily = false;
    MessageSubscriptions messages_;
};

// Counts a number down while a ring fills.
class CountdownView : public engine::Component {
public:
    engine::Ref<engine::Label> lbCountdown;
    engine::Ref<engine::Image> spriteCountdown;

    void DoCountdown(float countdown, float timePerStep, engine::Delegate<void()> OnComplete = {});
    void StopCountdown() { tween.Kill(); }  // without calling
    DESCRIBED(CountdownView, lbCountdown, spriteCountdown, StopCountdown)

private:
    engine::Tween tween;
};

// Makes a button glint again and again: a run of pictures with a pulse.
class FlashAnimationButton : public engine::Component {
public:
    engine::Ref<engine::Image> mainAnm;  // none: that beside it
    engine::Ref<engine::Entity> itemScale;
    std::vector<engine::Ref<engine::Sprite>> listImage;
    float changeImgValue = 0.15f, timeLoopFlash = 1, timeDelayFlash = 0;
    float scaleValue = 1.4f, timeScaling = 0.3f;

    void MenuContext();  // from the start
    DESCRIBED(FlashAnimationButton, mainAnm, itemScale, listImage, changeImgValue, timeLoopFlash, timeDelayFlash,
              scaleValue, timeScaling, MenuContext)

private:
    void OnEnabled() override { MenuContext(); }
    engine::Routine Glint();
};

// Shows a group of buttons one after the other, each with a bar of the time it still has.
class SliderHomeButton : public engine::Component {
public:
    std::vector<engine::Ref<engine::Graphic>> objActive;
    std::vector<engine::Ref<engine::Entity>> objSwich;
    std::vector<engine::Ref<engine::ProgressBar>> objslider;
    engine::Ref<engine::Entity> groupSwich;
    float timeWaiting = 8;
    std::size_t currentIndexObj = 0;
    DESCRIBED(SliderHomeButton, objActive, objSwich, objslider, groupSwich, timeWaiting)

private:
    void OnEnabled() override;
    engine::Routine Rotate();
};

// The same caption as in the song list, in menus.
class LableLimitVideo_UI : public LableLimitVideo {
public:
    DESCRIBED(LableLimitVideo_UI)
};

}  // namespace game
