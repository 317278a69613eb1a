#include "game/gameplay/engine/LaneChoice.h"

#include "engine/base/math/Random.h"
#include "game/charts/ChartSession.h"

namespace game {
namespace {

using Lanes = std::array<int, 4>;
constexpr Lanes kPartner{2, 3, 0, 1}, kMirror{1, 0, 3, 2};
constexpr float kNearNotes = 0.75f;  // of a tile's time

int Look(const Lanes& table, int lane) { return lane >= 0 && lane < 4 ? table[static_cast<std::size_t>(lane)] : 0; }
bool SameParity(int a, int b) { return (a & 1) == (b & 1); }

}  // namespace

bool LaneChoice::IsDual(NoteDataType type) { return ToString(type).find("Dual") != std::string_view::npos; }
bool LaneChoice::IsSlide(NoteDataType type) { return type == NoteDataType::Slide || type == NoteDataType::Dual_Slide; }
bool LaneChoice::IsSupport(const NoteData& note) { return note.nodeID < 96; }
int LaneChoice::RandomLane(int o1, int o2) { return engine::TheRandom().Int(0, 2) == 0 ? o1 : o2; }
int LaneChoice::GetDualLane(int lane) { return Look(kPartner, lane); }
int LaneChoice::MirrorLane(int lane) { return Look(kMirror, lane); }

bool LaneChoice::AreNear(const NoteData& earlier, const NoteData& later) {
    return static_cast<float>(later.midiTimeOn - earlier.MidiTimeOff()) < kNearNotes * ChartFacts::Latest().TickPerTile;
}

int LaneChoice::GetLaneForTile(TileBase* tile, const TileBase* previous, const NoteData* next) {
    if (!tile || !tile->noteData) return previousLanes = 0;
    const NoteData& note = *tile->noteData;
    if (!previous) return previousLanes = FirstLane(note);
    if (note.type == NoteDataType::Big_Tile) return previousLanes = note.laneIndex;
    if (next && next->forceLanePos && AreNear(note, *next)) {
        const bool clash = IsDual(next->type) && SameParity(next->laneIndex, note.laneIndex);
        return (clash ? (next->laneIndex + 1) % 4 : note.laneIndex) + kKeep;
    }
    const bool afterCompanions = previous->noteData && previous->noteData->inCompanionPhase;
    const bool previousIsDual = previous->noteData && IsDual(previous->noteData->type);
    if (note.inCompanionPhase) {
        return afterCompanions ? LaneForNextCompanion(*tile, next, previousIsDual)
                               : CheckLaneForCompanion(*tile, previousIsDual);
    }
    return previousLanes = afterCompanions ? LaneAfterCompanions() : LaneAfter(note, *previous);
}

int LaneChoice::FirstLane(const NoteData& note) {
    if (!note.inCompanionPhase) return engine::TheRandom().Int(0, 4);
    return IsSupport(note) ? prevCompLaneSupport = 0 : prevCompLaneMain = RandomLane(2, 3);
}

int LaneChoice::LaneForNextCompanion(TileBase& tile, const NoteData* next, bool previousIsDual) {
    if (!next || !next->inCompanionPhase || !IsSupport(*next) || prevCompLaneSupport < 0) {
        return CheckLaneForCompanion(tile, previousIsDual);
    }
    const bool left = prevCompLaneSupport < 2;
    const int lane = left ? 1 : 2;
    prevCompLaneMain = lane;
    if (tile.noteData->type == NoteDataType::Slide) tile.endSliderLane = prevCompLaneMain = left ? 0 : 3;
    return lane;
}

int LaneChoice::LaneAfterCompanions() {
    const int main = prevCompLaneMain;
    const bool supportedFromTheLeft = prevCompLaneSupport == 0;
    ForgetCompanions();
    if (supportedFromTheLeft) return main == 2 ? 3 : 2;
    return main == 0 ? 1 : 0;
}

int LaneChoice::LaneAfter(const NoteData& note, const TileBase& previous) const {
    const NoteDataType before = previous.noteData ? previous.noteData->type : NoteDataType::Single;
    if (IsSlide(before)) {
        const int end = previous.GetCorrectEndLane();
        if (IsDual(before) || IsDual(note.type)) return (end + 1) % 4;
        return end < 2 ? RandomLane(2, 3) : RandomLane(0, 1);
    }
    if (previousLanes < 0 || previousLanes > 3) return 0;
    return previousLanes % 2 == 0 ? RandomLane(1, 3) : RandomLane(0, 2);
}

int LaneChoice::CheckLaneForCompanion(TileBase& tile, bool previousIsDual) {
    return IsSupport(*tile.noteData) ? LaneForSupport(tile, previousIsDual) : LaneForMain(tile, previousIsDual);
}

// Accompanying notes keep to the outer lanes.
int LaneChoice::LaneForSupport(TileBase& tile, bool previousIsDual) {
    int lane;
    if (prevCompLaneMain >= 0) lane = prevCompLaneMain < 2 ? 3 : 0;
    else if (previousIsDual) lane = previousLanes == 0 || previousLanes == 2 ? 3 : 0;
    else if (previousLanes == 0) lane = 3;
    else if (previousLanes == 3) lane = 0;
    else lane = RandomLane(0, 3);

    prevCompLaneSupport = lane;
    if (tile.noteData->type == NoteDataType::Slide) tile.endSliderLane = prevCompLaneSupport = lane != 0 ? 2 : 1;
    return lane;
}

int LaneChoice::LaneForMain(TileBase& tile, bool previousIsDual) {
    const int before = previousLanes, main = prevCompLaneMain, support = prevCompLaneSupport;
    int lane = 0;
    if (support < 0) {
        if (main >= 0) lane = Look(kMirror, main);
        else if (previousIsDual) lane = Look({1, 2, 1, 2}, before);
        else if (before == 1 || before == 2) lane = RandomLane(0, 3);
        else if (before == 0) lane = 1;
        else if (before == 3) lane = 2;
    } else if (support >= 2) {  // it stands on the right
        const int from = main < 0 ? before : main;
        if (main < 0 && previousIsDual) lane = from == 0 || from == 2 ? 1 : 0;
        else if (from == 2 || from == 3) lane = RandomLane(0, 1);
        else lane = from == 0 ? 1 : 0;
    } else {
        const int from = main < 0 ? before : main;
        if (main < 0 && previousIsDual) lane = Look({3, 2, 3, 2}, from);
        else if (from == 0 || from == 1) lane = RandomLane(2, 3);
        else if (from == 2) lane = 3;
        else if (from == 3) lane = 2;
    }

    prevCompLaneMain = lane;
    if (tile.noteData->type == NoteDataType::Slide) tile.endSliderLane = prevCompLaneMain = Look(kMirror, lane);
    return lane;
}

int LaneChoice::GetLaneInHoldTile(int min, int max) const {
    if (previousLanes < 0) return engine::TheRandom().Int(min, max);
    return previousLanes > 3 ? min : MirrorLane(previousLanes);
}

void LaneChoice::ReshapeSliderTile(TileBase& tile, int lane) {
    const NoteData& note = *tile.noteData;
    tile.lane = lane;
    if (!note.segmentLane || note.segmentLane->empty()) return;
    std::vector<int> segments;
    for (int segment : *note.segmentLane) {
        const int step = segment - note.laneIndex;
        const int moved = lane + step;
        // A step that fits neither way ends in the outer lane.
        segments.push_back(moved >= 0 && moved <= 3 ? moved : std::clamp(lane - step, 0, 3));
    }
    tile.endSliderLane = segments.back();
    tile.SetSegmentLanes(std::move(segments));
}

void LaneChoice::RemapLaneBeforeThisTile(const TileBase& tile, const Tiles& activeTiles,
                                         engine::FunctionRef<float(int)> xOfLane) const {
    const auto move = [&](TileBase& one, int lane) { one.UpdateLanePos(lane, xOfLane(lane)); };
    const auto restore = [&](TileBase& one) {
        const NoteData& note = *one.noteData;
        one.endSliderLane = note.laneSlider;
        if (IsSlide(note.type) && note.segmentLane) one.SetSegmentLanes(*note.segmentLane);
        move(one, note.laneIndex);
    };

    const TileBase* check = &tile;
    for (std::size_t i = activeTiles.size(); i-- > 0;) {
        TileBase& previous = *activeTiles[i];
        const NoteData &note = *previous.noteData, &later = *check->noteData;
        const int gap = later.midiTimeOn - note.MidiTimeOff();
        if (static_cast<float>(gap) > kNearNotes * ChartFacts::Latest().TickPerTile || note.forceLanePos) return;
        if (later.inCompanionPhase && IsSupport(later) && note.inCompanionPhase) continue;

        const int end = IsSlide(note.type) ? previous.GetCorrectEndLane() : previous.lane;
        const bool dual = IsDual(note.type);
        const bool clash = dual || IsDual(later.type) ? SameParity(end, check->lane) : end == check->lane;
        if (!clash) return;
        restore(previous);
        check = &previous;
        if (!dual) continue;
        if (i-- < 1) return;  // the one before is its partner
        restore(*activeTiles[i]);
        move(*activeTiles[i], GetDualLane(previous.lane));
    }
}

}  // namespace game
