/*
 * Gathers the feature switches, parser settings and remote criteria into plain values, so that
 * code which builds a chart needn't ask the configuration itself. The values are copied when
 * Current is called and don't follow later changes. IsTutorialSeen is the exception, as it reads
 * the preferences at each call.
 */
#include "game/charts/ChartRules.h"

#include "engine/files/Preferences.h"
#include "game/config/ConfigManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/TileFeatures.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/config/remote/NewGameplayConfig.h"
#include "game/kit/Singleton.h"

namespace game::midi {

namespace {

ChartNoteKinds CurrentKinds(const FeatureConfig& features) {
    return {
        .SlideTile = features.SlideTile.IsEnabled(),
        .WavyAndFlickNote = features.WavyAndFlickNote.IsEnabled(),
        .TraceNote = features.TraceNote.IsEnabled(),
        .AllLaneFlickNote = features.AllLaneFlickNote.IsEnabled(),
        .AllLaneStrongNote = features.AllLaneStrongConfig.IsEnabled(),
        .ReplaceStrongNoteWithSingle = features.AllLaneStrongConfig.Config().ReplaceStrongNoteWithSingle,
        .SpamNote = features.SpamNote.IsEnabled(),
    };
}

}  // namespace

ChartRules ChartRules::Current() {
    const FeatureConfig& features = Singleton::FeatureConfig();
    const auto& parsers = features.MidiParserSettings;
    // These criteria come from the remote game config, unlike the switches above.
    const NewGameplayConfig& criteria = ConfigManager::Instance().GameConfigsFrb().MusicalizationConfig();
    // A parser flag holds only while its whole settings group is enabled, so a disabled group
    // gives false for both whatever its config says.
    return {
        .kinds = CurrentKinds(features),
        .UseLegacyParser = parsers.IsEnabled() && parsers.Config().UseLegacyParser,
        .EnableParseComparision = parsers.IsEnabled() && parsers.Config().EnableParseComparision,
        .MoodChange = criteria.MoodChange().IsEnable(),
        .TempoFollow = criteria.TempoFollow().IsEnable(),
        .BigTile = criteria.BigTile().IsEnable(),
        .LongDotTile = criteria.LongDotTile().IsEnable(),
        .Intensity = criteria.Intensity().IsEnable(),
        .CompanionTile = criteria.CompanionTile().IsEnable(),
        .SliderTile = criteria.SliderTile().IsEnable(),
        .IsTutorialSeen =
            [](int tutorial) { return engine::ThePreferences().Bool("music_tut_" + std::to_string(tutorial)); },
    };
}

}  // namespace game::midi
