#pragma once
#include "engine/scene/Component.h"
#include "game/safemode/brawnlark/play/EMoveCompletionType.h"

namespace game::brawnlark {

class SelfDestroyer;
class SyncedAnimator;

struct NotePath {
    engine::Vec2 Start{0}, End{0};
};

// The note of a pending move. It flies to its place on the staff and stays until the move is judged.
class Note final : public engine::Component {
public:
    engine::Ref<SyncedAnimator> syncedAnimator;

    void Initalize(NotePath path, float startBeat, float duration);
    void Complete(EMoveCompletionType completion, const SelfDestroyer& feedbackPrefab);
    DESCRIBED(Note, syncedAnimator)

private:
    void OnFrame() override;
    NotePath path;
    float startBeat = 0, duration = 1;
};

}  // namespace game::brawnlark
