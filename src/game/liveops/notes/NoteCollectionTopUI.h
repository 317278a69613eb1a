#pragma once
#include "engine/motion/Tween.h"
#include "engine/ui/RectBox.h"
#include "game/kit/bus/MessageBus.h"

namespace engine {
class Button;
class Particles;
}  // namespace engine

namespace game {

class NoteCollectionJar;
class NoteCollectionService;
class VisualState;

// The jar's bar on home and on the result. After a play the notes fly into it; a full jar is taken with a tap.
class NoteCollectionTopUI : public engine::Component {
public:
    static constexpr const char *HOME = "home", *RESULT = "result";
    struct EffectData {
        engine::Ref<engine::RectBox> StartPoint;  // where the notes come from
        int GameplayNoteCount = 0;
    };

    engine::Ref<NoteCollectionJar> _jar;
    engine::Ref<engine::Button> _button, _buttonClaim;
    engine::Ref<engine::Particles> _noteParticle;
    engine::Ref<engine::Entity> _particleEndPoint;
    engine::Ref<engine::RectBox> _noteIcon;
    engine::Ref<VisualState> _shape;  // 1: narrow, the number stands above the bar
    float _interval = 0.8f;           // seconds from the first note's start to the bar's
    float _effectDuration = 1.2f;
    float _timeDelayUpdateButtonClaim = 0.5f;

    void PlayEffect(EffectData effectData);  // once, until the song list is opened again
    DESCRIBED(NoteCollectionTopUI, _jar, _button, _buttonClaim, _noteParticle, _particleEndPoint, _noteIcon, _shape,
              _interval, _effectDuration, _timeDelayUpdateButtonClaim)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnDisabled() override { StopBubble(); }
    void OnSceneType(const Message& message);
    void OnRewarded();
    void OnButton();
    void OnClaim();
    void CatchUp();
    void UpdateCounter() const;
    void UpdateButtonClaim() const;
    void ShowButtonClaim(bool on) const;
    engine::Routine UpdateButtonClaimLater();
    engine::Routine Fly();
    void SetFlightDue(bool isDue);
    engine::Routine ProgressBarEffect(bool afterReward);
    void PlayParticles() const;
    void PlayBubble();
    void StopBubble();
    static std::string ScreenName();

    NoteCollectionService* _service = nullptr;
    EffectData _effectData;
    bool _particleEffectPlayed = false;
    bool isFlightDue_ = false;  // the bar does not show them yet
    engine::Tween _bubbleTween, filling_;
    engine::Started effect_;
    MessageSubscriptions messages_;
};

}  // namespace game
