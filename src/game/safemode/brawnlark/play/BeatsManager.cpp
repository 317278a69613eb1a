#include "game/safemode/brawnlark/play/BeatsManager.h"

#include "game/safemode/kit/SafeModeEventManager.h"
#include "game/safemode/kit/play/SafeModeGameplayCore.h"
#include "game/safemode/kit/songs/SafeModeGlobalService.h"

namespace game::brawnlark {

void BeatsManager::OnFirstFrame() {
    if (!safemode::SafeModeGlobalService::CurrentSongData()) {
        safemode::SafeModeGlobalService::SetCurrentSongData(song->SafeModeSongData);
    }
    safemode::SafeModeEventManager::RaiseEvent(safemode::SafeModeEventID::LoadLevelComplete);
    gameplayCore = safemode::SafeModeGameplayCore::Instance();
    secPerBeat = 60 / songBpm;
}

void BeatsManager::OnFrame() {
    if (!gameplayCore || !gameplayCore->IsPlaying) return;
    songPositionInSeconds = gameplayCore->AudioTime - firstBeatOffset;
    songPositionInBeats = songPositionInSeconds / secPerBeat;
    StartPattern();
    LaunchMove();
}

void BeatsManager::StartPattern() {
    if (patternIndex >= std::min(song->Beats.size(), song->Patterns.size())) return;
    if (songPositionInBeats < song->Beats[patternIndex]) return;
    ++patternIndex;
    moveIndex = 0;
}

// At most one move per frame. Moves due together fire in consecutive frames, each with its own start beat.
void BeatsManager::LaunchMove() {
    if (patternIndex == 0) return;
    const std::vector<PatternElement>& moves = song->Patterns[patternIndex - 1].Moves;
    const float start = song->Beats[patternIndex - 1];
    if (moveIndex >= moves.size() || moves[moveIndex].Beat > songPositionInBeats - start) return;
    const PatternElement& element = moves[moveIndex++];
    safemode::SafeModeEventManager::RaiseEvent(safemode::SafeModeEventID::OnMidiNoteTriggered,
                                               {element.Beat + start, element.Move, element.PathIndex});
}

}  // namespace game::brawnlark
