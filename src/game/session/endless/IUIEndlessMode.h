#pragma once
#include "engine/scene/Component.h"
#include "game/session/endless/EndlessAnswers.h"

namespace engine {
class Button;
}

namespace game {

// Asks whether the player goes on, while seconds run out. Its play button stands on the perfect line.
class IUIEndlessMode : public engine::Component {
public:
    engine::Ref<engine::Button> playButton, cancelButton, bgButton;  // only the first one is needed
    engine::Ref<engine::Entity> syncButtonObject;

    virtual engine::Task<> Show() = 0;  // over when the seconds may begin
    virtual void Close() = 0;
    virtual void UpdateTimerUI(float currentValue) = 0;
    void SetMaxTime(float maxTime) { maxTime_ = maxTime; }

    DESCRIBED(IUIEndlessMode, playButton, cancelButton, bgButton, syncButtonObject)

protected:
    void PlaceOnPerfectLine() const;
    float PartLeft(float currentValue) const {
        return maxTime_ > 0 ? std::clamp(currentValue / maxTime_, 0.f, 1.f) : 0;
    }

private:
    float maxTime_ = 1;
};

// The question for another round that offers harder versions of the song, too. A press is told at once, its choice a
// moment later.
class IUIEndlessModeWithDifficultySelection {
public:
    virtual ~IUIEndlessModeWithDifficultySelection() = default;
    virtual void SetupDifficultySelection(EndlessAnswers::Answer onButtonPressed,
                                          EndlessAnswers::SongAnswer onDifficultySelected,
                                          EndlessAnswers::Answer onEndlessModeSelected) = 0;
};

}  // namespace game
