#pragma once
#include "engine/scene/Component.h"
#include "game/safemode/vellotap/charts/MidiParseResult.h"
#include "game/safemode/vellotap/charts/MidiParserConfig.h"

namespace game::vellotap {

// Writes what was read from a chart into the log, for those who make charts.
class MidiRuntimeTest final : public engine::Component {
public:
    engine::Ref<MidiParserConfig> _config;
    void OnMidiLoaded(const MidiParseResult& result) const;

    // --- the lines that all such testers share
    static void LogTracks(const MidiParseResult& result, const MidiParserConfig* config);
    static void LogTempos(const MidiParseResult& result);
    static void LogNotes(const MidiParseResult& result);
    static void LogMarkers(const MidiParseResult& result, std::string_view before = {});
    DESCRIBED(MidiRuntimeTest, _config)
};

}  // namespace game::vellotap
