#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Sprite;
class SpriteRenderer;
class TextRenderer;
}  // namespace engine

namespace game {

// A banner with one player's name, score and picture.
class ProgressScoreInGame : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> avatar;
    engine::Ref<engine::TextRenderer> lbScore, lbName;
    std::string currId;  // who is shown

    void Init(const std::string& id, const std::string& name, int score);  // no id: the player
    void AddAvatar(engine::Ref<engine::Sprite> sprite);

    DESCRIBED(ProgressScoreInGame, avatar, lbScore, lbName)
};

}  // namespace game
