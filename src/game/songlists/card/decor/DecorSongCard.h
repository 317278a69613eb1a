#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Sprite;
}  // namespace engine

namespace game {

// An ornament that grows with the stars and crowns of a song; the image on its object shows it.
class DecorSongCard : public engine::Component {
public:
    std::vector<engine::Ref<engine::Sprite>> _decorSprites;

    void SetDecor(int star, int crown);
    DESCRIBED(DecorSongCard, _decorSprites)
};

}  // namespace game
