#pragma once
#include <queue>

#include "engine/time/Task.h"
#include "game/charts/NoteData.h"

namespace game {

class MusicalizationTut;
class SignalBus;

// A song is about to begin. Whoever fires it waits until what is new in it has been explained.
struct ShowTutorialRequestSignal {
    std::queue<int> MusicTutList;
    NoteList NotesData;
    engine::Ref<MusicalizationTut> MusicTut;
};

// Answers that with the pages of the play scene.
class TutorialAdapter {
public:
    explicit TutorialAdapter(SignalBus& signalBus);

private:
    static engine::Task<> OnTutorialRequestedAsync(ShowTutorialRequestSignal signal, engine::CancelToken cancellation);
};

}  // namespace game
