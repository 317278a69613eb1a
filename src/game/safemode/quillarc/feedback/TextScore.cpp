/*
 * Adds up points from block collisions and shows the sum with a short pulse of the label. The sum
 * starts at 0 and lasts as long as the component.
 */
#include "game/safemode/quillarc/feedback/TextScore.h"

#include "engine/base/text/Format.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/Label.h"
#include "game/safemode/quillarc/events/EventManager.h"
#include "game/safemode/quillarc/play/GameController.h"

namespace game::quillarc {

void TextScore::OnEnabled() { Listen(EventManager::SubscribeBlockOnCollision({this, &TextScore::HandleScore})); }

void TextScore::HandleScore(const CollisionEvent& collisionEvent) {
    // Without a label no points are added either.
    if (collisionEvent.typeTap == TypeTap::Miss || !_text) return;
    _score += GameController::CalculateScore(collisionEvent);
    _text->SetText(engine::FormatNumber(_score, "N0"));
    engine::Entity& label = _text->Owner();
    // Swells for 0.15 seconds, more in width than in height, then returns to 1 in 0.05.
    engine::ScaleTo(label, {1.3f, 1.1f, 0}, 0.15).OnComplete({label, [&label] { engine::ScaleTo(label, 1, 0.05); }});
}

}  // namespace game::quillarc
