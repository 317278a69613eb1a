#pragma once
#include "engine/base/math/Math.h"
#include "game/kit/signals/Listener.h"

namespace engine {
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game {

class EffectTouchPopularController;

// A background of the older play scene, which grows with the stars and crowns that the player earns. Each is a template
// in resources/ThemesActionPhase, called after its theme. What only some of them do is in ActionPhaseThemes.h.
class ActionPhaseBGMainGameController : public Listener {
public:
    using Objects = std::vector<engine::Ref<engine::Entity>>;
    struct SpeedBand {
        float upTo = std::numeric_limits<float>::max(), height = 0;
        DESCRIBED(SpeedBand, upTo, height)
    };
    engine::Ref<engine::Entity> perfectImg;             // its perfect line
    std::vector<engine::Ref<engine::Component>> notes;  // templates of its own tiles
    engine::Ref<engine::Sprite> noteStart;
    engine::Ref<engine::Entity> bgMain;
    engine::Ref<engine::SpriteRenderer> bgBlur;             // can take its place
    float fadeOutDuration = 1.5f;                           // seconds in which it does
    std::map<int, Objects> shownWith;                       // what each star, and from 4 on each crown, brings
    engine::Ref<EffectTouchPopularController> effectTouch;  // shines under the fingers
    std::vector<SpeedBand> speedBands;                      // how high that stands, by the speed of the field

    bool isHaveStyleNote() const { return notes.size() > 1; }
    template <class T>
    T* GetNoteStyle() const {
        for (const auto& note : notes) {
            if (T* found = note->Owner().template Get<T>()) return found;
        }
        return nullptr;
    }
    virtual void EffectShowBlurBG(const engine::Delegate<void()>& completedShowBlurBG);

    // --- what the play tells it
    virtual void OnChangeCameraSpeed(float speed);
    virtual void NoteTouched(bool /*touchOn*/, bool /*endRoundMidi*/) {}
    virtual void NoteTouched(engine::Vec3 wPos, int tileIndex, bool isLongNote);
    virtual void NoteTouched(engine::Entity& /*target*/, int /*tileIndex*/, bool /*isLongNote*/) {}
    virtual void NoteEnded(int tileIndex);

    DESCRIBED(ActionPhaseBGMainGameController, perfectImg, notes, noteStart, bgMain, bgBlur, fadeOutDuration, shownWith,
              effectTouch, speedBands)

protected:
    void OnEnabled() override;
    virtual void OnPhase(int phase);  // 1 to 3: stars; 4 to 6: crowns
    void TakePerfectLine() const;     // it is seen over the blurred background

private:
    void OnChangeActionPhase(const Message& message);
    float curY_ = 0;
};

}  // namespace game
