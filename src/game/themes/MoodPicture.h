#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game {

struct Message;

// Gives the sprite beside it another picture, or another light, with each mood of the song. A theme's skin goes first.
class MoodPicture : public engine::Component {
public:
    std::string picture;    // "pictures/{mood}/field/moon"; empty: it keeps its own
    bool takesRim = false;  // it takes the colour of the mood's light
    float fade = 0;         // seconds for which the last picture can still be seen

    DESCRIBED(MoodPicture, picture, takesRim, fade)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnMoodChange(const Message& message);
    void OnSkinChanged();
    void Show(int mood);
    engine::Sprite* OfSkin() const;
    engine::Routine LoadAll();
    engine::Sprite* Load(std::size_t mood);
    void FadeOut(engine::SpriteRenderer& last);

    std::vector<std::shared_ptr<engine::Object>> pictures_;  // by mood; loaded one a frame, held while it lives
    engine::Ref<engine::SpriteRenderer> last_;
    int mood_ = -1;
};

}  // namespace game
