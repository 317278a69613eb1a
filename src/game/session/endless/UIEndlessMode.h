#pragma once
#include "engine/scene/Component.h"
#include "engine/time/Task.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace game {

struct ConfigSongDataItem;

// Asks whether the player goes on, while seconds run out. Its play button stands on the perfect line.
class UIEndlessMode : public engine::Component {
public:
    engine::Ref<engine::Button> playButton, cancelButton, bgButton;  // only the first one is needed
    engine::Ref<engine::Entity> syncButtonObject;
    engine::Ref<engine::Label> countdownText;

    virtual engine::Task<> Show();  // over when the seconds may begin
    virtual void Close() { Owner().SetActive(false); }
    virtual void UpdateTimerUI(float currentValue);
    virtual void SetMaxTime(float maxTime) { maxTime_ = maxTime; }

    DESCRIBED(UIEndlessMode, playButton, cancelButton, bgButton, syncButtonObject, countdownText)

protected:
    void PlaceOnPerfectLine() const;
    float maxTime_ = 1;
};

}  // namespace game
