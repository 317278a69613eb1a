/*
 * Declares the view that switches cover pieces between hidden, unlocking and idle looks.
 */
#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Clip;
}  // namespace engine

namespace game {

class VisualState;

// The pieces that hide a cover.
class RewardAdSongFragmentView : public engine::Component {
public:
    // The numbers are passed to each VisualState as they are, so they must match its order of
    // states.
    enum class PieceState : int { Off = 0, Unlock = 1, Idle = 2 };

    std::vector<engine::Ref<VisualState>> _piecesVS;
    // Looked up with the same index as the piece.
    std::vector<engine::Ref<engine::Clip>> _pieceUnlockAudio;

    void SetPieceState(int index, PieceState state) const;
    void ResetAllPiecesState() const;
    DESCRIBED(RewardAdSongFragmentView, _piecesVS, _pieceUnlockAudio)
};

}  // namespace game
