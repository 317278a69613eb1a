#pragma once
#include <queue>

#include "engine/time/Task.h"
#include "game/charts/NoteData.h"

namespace game {

class AdvanceTutorialService;
class MusicalizationTut;
class SignalBus;

// A song is about to begin. Whoever fires it waits until what is new in it has been explained.
struct ShowTutorialRequestSignal {
    std::queue<int> MusicTutList;
    NoteList NotesData;
    engine::Ref<MusicalizationTut> MusicTut;
};

// Answers ShowTutorialRequestSignal with the popup of mechanics or, without that feature, with the pages of the play
// scene.
class TutorialAdapter {
public:
    TutorialAdapter(SignalBus& signalBus, AdvanceTutorialService* service);

private:
    static engine::Task<> WaitFor(engine::TaskSource<> closed, engine::CancelToken cancellation);
};

}  // namespace game
