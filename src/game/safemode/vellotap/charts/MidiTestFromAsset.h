#pragma once
#include "engine/scene/Component.h"
#include "game/safemode/vellotap/charts/MidiParserConfig.h"

namespace game::vellotap {

// Reads a built-in chart when its scene starts, as MIDI or as the JSON of a MidiParseResult, and logs what is in it.
// Unused in the game.
class MidiTestFromAsset final : public engine::Component {
public:
    std::string _midiTextAsset;  // its path below the resources, with its ending
    engine::Ref<MidiParserConfig> _config;
    DESCRIBED(MidiTestFromAsset, _midiTextAsset, _config)

private:
    void OnFirstFrame() override;
};

}  // namespace game::vellotap
