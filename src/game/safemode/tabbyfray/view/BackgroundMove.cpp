#include "game/safemode/tabbyfray/view/BackgroundMove.h"

#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"

namespace game::tabbyfray {

void BackgroundMove::OnFirstFrame() {
    std::erase_if(backgroundPieces, [](const auto& piece) { return !piece; });
    for (const auto& piece : backgroundPieces) pieceWidths.push_back(piece->WorldBounds().Size().x);
    CalculateScreenEdges();
    ArrangePiecesPrecisely();
}
void BackgroundMove::CalculateScreenEdges() {
    const engine::Camera* camera = engine::Camera::Main();
    if (!camera) return;
    const float half = camera->orthographicSize * camera->Aspect(), middle = camera->Owner().Position().x;
    leftEdge = middle - half;
    rightEdge = middle + half;
}

void BackgroundMove::PutRightOf(std::size_t piece, float edge) {
    engine::Entity& object = backgroundPieces[piece]->Owner();
    const engine::Vec3 here = object.Position();
    object.SetPosition({edge + pieceWidths[piece] / 2, here.y, here.z});
}
void BackgroundMove::ArrangePiecesPrecisely() {
    float edge = rightEdge;
    for (std::size_t i = 0; i < backgroundPieces.size(); ++i) {
        PutRightOf(i, edge);
        edge += pieceWidths[i];
    }
}

void BackgroundMove::OnFrame() {
    const float way = scrollSpeed * engine::TheClock().delta;
    for (const auto& piece : backgroundPieces) { piece->Owner().SetPosition(piece->Owner().ToWorld({-way, 0, 0})); }
    CheckAndResetPrecisely();
}
void BackgroundMove::CheckAndResetPrecisely() {
    for (std::size_t i = 0; i < backgroundPieces.size(); ++i) {
        const float left = backgroundPieces[i]->Owner().Position().x - pieceWidths[i] / 2;
        if (left >= leftEdge - pieceWidths[i]) continue;
        const std::size_t last = FindRightmostPieceIndex();
        PutRightOf(i, backgroundPieces[last]->Owner().Position().x + pieceWidths[last] / 2);
    }
}
std::size_t BackgroundMove::FindRightmostPieceIndex() const {
    const auto last =
        std::ranges::max_element(backgroundPieces, {}, [](const auto& piece) { return piece->Owner().Position().x; });
    return static_cast<std::size_t>(last - backgroundPieces.begin());
}

}  // namespace game::tabbyfray
