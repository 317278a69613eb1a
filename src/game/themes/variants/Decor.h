#pragma once
// Scenery of themes that moves by itself. Every loop ends with its component, and none runs twice.
#include "engine/base/math/Math.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

namespace engine {
class Animator;
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game {

// An animator that is used like a single clip: switched off until it is played.
void PlayClip(const engine::Ref<engine::Animator>& clip);
void StopClip(const engine::Ref<engine::Animator>& clip);
bool IsClipPlaying(const engine::Ref<engine::Animator>& clip);

// Bursts at random places, once it was started.
class FireworkShow : public engine::Component {
public:
    engine::Ref<engine::Entity> topRight, bottomLeft, tfMain;
    engine::Ref<engine::Animator> pars;
    float minScale = 50, maxScale = 130;

    void ActiveEffect(float min, float max);  // seconds between two bursts
    void RandomShowEffect() const;
    DESCRIBED(FireworkShow, topRight, bottomLeft, tfMain, pars, minScale, maxScale, ActiveEffect)

private:
    engine::Routine Burst(float min, float max);
    engine::Started chain_;
};

// Drifts upwards between two random points and shrinks on its way.
class RandomPosMove : public engine::Component {
public:
    engine::Ref<engine::Entity> bottomLeft, topRight;
    engine::Vec2 limmitTimeWait{1, 10};  // seconds before a drift
    engine::Vec2 normalSpeed{10, 40};
    static engine::Vec3 RandomPos(engine::Vec2 min, engine::Vec2 max);
    DESCRIBED(RandomPosMove, bottomLeft, topRight, limmitTimeWait, normalSpeed)

private:
    void OnEnabled() override { Start(RandomMove()); }
    void OnDisabled() override;
    engine::Routine RandomMove();
};

// Turns a little and plays its clip, now and then.
class RandomRotateObj : public engine::Component {
public:
    engine::Vec2 limmitRotate{-10, 10}, limmitTimeWait{0, 7};
    engine::Ref<engine::Animator> anm;
    DESCRIBED(RandomRotateObj, limmitRotate, limmitTimeWait, anm)

private:
    void OnEnabled() override { Start(IERandomRotate()); }
    engine::Routine IERandomRotate();
};

// A cloud that crosses the screen again and again, each time in another shape.
class CloudsMove : public engine::Component {
public:
    float randomDelay = 2;
    float speed = 10;  // seconds of a crossing
    engine::Vec2 startPos{0}, endPos{0};
    engine::Ref<engine::Entity> tfMove;
    engine::Ref<engine::SpriteRenderer> rend;
    std::vector<engine::Ref<engine::Sprite>> clounds;

    void SetStartPos();  // where it stands now
    void SetEndPos();
    DESCRIBED(CloudsMove, randomDelay, speed, startPos, endPos, tfMove, rend, clounds, SetStartPos, SetEndPos)

private:
    void OnEnabled() override { Start(Move()); }
    void OnDisabled() override { crossing_.Kill(); }
    engine::Routine Move();
    engine::Tween crossing_;
};

// A light that breathes.
class LightFade : public engine::Component {
public:
    float speedFade = 0.5f;  // seconds from bright to dim
    float delayFade = 3;
    float fadeEndValue = 0.2f;
    engine::Ref<engine::SpriteRenderer> rend;  // none: the one beside it

    void PlayEffect();
    DESCRIBED(LightFade, speedFade, delayFade, fadeEndValue, rend, PlayEffect)

private:
    void OnEnabled() override { PlayEffect(); }
    void OnDisabled() override;
    engine::Tween fade_;
};

// Plays a clip once, a while after it appeared.
class SmokeEffect : public engine::Component {
public:
    engine::Ref<engine::Animator> anm;
    float time = 0;
    DESCRIBED(SmokeEffect, anm, time)

private:
    void OnEnabled() override { Start(Play()); }
    engine::Routine Play();
};

// A column of a SpectrumController: cells above and below a line.
class SpectrumContent : public engine::Component {
public:
    std::vector<engine::Ref<engine::SpriteRenderer>> listTop, listBot;
    int numContent = 4;

    // Mode 0: the wave is above or below the line. 1: both. 2: chance, anew after `mode2_delay`.
    void Show(float val, int max, int mode, float mode2_delay);
    void PlayEffect(int numShowTop, int numShowBot) const;
    DESCRIBED(SpectrumContent, listTop, listBot, numContent)

private:
    double lastTime = 0;
    int showTop = 0, showBot = 0;
};

// Columns of lit cells that wave, higher while the player plays.
class SpectrumController : public engine::Component {
public:
    std::vector<engine::Ref<SpectrumContent>> listContent;  // none: copies of its first child
    float size = 85;                                        // from one of those to the next
    float hitDuration = 1;                                  // seconds within which a release does not count
    float speed = 20, step = 40;                            // degrees a second, and from column to column
    int mode = 1;
    float mode2_delay = 0.5f, changeModeDuration = 3;
    bool shouldRandomMode = true;
    bool isHit = false;

    void NoteTouch(bool touchOn, bool forceEnd);
    void PlaySpectrum() { isHit = true; }
    void ChangeMode();
    void InitContent();
    DESCRIBED(SpectrumController, listContent, size, hitDuration, speed, step, mode, mode2_delay, changeModeDuration,
              shouldRandomMode)

private:
    void OnFirstFrame() override;
    void OnFrame() override;
    float angle = 0, changeModeElaspedTime = 0;
    double cacheTime = 0;
};

// A figure under a lane that moves when a tile is hit there.
class ThemeCapybaraAnimDecor : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> figure, _lightEffect;
    std::vector<engine::Ref<engine::Sprite>> frames;
    float frameRate = 8;
    float bounce = 1.2f;  // the scale that it reaches

    void Play();
    void SetLoop(bool loop);
    void Stop();
    void SetLightEffectColor(engine::Color color) const;
    DESCRIBED(ThemeCapybaraAnimDecor, figure, _lightEffect, frames, frameRate, bounce)

private:
    void OnCreated() override;
    void Rest();
    engine::Routine Flip();

    engine::Vec3 _originalScale{1};
    engine::Tween bounce_;
    engine::Started flipping_;
    bool loops_ = false;
};

}  // namespace game
