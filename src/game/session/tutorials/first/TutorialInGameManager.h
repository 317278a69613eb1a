#pragma once
#include "engine/scene/Component.h"
#include "game/gameplay/judging/HitPrecision.h"

namespace engine {
class Animator;
class AudioSource;
class Clip;
class Image;
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game {

class TileTutorial;

// Lets a new player practise on one tile, and says how each try went. After a perfect one the song begins. The
// animations of its view call it.
class TutorialInGameManager : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> tapArea;
    engine::Ref<engine::Entity> arrow;
    engine::Ref<TileTutorial> tileTur;
    engine::Ref<engine::Image> tileHuman;  // who gives the hints
    engine::Ref<engine::Animator> anim;
    // For each hint: before the first try, far off, close, perfect.
    std::vector<engine::Ref<engine::Sprite>> stateSprite;
    std::vector<engine::Ref<engine::Entity>> stateObj;
    engine::Ref<engine::AudioSource> au;
    std::vector<engine::Ref<engine::Clip>> clips;  // of a miss, of success
    HitPrecision hitStatus = HitPrecision::BAD;

    void SetupTutorial();
    void ChangeHint();

    DESCRIBED(TutorialInGameManager, tapArea, arrow, tileTur, tileHuman, anim, stateSprite, stateObj, au, clips,
              SetupTutorial, ChangeHint)

private:
    void OnDisabled() override;
    engine::Routine Begin();
    void OnHit(float y);
    engine::Routine End();
};

}  // namespace game
