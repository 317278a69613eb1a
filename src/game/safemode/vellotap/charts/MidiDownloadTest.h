#pragma once
#include "engine/scene/Component.h"
#include "game/safemode/vellotap/charts/MidiParserConfig.h"

namespace game::vellotap {

// Downloads a chart when its scene starts, and writes what was read into the log. Unused in the game.
class MidiDownloadTest final : public engine::Component {
public:
    std::string _midiUrl = "https://songs.noctavia.example/ode-to-joy.vellotap.mid";
    engine::Ref<MidiParserConfig> _config;
    DESCRIBED(MidiDownloadTest, _midiUrl, _config)

private:
    void OnFirstFrame() override { Download(); }
    engine::Task<> Download();
};

}  // namespace game::vellotap
