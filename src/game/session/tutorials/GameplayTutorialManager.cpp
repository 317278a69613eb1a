#include "game/session/tutorials/GameplayTutorialManager.h"

#include "game/analytics/AnalyticsHelper.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/TileFeatures.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/Singleton.h"
#include "game/player/inventory/Counter.h"
#include "game/session/losing/Revival.h"

namespace game {
namespace {

struct Lesson {
    std::initializer_list<NoteDataType> kinds;
    MusicTut tutorial;
    const char* reviveType;
    bool (*isForgiven)(const FeatureConfig& features);
};
const std::initializer_list<Lesson>& Lessons() {
    using enum NoteDataType;
    static const std::initializer_list<Lesson> lessons = {
        {{Slide},
         MusicTut::SlideTile_Tutorial,
         "slide_tile_tutorial",
         [](const FeatureConfig& f) { return f.SlideTile.Config().SlideTileTutSessionRevive; }},
        {{Single_Flick, Dual_Single_Flick},
         MusicTut::FlickTile_Tutorial,
         "flick_note_tutorial",
         [](const FeatureConfig& f) { return f.WavyAndFlickNote.Config().FlickNoteTutSessionRevive; }},
        {{Wavy},
         MusicTut::WavyTile_Tutorial,
         "wavy_note_tutorial",
         [](const FeatureConfig& f) { return f.WavyAndFlickNote.Config().WavyNoteTutSessionRevive; }},
        {{Trace_Tile},
         MusicTut::TraceNote_Tutorial,
         "trace_note_tutorial",
         [](const FeatureConfig& f) { return f.TraceNote.Config().TraceNoteTutSessionRevive; }},
        {{Spam},
         MusicTut::SpamTile_Tutorial,
         "spam_tile_tutorial",
         [](const FeatureConfig& f) { return f.SpamNote.Config().SpamNoteTutSessionRevive; }},
        {{All_Lane_Flick},
         MusicTut::AllLaneFlickTile_Tutorial,
         "all_lane_flick_tile_tutorial",
         [](const FeatureConfig& f) { return f.AllLaneFlickNote.Config().AllLaneFlickNoteTutSessionRevive; }},
    };
    return lessons;
}

}  // namespace

std::pair<bool, MusicTut> GameplayTutorialManager::CheckShowTutorial(const engine::Object* target) {
    const auto* tile = dynamic_cast<const TileBase*>(target);
    if (!tile || !tile->noteData) return {false, MusicTut::None};
    for (const Lesson& lesson : Lessons()) {
        if (std::ranges::find(lesson.kinds, tile->noteData->type) == lesson.kinds.end()) continue;
        const bool isForgiven = tutorials_.contains(lesson.tutorial) && lesson.isForgiven(Singleton::FeatureConfig());
        return {isForgiven, lesson.tutorial};
    }
    return {false, MusicTut::None};
}

void GameplayTutorialManager::ShowTutorial(MusicTut tutorialType, const engine::Delegate<void()>& callBack) {
    tutorials_.erase(tutorialType);
    for (const Lesson& lesson : Lessons()) {
        if (lesson.tutorial != tutorialType || !lesson.isForgiven(Singleton::FeatureConfig())) continue;
        Revival::GoOn();
        AnalyticsHelper::LogEventSongRevive(GamePlayCore::Instance().Song(), TheCounter().continue_count, "normal",
                                            lesson.reviveType);
    }
    if (callBack) callBack();
}

}  // namespace game
