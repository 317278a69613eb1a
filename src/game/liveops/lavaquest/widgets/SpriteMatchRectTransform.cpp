#include "game/liveops/lavaquest/widgets/SpriteMatchRectTransform.h"

#include "engine/base/math/Math.h"

namespace game {

engine::Vec2 SpriteMatchRectTransform::SizeIn(engine::Vec2 box, engine::Vec2) const { return box; }

}  // namespace game
