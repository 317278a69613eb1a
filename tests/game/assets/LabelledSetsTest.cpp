// Avatars and flags by id, with the game's own pictures.
#include "AssetRun.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Assets.h"
#include "game/assets/labels/AddressableAssetsDatabase.h"
#include "game/config/app/GameConfigModel.h"

using namespace game;
using Database = AddressableAssetsDatabase;

namespace {

struct LabelledSets : AssetRun {
    LabelledSets() {
        server.files["catalog_main.json"] = *engine::TheResources().Read("server/Addressables/catalog/catalog_main");
        Loader().Initialize();
    }
    void Publish() {
        for (const std::string name : {"avatar_1.png", "avatar_2.png", "avatar_3.png", "avatar_4.png"}) {
            server.files[name] = *engine::TheResources().Read("pictures/bundles/mossbell/" + name);
        }
    }
    std::string NameOf(const Database::SpriteTask& asked) {
        const engine::Ref<engine::Sprite> sprite = Await(asked);
        return sprite ? sprite->name : "none";
    }
};

}  // namespace

TEST_F(LabelledSets, AnswerIdsInAnyCase) {
    EXPECT_EQ(NameOf(Database::GetCountryFlag("VN")), "pictures/flags/vn");
    EXPECT_EQ(NameOf(Database::GetCountryFlag("Atlantis")), "none");
    for (const auto& [language, flag] : GameConfigModel().supportedLanguages) {
        EXPECT_TRUE(NameOf(Database::GetLanguageFlag(flag)).starts_with("pictures/flags/")) << language;
    }
    EXPECT_TRUE(Await(Database::GetMoodchangeSoundConfig("_fallbackmoodchangesound")));
    EXPECT_THROW(Await(Database::GetMoodchangeSoundConfig("Snow")), std::out_of_range);
}

TEST_F(LabelledSets, TenCellsStartOneDownload) {
    Publish();
    std::vector<Database::SpriteTask> cells;
    for (int i = 0; i < 10; ++i) cells.push_back(Database::GetAvatar("mossbell_avatar_2"));
    for (const auto& cell : cells) EXPECT_EQ(NameOf(cell), "bundles/mossbell/avatar_2");
    EXPECT_EQ(server.asked["avatar_2.png"], 1);
    EXPECT_EQ(LiveHandles(), 1u);
    EXPECT_EQ(Database::GetItemCount(AddressablesLabel::AvatarsMossbell), 4);
}

TEST_F(LabelledSets, FallBackAndTryAgainLater) {
    const auto first = Database::GetAvatar("mossbell_avatar_1"), second = Database::GetAvatar("mossbell_avatar_2");
    EXPECT_EQ(NameOf(first), "pictures/avatars/nobody");
    EXPECT_EQ(NameOf(second), "pictures/avatars/nobody");
    EXPECT_EQ(server.asked["avatar_1.png"], 1);
    EXPECT_EQ(Await(Database::GetItemCountAsync(AddressablesLabel::AvatarsMossbell)), 0);
    Publish();
    EXPECT_EQ(NameOf(Database::GetAvatar("mossbell_avatar_1")), "bundles/mossbell/avatar_1");
    EXPECT_FALSE(Database::GetLabelOperationInfo<engine::Sprite>(AddressablesLabel::AvatarsMossbell)->isUsingFallback);
}

TEST_F(LabelledSets, WithoutAFallbackAnswerNone) {
    Author("aa/catalog.json", "{}");
    EXPECT_EQ(NameOf(Database::GetThemeIcon("DEFAULT")), "none");
    EXPECT_EQ(Database::GetLabelOperationInfo<engine::Sprite>(AddressablesLabel::ThemeIcons)->operationStatus,
              LabelOperationStatus::FallbackAssetNotFound);
    engine::LogCapture log;
    EXPECT_EQ(NameOf(Database::TryGetAvatarFromSet(AddressablesLabel::MoodchangeSound, "avatar_1")), "none");
    EXPECT_TRUE(log.Has("Failed to get avatar 'avatar_1' from set MoodchangeSound: "));
}

TEST_F(LabelledSets, TheLongestPrefixNamesTheSet) {
    Publish();
    Author(
        "config/GameInfo.json",
        R"({ "GameInfo": { "ListAvatarSets": { "Default": { "Prefix": "m_" }, "Mossbell": { "Prefix": "m_b_" } } } })");
    NextRun();
    Loader().Initialize();
    EXPECT_EQ(NameOf(Database::GetAvatar("m_b_avatar_1")), "bundles/mossbell/avatar_1");
    EXPECT_EQ(NameOf(Database::GetAvatar("m_avatar_1")), "pictures/avatars/fox");
    EXPECT_EQ(NameOf(Database::GetAvatar("avatar_2")), "pictures/avatars/owl");
    EXPECT_EQ(NameOf(Database::GetAvatar("avatar_99")), "none");
}

TEST_F(LabelledSets, WhatWentWithAPlayIsLoadedAgain) {
    Enter(Scenes::GamePlay);
    const auto first = Await(Database::GetAvatar("avatar_1"));
    const auto heldElsewhere = engine::TheAssets().Keep("Sprite", first->name);
    const auto owl = Await(Database::GetAvatar("avatar_2"));
    Enter(Scenes::ResultUI);
    EXPECT_FALSE(owl);
    EXPECT_EQ(NameOf(Database::GetAvatar("avatar_2")), "pictures/avatars/owl");
}
