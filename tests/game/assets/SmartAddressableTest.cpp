// Assets that are loaded once, whoever asks for them.
#include "AssetRun.h"
#include "game/assets/moodchange/DynamicMoodchangeSoundSO.h"
#include "game/assets/smart/AssetReferenceExtensions.h"
#include "game/config/app/ActionPhraseSoundSO.h"

using namespace game;
using Set = DynamicMoodchangeSoundSO;

namespace {

// The catalogue gives both assets the label "all", and the top key in each JSON file tells its
// kind. Clicks and Rain are of different kinds, which lets the tests ask for Rain as the wrong
// one.
struct SmartAssets : AssetRun {
    SmartAssets()
        : AssetRun({{"aa/catalog.json",
                     R"({ "groups": [{ "label": "all", "assets": { "Clicks": "Clicks", "Rain": "Rain" } }] })"},
                    {"Clicks.json", R"({ "ActionPhraseSoundSO": {} })"},
                    {"Rain.json", R"({ "DynamicMoodchangeSoundSO": {} })"}}) {}
    // The frames after the call give the unloading time to take effect before a test looks at the
    // result.
    void Unload() {
        SmartAddressable::UnloadAllAddressableAssets();
        Frames();
    }
    const AssetReference rain{"Rain"};
};

}  // namespace

TEST_F(SmartAssets, AreLoadedOnceAndStayUntilAllAreUnloaded) {
    int calls = 0;
    // Adds 1 for a set and 100 for null, so a total of 1 proves both that the callback ran once
    // and that it got an asset.
    const auto first = SmartAddressable::LoadAsset<Set>(rain, [&](engine::Ref<Set> set) { calls += set ? 1 : 100; });
    const auto second = AssetReferenceExtensions::SmartLoad<Set>(rain);
    Unload();  // does not disturb what is still loading
    const engine::Ref<Set> set = Await(first);
    ASSERT_TRUE(set);
    EXPECT_EQ(Await(second), set);
    EXPECT_EQ(calls, 1);
    Unload();
    // The test still holds its Ref here, so a Ref does not keep the asset loaded; it turns false
    // instead.
    EXPECT_FALSE(set);
    EXPECT_TRUE(Await(SmartAddressable::LoadAsset<Set>(rain)));
}

TEST_F(SmartAssets, OfAnotherKindOrMissingAreNull) {
    engine::LogCapture log;
    bool isTold = false;
    EXPECT_FALSE(Await(SmartAddressable::LoadAsset<ActionPhraseSoundSO>(
        rain, [&](engine::Ref<ActionPhraseSoundSO> none) { isTold = !none; })));
    EXPECT_TRUE(isTold);
    EXPECT_FALSE(Await(SmartAddressable::LoadAsset<Set>(AssetReference())));
    EXPECT_TRUE(log.Has("AssetReference is null"));

    EXPECT_FALSE(Await(AssetReferenceExtensions::SmartLoadAddressableWithThisKey<Set>("Snow")));
    Author("Snow.json", R"({ "DynamicMoodchangeSoundSO": {} })");
    // A failed load is remembered as well: the file written just before counts only after
    // Unload().
    EXPECT_FALSE(Await(SmartAddressable::LoadAsset<Set>("Snow"))) << "it was looked for again";
    Unload();
    EXPECT_TRUE(Await(SmartAddressable::LoadAsset<Set>("Snow")));
}

TEST_F(SmartAssets, AreFoundByLabelAndKey) {
    // The label covers Clicks and Rain, and the kind asked for decides which is returned.
    const engine::Ref<Set> set = Await(SmartAddressable::LoadAssetWithLabel<Set>("all"));
    ASSERT_TRUE(set);
    EXPECT_EQ(set->Path(), "Rain");
    EXPECT_EQ(Await(SmartAddressable::LoadAsset<Set>("all")), set);
    EXPECT_TRUE(Await(SmartAddressable::CheckIfContainKey("rain")));
    EXPECT_TRUE(Await(SmartAddressable::CheckIfContainKey("all")));
    EXPECT_FALSE(Await(SmartAddressable::CheckIfContainKey("Snow")));
}
