#include "game/tiles/older/NoteDie.h"

#include "engine/motion/PictureTweens.h"
#include "game/player/GlobalService.h"

namespace game {
namespace {

bool IsInOnePiece() {
    const GlobalService& global = GlobalService::Instance();
    const std::string& theme = global.actionPhaseThemes;
    return theme == "POPULAR" || theme == "DEFAULT" || global.GetStylesTiles() == 0;
}

// What stretches a picture of so many units to a height; whole numbers keep the pieces together.
float Stretch(float height, float picture) { return std::trunc(height / picture * 100 / 1.01f); }

}  // namespace

void NoteDie::Setup(float height) {
    constexpr float kPicture = 480, kEnds = 182, kMiddle = 298;
    const bool isInOnePiece = IsInOnePiece();
    UIcurrent->SetActive(isInOnePiece);
    UIthemes->SetActive(!isInOnePiece);
    const engine::Vec3 scale = sprite->Owner().LocalScale();
    if (isInOnePiece) return sprite->Owner().SetLocalScale({scale.x, Stretch(height, kPicture), scale.z});
    const float stretch = Stretch(height - kEnds, kMiddle);
    layoutTiles.at(1)->Owner().SetLocalScale({scale.x, stretch, scale.z});
    engine::Entity& head = layoutTiles.at(2)->Owner();
    head.SetLocalPosition({head.LocalPosition().x, stretch * kMiddle / 100 + kEnds / 2, 0});
}

void NoteDie::FadeOut(float wait, float duration) {
    const auto fade = [=](engine::SpriteRenderer& piece) { engine::FadeTo(piece, 0, duration).SetDelay(wait); };
    if (IsInOnePiece()) return fade(*sprite);
    for (const auto& piece : layoutTiles) fade(*piece);
}

}  // namespace game
