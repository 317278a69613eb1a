#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game {

struct Message;

// Shows the sprite that goes with the theme's current background.
class ChangeSpriteByEvent : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> spriteTile;
    std::vector<engine::Ref<engine::Sprite>> arrSprTile;
    void SetSpriteTile(int index) const;
    DESCRIBED(ChangeSpriteByEvent, spriteTile, arrSprTile)

private:
    void OnCreated() override;
    void OnMoodChange(const Message& message) const;
};

}  // namespace game
