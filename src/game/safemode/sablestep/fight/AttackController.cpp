#include "game/safemode/sablestep/fight/AttackController.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/particles/Particles.h"
#include "engine/space/Collider.h"
#include "engine/space/Contact.h"
#include "game/safemode/sablestep/MoveTowards.h"
#include "game/safemode/sablestep/fight/CombatController.h"
#include "game/safemode/sablestep/fight/ScoreController.h"
#include "game/safemode/sablestep/player/PlayerController.h"

namespace game::sablestep {
namespace {

constexpr engine::Color kPale{1, 1, 1, 0.2f}, kNothing{0, 0, 0, 0};
constexpr float kReturnSpeed = 3;

void PaintAll(const engine::Entity& attack, const engine::Color& color) {
    for (auto* sprite : attack.GetAllBelow<engine::SpriteRenderer>()) sprite->color = color;
}

}  // namespace

void AttackController::Tint(const engine::Color& color) const {
    Owner().Get<engine::SpriteRenderer>()->color = color;
    if (!light) return;
    auto* glow = light->Get<engine::SpriteRenderer>();
    glow->color = color.WithAlpha(glow->color.a);
}

// Fades in. With the Phantoms modifier it then disappears except for its particles.
engine::Routine AttackController::Appear() {
    auto& sprite = *Owner().Get<engine::SpriteRenderer>();
    const engine::Color own = sprite.color;
    sprite.color = kPale;
    co_await engine::Seconds(0.2);
    sprite.color = own.WithAlpha(1);
    if (!combatController->modPhantoms) co_return;
    co_await engine::Seconds(0.15);
    PhantomHide();
    co_await engine::Seconds(0.15);
    PhantomAppear();
}
void AttackController::PhantomHide() const {
    PaintAll(Owner(), kPale);
    for (auto* sparks : Owner().GetAllBelow<engine::Particles>()) sparks->Stop();
    if (light) light->SetActive(false);
}
void AttackController::PhantomAppear() const {
    PaintAll(Owner(), kNothing);
    for (auto* sparks : Owner().GetAllBelow<engine::Particles>()) sparks->Play();
}

void AttackController::OnFrame() {
    if (!attacking) return;
    if (glm::distance(Owner().Position(), targetPosition) <= kArrived) return Arrive();
    MoveTowards(Owner(), targetPosition, combatController->combatStats.combatSpeed * speedMultiplier);
}

void AttackController::Report() {
    ScoreController* score = combatController->scoreController.Get();
    if (!score || std::exchange(isReported_, true)) return;
    if (hit) score->AttackHit();
    else if (countered) score->AttackCountered();
    else if (laser) score->AttackLaser();
    else if (jumped) score->AttackJumped();
    else score->AttackDodged();
}

void AttackController::Arrive() {
    Report();
    if (countered) combatController->FlashCounterArt();
    engine::Destroy(Owner());
}

void AttackController::OnContactEnter(const engine::Contact& contact) {
    if (!red || countered || contact.other.Owner().tag != "swing-collider") return;
    PlayerController& player = *combatController->playerController;
    player.SwingSoundEffect();
    player.swingHit = true;
    targetPosition = combatController->attackStartingPositions.at(static_cast<std::size_t>(attackLane))->Position();
    speedMultiplier = kReturnSpeed;
    countered = true;
    const engine::Vec3 scale = Owner().LocalScale();
    Owner().SetLocalScale({scale.x, -scale.y, scale.z});
}

}  // namespace game::sablestep
