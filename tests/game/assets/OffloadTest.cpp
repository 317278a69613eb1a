// Effects that a build may leave out, and what they are handed.
#include "AssetRun.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "game/assets/offload/DependencyInjector.h"
#include "game/assets/offload/OffloadFeaturesManager.h"
#include "game/assets/offload/StateviewPopupInclusionSettings.h"

using namespace game;
using engine::Ref;
using Offloaded = OffloadFeatureType;

namespace {

struct Needy : engine::Component, IInjectable {
    std::vector<InjectableAttribute> Injectables() override {
        return {{"_bar", _bar, "_bar"}, {"_any", _any}, {"_base", _base, "exact"}, {"_lost", _lost, "nowhere"}};
    }
    Ref<engine::Entity> _bar, _lost;
    Ref<engine::Renderer> _any, _base;
    DESCRIBED(Needy)
};

struct Offload : AssetRun {
    Offload()
        : AssetRun(
              {{"config/FeatureConfig.json", R"({ "FeatureConfig": { "AccuracyText": { "enabled": true },
                         "ActionPhaseVFX": { "enabled": true }, "StartExplode": { "enabled": true }, "OnboardingHint": { "enabled": false },
                         "LoadingScreenVFX": { "enabled": false } } })"},
               {"config/GameInfo.json", R"({ "GameInfo": { "OffloadInclusionTable": {
                         "None": 1, "LoadingScreenVFX": 1, "ActionPhaseVFX": 0, "StartNoteExplosionVFX": 1, "OnboardingHintUIX": 1 } } })"},
               {"config/OffloadFeatures.json", R"({ "OffloadFeaturesInclusionSettings": { "offloadFeatureReferences": {
                         "None": "a", "LoadingScreenVFX": "a", "ActionPhaseVFX": "a", "OnboardingHintUIX": "a" } } })"},
               {"Effect.json", R"({ "name": "Effect", "Needy": {} })"}}) {
        Singleton::OffloadFeaturesManager().FetchFeaturesEnableStatus();
    }
    engine::Entity& SceneWith(const std::string& fields) {
        const auto scene =
            engine::Template::Read(R"({ "children": [ { "name": "Bar" }, { "name": "Light", "SpriteRenderer": {} },
            { "OffloadFeaturesInstantiator": { "_dependenciesTable": {
                "_bar": "../Bar", "exact": "../Light:SpriteRenderer", "light": "../Light" }, )" +
                                       fields + " } } ] }",
                                   "scene");
        engine::Entity& root = engine::Copy(*scene);
        Frames(3);
        return root;
    }
    engine::LogCapture log;
};

}  // namespace

TEST_F(Offload, AFeatureNeedsItsTemplateItsBuildAndItsFlag) {
    const OffloadFeaturesManager& features = Singleton::OffloadFeaturesManager();
    EXPECT_TRUE(features.IsIncludedAndEnabled(Offloaded::LoadingScreenVFX));
    for (const Offloaded type :
         {Offloaded::None, Offloaded::ActionPhaseVFX, Offloaded::StartNoteExplosionVFX, Offloaded::OnboardingHintUIX}) {
        EXPECT_FALSE(features.IsIncludedAndEnabled(type)) << engine::KeyToText(type);
    }
}

TEST_F(Offload, IsPutBesideItsPlaceAndHandedWhatItNeeds) {
    engine::Entity& root = SceneWith(R"("_featureType": "LoadingScreenVFX", "_prefabReference": "Effect")");
    ASSERT_TRUE(root.Find("Effect"));
    const Needy& needy = *root.Find("Effect")->Get<Needy>();
    EXPECT_EQ(needy._bar, root.Find("Bar"));
    EXPECT_EQ(needy._any, root.Find("Light")->Get<engine::Renderer>());
    EXPECT_FALSE(needy._base) << "a subtype does not count";
    EXPECT_TRUE(log.Has("[DI] No dependency found for Entity (key: 'nowhere') in Needy._lost"));
    EXPECT_EQ(LiveHandles(), 1u);
    engine::Destroy(root);
    EXPECT_EQ(LiveHandles(), 0u);
}

TEST_F(Offload, IsAbsentWhenItIsOffNotWantedYetOrMissing) {
    for (const char* fields :
         {R"("_featureType": "ActionPhaseVFX", "_prefabReference": "Effect")",
          R"("_featureType": "LoadingScreenVFX", "_prefabReference": "Effect", "_instantiateOnStartup": false)",
          R"("_featureType": "LoadingScreenVFX", "_prefabReference": "Nothing")"}) {
        EXPECT_EQ(SceneWith(fields).ChildCount(), 3u) << fields;
    }
    EXPECT_TRUE(log.Has("FAILED</color></b> to instantiate asset reference: Nothing"));
    EXPECT_EQ(LiveHandles(), 0u);
}

TEST_F(Offload, ABuildsPopupsAreSwitchedTogether) {
    Author(
        "config/Popups.json",
        R"({ "StateviewPopupInclusionSettings": { "_inclusionSettings": { "ShopPopup": false, "LevelUpPopup": true } } })");
    const auto popups = engine::TheAssets().Load<StateviewPopupInclusionSettings>("config/Popups");
    popups->SetInclusionStatusAll(true);
    EXPECT_EQ(popups->InclusionSettings(),
              (std::map<PopupID, bool>{{PopupID::LevelUpPopup, true}, {PopupID::ShopPopup, true}}));
}
