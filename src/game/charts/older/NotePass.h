#pragma once
#include "game/charts/midi/ChartReading.h"

namespace game::midi {

// The walk in which the older parsers turn marked notes into special ones, all in one go. What a note becomes may
// take later notes with it, and a pair adds a note; deleting waits until the end.
class NotePass {
public:
    NotePass(NoteList& notes, float tickPerTile) : notes_(notes), tickPerTile_(tickPerTile) {}
    virtual ~NotePass() = default;
    void Run();

protected:
    // Merges groups of four that begin at the current note, and moves on over them.
    virtual void MergeGroups() = 0;
    // Gives a note that no group and no repetition has taken its place. Returns the note last placed.
    virtual const NoteData* Place(const NotePtr& note) = 0;

    // Notes of the list after the current one.
    std::span<const NotePtr> After() const { return std::span(notes_).subspan(index_ + 1); }

    // The long notes that begin before the one before them ends; notes far from the head are passed over.
    // Raises the end to that of the last one.
    NoteList FindSlideChain(const NoteData& head, int& end, std::optional<int> velocity) const;

    // The lane notes that begin while a support note lasts.
    NoteList FindSupported(const NoteData& support, int end) const;

    // Puts a partner two lanes away right before the current note.
    void AddPartner(NoteData& note);

    NoteList& notes_;
    const float tickPerTile_;
    std::size_t index_ = 0;
    NoteSet removed_, placed_;
    bool bigTiles_ = true;
    NoteDataType repeatedType_ = NoteDataType::Multi_Sfx;

private:
    bool IsRepeated(const NoteData& note) const;
    bool IsShort(const NoteData& note) const;
    void MergeRepeated(NoteData& note);
};

}  // namespace game::midi
