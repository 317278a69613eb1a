/*
 * Moves one piece to a state with its transition and, on unlocking, its sound, or puts all pieces
 * back to Off at once.
 */
#include "game/rewards/songs/RewardAdSongFragmentView.h"

#include <fmt/format.h>

#include "game/audio/AudioEffectManager.h"
#include "game/kit/logging/LogV2.h"
#include "game/ui/states/VisualState.h"

namespace game {

void RewardAdSongFragmentView::SetPieceState(int index, PieceState state) const {
    try {
        // at() throws for a bad index, also a negative one, which turns into a huge size_t; the
        // handler below logs it.
        _piecesVS.at(static_cast<std::size_t>(index))->SetState(static_cast<int>(state), true);
        if (state == PieceState::Unlock)
            AudioEffectManager::Instance().PlaySound(_pieceUnlockAudio.at(static_cast<std::size_t>(index)));
    } catch (const std::out_of_range& error) {
        LogV2::LogError(fmt::format("[RewardAdSongFragmentView] Erorr {}", error.what()));
    }
}

void RewardAdSongFragmentView::ResetAllPiecesState() const {
    for (const auto& piece : _piecesVS) piece->SetStateWithoutTransition(static_cast<int>(PieceState::Off));
}

}  // namespace game
