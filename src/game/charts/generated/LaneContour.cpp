#include "game/charts/generated/LaneContour.h"

namespace game::chartwright {

namespace {

// One step to the right where the melody rises, to the left where it falls; repeated notes go to and fro.
void FollowPitch(const NoteList& notes) {
    int pitch = notes.front()->laneIndex;
    int sway = -1;
    notes.front()->laneIndex = pitch % 4;
    for (std::size_t i = 1; i < notes.size(); i++) {
        auto& note = *notes[i];
        if (note.IsDual()) continue;
        const int step = note.laneIndex > pitch ? 1 : note.laneIndex < pitch ? -1 : sway;
        if (note.laneIndex == pitch) sway = -sway;
        pitch = note.laneIndex;
        note.laneIndex = (notes[i - 1]->laneIndex + step + 4) % 4;
    }
}

// The notes around a pair lie between its lanes.
void LeadToPairs(const NoteList& notes) {
    for (std::size_t i = 1; i + 2 < notes.size(); i++) {
        if (!notes[i]->IsDual() || !notes[i + 1]->IsDual()) continue;
        notes[i - 1]->laneIndex = notes[i + 2]->laneIndex = (notes[i]->laneIndex + notes[i + 1]->laneIndex) / 2;
    }
}

// A note on the lane of the one before moves to a lane that no neighbour has.
void AvoidRepeats(const NoteList& notes) {
    for (std::size_t i = 2; i + 2 < notes.size(); i++) {
        auto& note = *notes[i];
        const auto &before = *notes[i - 1], &after = *notes[i + 1];
        if (note.IsDual() || note.laneIndex != before.laneIndex) continue;
        std::vector<int> taken{before.laneIndex, after.laneIndex};
        if (before.IsDual()) taken.push_back(notes[i - 2]->laneIndex);
        else if (after.IsDual()) taken.push_back(notes[i + 2]->laneIndex);
        for (int lane = 0; lane < 4; lane++) {
            if (std::ranges::find(taken, lane) != taken.end()) continue;
            note.laneIndex = lane;
            break;
        }
    }
}

// The walk above leaves out the first notes; when they repeat a lane, they are led over the leftmost one.
void OpenFreely(const NoteList& notes) {
    for (std::size_t i = 2; i < std::min<std::size_t>(notes.size(), 4); i++) {
        const int lane = notes[i]->laneIndex;
        const bool repeats = !notes[i]->IsDual() && lane == notes[i - 1]->laneIndex;
        const bool repeatsPair = notes[i - 2]->IsDual() && lane == notes[i - 2]->laneIndex;
        if (!repeats && !repeatsPair) continue;
        for (std::size_t m = i - 2; m < 2 && m + 2 < notes.size(); m++)
            if (notes[m + 1]->laneIndex != 0 && notes[m]->laneIndex != 0) notes[m + 2]->laneIndex = 0;
        return;
    }
}

}  // namespace

void FollowContour(const NoteList& notes) {
    FollowPitch(notes);
    LeadToPairs(notes);
    if (notes.size() >= 5) AvoidRepeats(notes);
    OpenFreely(notes);
}

}  // namespace game::chartwright
