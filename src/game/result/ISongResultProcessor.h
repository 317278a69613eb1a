#pragma once
#include "game/kit/composition/SceneSignals.h"

namespace game {

// Keeps what was reached in a song, and tells what is new about it.
class ISongResultProcessor {
public:
    virtual ~ISongResultProcessor() = default;
    virtual SongResultProcessedData Process(const SongResultContext& context) = 0;
};

class SongResultProcessor : public ISongResultProcessor {
public:
    SongResultProcessedData Process(const SongResultContext& context) override;
};

}  // namespace game
