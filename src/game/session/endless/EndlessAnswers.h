#pragma once
#include "engine/base/events/Delegate.h"

namespace game {

struct ConfigSongDataItem;

// What may follow the question for another round. Exactly one of them does.
struct EndlessAnswers {
    using Answer = engine::Delegate<void()>;
    using SongAnswer = engine::Delegate<void(const std::shared_ptr<ConfigSongDataItem>&)>;
    Answer OnPlayEndlessMode, OnCancelEndlessMode, OnOutOfTime;
    SongAnswer OnPlayMultiDiff;  // a harder version was chosen
};

}  // namespace game
