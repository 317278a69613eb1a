#pragma once
#include "engine/scene/Component.h"
#include "engine/time/Routine.h"

namespace engine {
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game {

struct Message;

// Pictures on a theme's tile that follow the mood of the song.
class MoodIcons : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> iconSprite, touchSprite, lineSprite;
    std::vector<engine::Ref<engine::Sprite>> moodChangeIcons, moodChangeTouchs, moodChangeLine;
    std::vector<int> mapIndexForIcon{0, 0, 1, 2, 3};  // from the mood to its pictures
    float timeChangeIcon = 0.1f;                      // seconds after the mood

    virtual void ChangeBgMainSprite(int mood);
    void ShowIcon(bool on) const;

    DESCRIBED(MoodIcons, iconSprite, touchSprite, lineSprite, moodChangeIcons, moodChangeTouchs, moodChangeLine,
              mapIndexForIcon, timeChangeIcon)

protected:
    void OnCreated() override;
    void OnEnabled() override;

private:
    void OnMoodChange(const Message& message);
    engine::Routine DelayChangeBG(int mood);
};

}  // namespace game
