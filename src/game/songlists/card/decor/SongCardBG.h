#pragma once
#include "engine/base/OrderedMap.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Sprite;
}  // namespace engine

namespace game {

enum class SongCardBGType : int { Normal = 0, Deluxe = 1 };

DESCRIBED_ENUM(SongCardBGType, Normal, Deluxe)

// The background of a card, plain or deluxe.
class SongCardBG : public engine::Component {
public:
    engine::Ref<engine::Image> _bgImage;
    engine::OrderedMap<SongCardBGType, engine::Ref<engine::Sprite>> _bgSprites;

    void SetBGType(SongCardBGType type);
    DESCRIBED(SongCardBG, _bgImage, _bgSprites, SetBGType)
};

}  // namespace game
