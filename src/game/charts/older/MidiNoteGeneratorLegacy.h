#pragma once
#include <span>

#include "game/charts/Difficulty.h"
#include "game/charts/NoteData.h"

namespace game {

class ISongData;

// Makes the notes for the older play screen. Its chart files hold one part for each difficulty, told apart by their
// note numbers; lanes are drawn.
class MidiNoteGeneratorLegacy {
public:
    struct Callbacks {
        std::function<void(float progress, const NoteList& notes)> OnProgress = nullptr;
        std::function<void(const NoteList& notes)> OnComplete = nullptr;
        std::function<void(const std::string& message)> OnError = nullptr;
    };
    void GenerateNotes(std::span<const std::uint8_t> source, const ISongData& songItem, Difficulty difficulty,
                       const Callbacks& callbacks) const;

    // Easy for notes of no part.
    static Difficulty GetSuitableDifficulty(int noteNumber);
};

}  // namespace game
