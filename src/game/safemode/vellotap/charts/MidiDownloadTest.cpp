/*
 * Fetches a MIDI file from the address in _midiUrl, parses it with _config and logs the tracks,
 * notes and markers; a failed request logs its error and ends there.
 */
#include "game/safemode/vellotap/charts/MidiDownloadTest.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/web/WebRequest.h"
#include "game/safemode/vellotap/charts/MidiParser.h"
#include "game/safemode/vellotap/charts/MidiRuntimeTest.h"

namespace game::vellotap {

engine::Task<> MidiDownloadTest::Download() {
    const engine::WebRequestRef request = engine::WebRequest::Get(_midiUrl);
    co_await request->Send();
    if (!request->Succeeded()) co_return engine::LogError("❌ Failed to download MIDI: " + request->Error());
    // Without a config no track counts as gameplay or markers, so both numbers logged below are 0.
    const MidiParseResult result = MidiRuntimeLoader::ParseFromBytes(request->Bytes(), _config.Get());
    engine::Log(fmt::format("MIDI downloaded and parsed: {} notes, {} markers", result.GameplayNotes.size(),
                            result.RelationMarkers.size()));
    MidiRuntimeTest::LogTracks(result, _config.Get());
    MidiRuntimeTest::LogNotes(result);
    MidiRuntimeTest::LogMarkers(result, "Note ");
}

}  // namespace game::vellotap
