#pragma once
#include "engine/scene/Component.h"

namespace engine {
class SpriteRenderer;
}  // namespace engine

namespace game::tabbyfray {

// A row of pictures that moves to the left; whatever has left the view joins its right end. Unused in the game.
class BackgroundMove final : public engine::Component {
public:
    std::vector<engine::Ref<engine::SpriteRenderer>> backgroundPieces;  // in the order of the row
    float scrollSpeed = 2;                                              // units a second
    DESCRIBED(BackgroundMove, backgroundPieces, scrollSpeed)

private:
    void OnFirstFrame() override;
    void OnFrame() override;
    void CalculateScreenEdges();
    void ArrangePiecesPrecisely();
    void CheckAndResetPrecisely();
    std::size_t FindRightmostPieceIndex() const;
    void PutRightOf(std::size_t piece, float edge);
    std::vector<float> pieceWidths;
    float leftEdge = 0, rightEdge = 0;
};

}  // namespace game::tabbyfray
