#pragma once
// Buttons, switches and triggers of a few lines each, set up in data.
#include "engine/base/math/Math.h"
#include "engine/input/Pointer.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

namespace engine {
class Clip;
class Image;
class RectBox;
}  // namespace engine

namespace game {

// Lets touches pass through the clear parts of an image.
class AlphaHitImage : public engine::Component {
public:
    engine::Ref<engine::Image> _img;
    float _alphaThreshold = 0.1f;
    DESCRIBED(AlphaHitImage, _img, _alphaThreshold)

private:
    void OnCreated() override;
};

// A button in the world, on an object with a collider.
class SpriteButton : public engine::Component,
                     public engine::IPointerDown,
                     public engine::IPointerClick,
                     public engine::IPointerExit {
public:
    engine::Ref<engine::Entity> objBtnScale;  // none: its own object
    engine::Vec3 scaleAdd{-0.1f, -0.1f, 0};
    float duration = 0.2f;
    engine::Event<> OnButtonClicked;
    void Init();  // takes the present scale for the one at rest
    DESCRIBED(SpriteButton, objBtnScale, scaleAdd, duration, OnButtonClicked)

private:
    void OnFirstFrame() override { Init(); }
    void OnPointerDown(const engine::PointerEvent&) override { ScaleTo(originScale + scaleAdd); }
    void OnPointerExit(const engine::PointerEvent&) override { ScaleTo(originScale); }
    void OnPointerClick(const engine::PointerEvent&) override;
    void ScaleTo(engine::Vec3 scale);
    engine::Vec3 originScale{1};
    engine::Tween scale_;
};

// The look of a switch whose handle slides from one end to the other.
class SlideToggle : public engine::Component {
public:
    engine::Ref<engine::Entity> BGOn;
    engine::Ref<engine::RectBox> handle;
    bool IsOn() const { return isOn; }
    void SetState(bool on);
    DESCRIBED(SlideToggle, BGOn, handle, SetState)

private:
    void OnCreated() override { SetState(isOn); }
    bool isOn = false;
    engine::Tween slide_;
};

// Shows or hides all pictures and texts below it by their alpha.
class SetAlphaInEditor : public engine::Component {
public:
    void Show() { SetAlpha(1); }
    void Hide() { SetAlpha(0); }
    DESCRIBED(SetAlphaInEditor, Show, Hide)

private:
    void SetAlpha(float alpha) const;
};

// Gives its image the splash background of this build.
class Background : public engine::Component {
public:
    DESCRIBED(Background)

private:
    void OnFirstFrame() override;
};

// Switches components on during a season, and off outside it.
class ComponentToggle : public engine::Component {
public:
    std::vector<engine::Ref<engine::Component>> seasonalComponents;
    DESCRIBED(ComponentToggle, seasonalComponents)

private:
    void OnCreated() override;
};

// Plays sounds by name, for the marks of an animation and other events in data.
class SFXTrigger : public engine::Component {
public:
    struct AudioTriggerData {
        engine::Ref<engine::Clip> Clip;
        float Volume = 1;
        DESCRIBED(AudioTriggerData, Clip, Volume)
    };
    std::map<std::string, AudioTriggerData> _audioDataMap;
    void PlayAudioClip(std::string key);
    DESCRIBED(SFXTrigger, _audioDataMap, PlayAudioClip)
};

// Opens the game's page in the store.
class RateButton : public engine::Component {
public:
    void OpenExternalRatingUI();
    DESCRIBED(RateButton, OpenExternalRatingUI)
};

// Hides its object unless the configuration offers signing in with the social network.
class UseFacebookWithConfig : public engine::Component {
public:
    DESCRIBED(UseFacebookWithConfig)

private:
    void OnEnabled() override;
};

}  // namespace game
