#include "game/charts/ChartRules.h"

#include "engine/files/Preferences.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/TileFeatures.h"
#include "game/kit/Singleton.h"

namespace game::midi {

ChartRules ChartRules::Current() {
    const auto& features = Singleton::FeatureConfig();
    const auto& parsers = features.MidiParserSettings;
    ChartRules rules;
    rules.kinds = {
        .SlideTile = features.SlideTile.IsEnabled(),
        .WavyAndFlickNote = features.WavyAndFlickNote.IsEnabled(),
        .TraceNote = features.TraceNote.IsEnabled(),
        .AllLaneFlickNote = features.AllLaneFlickNote.IsEnabled(),
        .AllLaneStrongNote = features.AllLaneStrongConfig.IsEnabled(),
        .ReplaceStrongNoteWithSingle = features.AllLaneStrongConfig.Config().ReplaceStrongNoteWithSingle,
        .SpamNote = features.SpamNote.IsEnabled(),
    };
    rules.UseLegacyParser = parsers.IsEnabled() && parsers.Config().UseLegacyParser;
    rules.EnableParseComparision = parsers.IsEnabled() && parsers.Config().EnableParseComparision;
    rules.IsTutorialSeen = [](int tutorial) {
        return engine::ThePreferences().Bool("music_tut_" + std::to_string(tutorial));
    };
    return rules;
}

}  // namespace game::midi
