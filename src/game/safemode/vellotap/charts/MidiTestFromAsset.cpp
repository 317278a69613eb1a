/*
 * Loads one chart from the resources on the first frame, turns it into a MidiParseResult by one of
 * two ways, and logs it through the printers of MidiRuntimeTest. The content decides between JSON
 * and MIDI, not the file's ending.
 */
#include "game/safemode/vellotap/charts/MidiTestFromAsset.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/base/json/Json.h"
#include "engine/base/text/Text.h"
#include "engine/files/Resources.h"
#include "game/safemode/vellotap/charts/MidiParser.h"
#include "game/safemode/vellotap/charts/MidiRuntimeTest.h"

namespace game::vellotap {

void MidiTestFromAsset::OnFirstFrame() {
    // rfind gives the largest size_t when there is no dot, and min turns that into the length. So
    // "a/b.mid" splits into "a/b" and ".mid", while "a/b" keeps its whole name and gets an empty
    // ending.
    const std::size_t dot = std::min(_midiTextAsset.rfind('.'), _midiTextAsset.size());
    const auto asset = engine::TheResources().Read(_midiTextAsset.substr(0, dot), _midiTextAsset.substr(dot));
    if (!asset) return engine::LogError("❌ The MIDI asset is not assigned.");

    // A MIDI file begins with the letters MThd, so a leading brace is enough to tell JSON.
    const bool isJson = engine::Trim(*asset).starts_with('{');
    MidiParseResult result;
    if (isJson) engine::ReadJson(result, *asset, engine::kPlainJson, _midiTextAsset);
    else
        result = MidiRuntimeLoader::ParseFromBytes(
            {reinterpret_cast<const std::uint8_t*>(asset->data()), asset->size()}, _config.Get());

    engine::Log(
        fmt::format("📄 Parsed JSON: {} notes, {} tempos", result.GameplayNotes.size(), result.TempoChanges.size()));
    if (isJson) {
        engine::Log(fmt::format("TPQN: {}", result.TicksPerQuarterNote));
        MidiRuntimeTest::LogTracks(result, _config.Get());
    } else {
        engine::Log("Tracks: " + engine::Join(result.TrackNames, ", "));
    }
    MidiRuntimeTest::LogTempos(result);
    MidiRuntimeTest::LogNotes(result);
    MidiRuntimeTest::LogMarkers(result, isJson ? "" : "Note ");
}

}  // namespace game::vellotap
