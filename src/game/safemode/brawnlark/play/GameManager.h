#pragma once
#include "engine/scene/Component.h"
#include "engine/time/Routine.h"
#include "game/safemode/kit/SafeModeEventManager.h"

namespace game::brawnlark {

// Opens the end scene when the song is over.
class GameManager final : public engine::Component {
public:
    // Parameters of the game's animators.
    static constexpr const char *AnimatorSafety = "Safety", *AnimatorReset = "Reset", *AnimatorTime = "Time",
                                *AnimatorGood = "Good", *AnimatorPerfect = "Perfect", *AnimatorPlay = "Play";

    engine::Ref<engine::Entity> fader;  // covers the play while it is left
    DESCRIBED(GameManager, fader)

private:
    void OnFirstFrame() override;
    void OnGameEnd(const safemode::EventData& data);
    engine::Routine LoadEndScene();
    bool loadingEndScene = false;
};

}  // namespace game::brawnlark
