#pragma once
#include "game/kit/composition/SceneSignals.h"

namespace game {

struct UpdateSongDataResult;

// Stores the result of the song just played and tells what changed.
class ISongResultProcessor {
public:
    virtual ~ISongResultProcessor() = default;
    virtual SongResultProcessedData Process(const SongResultContext& context) = 0;
};

// The standard processor: it stores the current song of GlobalService. The end of each round and the result screen all
// call it; the play counts once, measured against the record from before it.
class SongResultProcessor : public ISongResultProcessor {
public:
    SongResultProcessedData Process(const SongResultContext& context) override;
    static float CalculateAccuracy();  // percent, from the play's judgements

private:
    static UpdateSongDataResult UpdatePlayerSongData(const SongResultContext& context);
};

}  // namespace game
