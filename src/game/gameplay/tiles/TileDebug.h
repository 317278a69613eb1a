#pragma once
#include "engine/scene/Component.h"

namespace engine {
class BoxCollider;
class LineRenderer;
class SpriteRenderer;
class TextRenderer;
}  // namespace engine

namespace game {

// Shows developers where a tile can be touched, where it was, and which note it plays.
class TileDebug : public engine::Component {
public:
    static TileDebug* Of(engine::Entity& tile);  // null unless debug lines are switched on

    void ShowBox(const engine::BoxCollider& box);
    void ShowNumber(int noteOrder);
    void ShowHit(engine::Vec3 place);

    DESCRIBED(TileDebug)

private:
    void OnCreated() override;
    engine::Ref<engine::LineRenderer> line_;
    engine::Ref<engine::SpriteRenderer> hitDot_, pointPerfect_;
    engine::Ref<engine::TextRenderer> tileNumber_;
};

}  // namespace game
