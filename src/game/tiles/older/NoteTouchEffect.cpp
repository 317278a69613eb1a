#include "game/tiles/older/NoteTouchEffect.h"

#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/animators/Animator.h"
#include "game/tiles/TouchCover.h"

namespace game {

void NoteTouchEffect::Begin(engine::Vec3 place) const {
    Owner().SetPosition({place.x, place.y, 0});
    animator->SetBool("show", true);
}
void NoteTouchEffect::End() const { animator->SetBool("show", false); }
void NoteTouchEffect::OnAnimationStart() const { spriteRenderer->SetEnabled(true); }
void NoteTouchEffect::OnAnimationEnd() const { spriteRenderer->SetEnabled(false); }

NoteTouchEffectManagement::NoteTouchEffectManagement(engine::Camera& noteCamera,
                                                     NoteTouchEffect& noteMultiTouchEffectScript)
    : noteCamera_(noteCamera), baseEffectScript_(noteMultiTouchEffectScript) {}

void NoteTouchEffectManagement::OnTouchDown(engine::Entity& note, const TouchCover& touch) {
    OnTouchUp(note);  // another finger on it takes the light along
    if (queEffect_.empty()) {
        engine::Entity& copy = engine::Copy(baseEffectScript_->Owner(), baseEffectScript_->parentTranform.Get());
        queEffect_.push_back(copy.Get<NoteTouchEffect>());
    }
    const EffectRef effect = queEffect_.back();
    queEffect_.pop_back();
    effect->Begin(noteCamera_->ScreenToWorld(touch.position));
    dicEffect_[note] = effect;
}

void NoteTouchEffectManagement::OnTouchUp(engine::Entity& note) {
    const auto running = dicEffect_.find(note);
    if (running == dicEffect_.end()) return;
    running->second->End();
    queEffect_.push_back(running->second);
    dicEffect_.erase(running);
}

void NoteTouchEffectManagement::OnGameReset() const {
    constexpr float kBeside = 100;
    const engine::Vec3 camera = noteCamera_->Owner().Position();
    const float away = baseEffectScript_->Owner().WorldScale().x + kBeside;
    for (const EffectRef& effect : queEffect_) effect->Owner().SetPosition({camera.x - away, camera.y, 0});
}

}  // namespace game
