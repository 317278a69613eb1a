#include "game/charts/NoteData.h"

#include <fmt/format.h>

namespace game {

std::string_view ToString(NoteDataType type) {
    for (const engine::EnumName& name : NamesOf(type))
        if (name.number == static_cast<int>(type)) return name.name;
    return "?";
}

NotePtr NoteData::Clone() const {
    auto clone = std::make_shared<NoteData>(*this);
    clone->segmentNoteDuration.reset();
    clone->tutorial2_firstNote = false;
    clone->canCollect = false;
    clone->dataDic.clear();
    return clone;
}

std::string NoteData::ToString() const {
    return fmt::format(
        "[NoteData] indexTrack: {} noteOrder: {} timeAppear: {} timeAppearScaleApplied: {} duration: {} "
        "durationScaleApplied: {} noteEvent: {} speedBegin: {} type: {} nodeID: {} stringIndex: {} timeKeepSong: {} "
        "isLastNote: {}",
        indexTrack, noteOrder, timeAppear, timeAppearScaleApplied, duration, durationScaleApplied, noteEvent,
        speedBegin, game::ToString(type), nodeID, laneIndex, timeKeepSong, isLastNote);
}

}  // namespace game
