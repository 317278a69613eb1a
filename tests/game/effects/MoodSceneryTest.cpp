// Backgrounds, figures and emoticons that follow the song's moods and the player's rank.
#include "../TestRun.h"
#include "engine/host/ScriptCommands.h"
#include "engine/motion/animators/Animator.h"
#include "game/effects/EmotionSystem.h"
#include "game/effects/moods/CharacterSkin.h"
#include "game/effects/moods/DynamicBackgroundGroup.h"
#include "game/effects/moods/SkinManager.h"
#include "game/kit/bus/MessageBus.h"

using namespace game;

namespace {

struct MoodScenery : TestRun {
    MoodScenery() { MessageBus::Instance().Initialize(); }
    static void Do(const char* command, const std::vector<std::string>& words) {
        engine::FindScriptCommand(command)(words);
    }
    void Mood(int mood, int frames = 2) {
        MessageBus::Announce({MessageBusType::MoodChange, mood});
        Frames(frames);
    }
};

}  // namespace

TEST_F(MoodScenery, TheBackgroundChangesWithTheMoodButNotWhileItChanges) {
    Do("feature", {"SwitchBackgroundAnim", "{'enabled': true}"});
    engine::Entity& group = engine::Create("Group");
    std::vector<engine::Entity*> moods;
    for (const char* name : {"Calm", "Bright", "High"}) moods.push_back(&engine::Create(name, &group));
    auto& backgrounds = group.Add<DynamicBackgroundGroup>();
    backgrounds.expectAnimator = false;
    const auto shown = [&] {
        std::string names;
        for (const engine::Entity* one : moods) names += one->OwnActive() ? one->name : "";
        return names;
    };
    int announced = 0;
    MessageBus::Instance().Subscribe(MessageBusType::ChangeSprite, [&](const Message&) { ++announced; });
    EXPECT_EQ(shown(), "Calm");
    Mood(1);
    EXPECT_EQ(shown(), "Bright");
    EXPECT_EQ(announced, 0);  // the first one is placed, not announced
    Mood(2, 3);
    EXPECT_EQ(shown(), "High");
    EXPECT_EQ(announced, 1);
}

TEST_F(MoodScenery, EveryMoodBringsTheNextSkin) {
    CharacterSkinSet set;
    set.skins.resize(4);
    auto& skins = engine::Create("Skins").Add<SkinManager>();
    skins.skinSet = set;
    for (const int mood : {1, 1, 2, 3, 0}) Mood(mood);
    EXPECT_EQ(skins.currentSkinIndex, 1);
    skins.ResetSkinCycle();
    EXPECT_EQ(skins.currentSkinIndex, 0);
}

TEST_F(MoodScenery, AFigureSmilesOnceItHasLedForAWhile) {
    Do("abtest", {"AB_NEXT_EVOLUTION", "0", "{'isUsingEmoticon': true}"});
    auto& figure = engine::Create("Figure").Add<engine::Animator>();
    figure.Owner().SetActive(false);
    EmotionSystem emotions({}, figure);
    emotions.emotionComp.TimeInFirstPlace = 2;
    emotions.emotionComp.FirstPlaceCooldown = 10;
    std::string shown;  // by seconds
    emotions.UpdateSid("leads", 1);
    for (int second = 0; second < 8; ++second) {
        for (int frame = 0; frame < 60; ++frame) {
            Frames();
            emotions.Tick();
            emotions.Tick2();
        }
        shown += figure.Owner().OwnActive() ? '+' : '-';
    }
    EXPECT_EQ(shown, "--++----");
}
