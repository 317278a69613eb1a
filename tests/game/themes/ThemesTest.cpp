/*
 * Checks how themes are loaded, worn, changed by moods and stars, and unlocked in the shop. Wear
 * follows the full path: load, wait for the callback, apply, reload the tiles. Tell announces a
 * message and then runs frames, so that listeners have acted before a test looks. Every test calls
 * Prepare first, and then reaches the running controllers through The, while the shop keeps its
 * lists in static functions that tests can fill directly.
 */
#include "../session/PlayScene.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "game/kit/bus/MessageBus.h"
#include "game/themes/backgrounds/ScaleToFill.h"
#include "game/themes/core/CosmeticController.h"
#include "game/themes/core/ThemeController.h"
#include "game/themes/loading/TemplateThemes.h"
#include "game/themes/shop/ThemeShop.h"
#include "game/themes/shop/ThemeUnlockService.h"
#include "game/themes/shop/ThemeUtils.h"
#include "game/themes/variants/ThemeJapan.h"

using namespace game;
using Ids = std::vector<std::string>;

struct Themes : PlayScene {
    void Wear(const std::string& id) {
        bool loaded = false;
        The<CosmeticController>().StartLoad(id, [&](IThemeLoader&) { loaded = true; }, {}, {});
        // The theme must have arrived before ApplyTheme is called. The callback also writes to a
        // local variable, so the wait belongs in this function.
        ASSERT_TRUE(Until([&] { return loaded; })) << id;
        The<CosmeticController>().ApplyTheme(nullptr, id, false);
        Core().ReloadTileSet();
        Frames(2);
    }
    void Tell(MessageBusType type, int value, int frames = 2) {
        MessageBus::Announce({type, value});
        Frames(frames);
    }
    static std::string Worn() { return The<CosmeticController>().CurrentTheme()->Owner().name; }
};

TEST_F(Themes, OneThatCannotBeHadOrIsDamagedFallsBackOnce) {
    Prepare();
    int finished = 0;
    The<CosmeticController>().OnFinish += [&] { ++finished; };
    // Load returns the template itself, not a copy in the scene, so clearing its tileStart damages
    // the theme that StartLoad makes from it later.
    engine::TheAssets().Load<engine::Template>("themes/theme_03")->Root().Get<ThemeController>()->tileStart = nullptr;
    for (const char* id : {"RUV_NOWHERE", "THEME_03"}) {
        finished = 0;
        The<CosmeticController>().StartLoad(id);
        ASSERT_TRUE(Until([&] { return finished > 0; })) << id;
        // A second finish would come late, so thirty more frames pass before the count is compared
        // with 1.
        Frames(30);
        EXPECT_EQ(finished, 1) << id;
        The<CosmeticController>().ApplyTheme(nullptr, id, false);
        EXPECT_EQ(Worn(), "Default");
        EXPECT_EQ(ThemeShop::themeSelected(), "DEFAULT");
    }
}

TEST_F(Themes, ADamagedDefaultThemeIsAnErrorAndNoEndlessLoad) {
    Prepare();
    // The default is what other themes fall back to, so when it is damaged itself there is nothing
    // left to try. The load has to give up with one error, and does so within the call, as no
    // frame runs before the check.
    engine::TheAssets().Load<engine::Template>("themes/default")->Root().Get<ThemeController>()->tileStart = nullptr;
    int errors = 0;
    The<CosmeticController>().OnError += [&](const std::string&) { ++errors; };
    The<CosmeticController>().StartLoad("DEFAULT");
    EXPECT_EQ(errors, 1);
}

TEST_F(Themes, OneThatIsTakenOffHoldsNoPicture) {
    Prepare();
    for (const char* id : {"THEME_01", "THEME_04"}) {
        Wear(id);
        // The reference does not keep the sprite alive; it turns false once the picture is gone,
        // and the check after the change relies on that.
        const engine::Ref<engine::Sprite> backdrop = The<ThemeController>().moodChangeBgs[3];
        ASSERT_TRUE(backdrop);
        Wear("NEW_DEFAULT_NO_BG");
        // Letting go of the old pictures may take a few frames after the new theme is on.
        Frames(5);
        EXPECT_FALSE(backdrop) << id;
    }
}

TEST_F(Themes, OneWithoutTilesBorrowsThoseOfTheLast) {
    Prepare();
    // Worn first so that there are tiles to borrow when THEME_01 arrives with an empty list.
    Wear("RUV_GIRL");
    engine::TheAssets().Load<engine::Template>("themes/theme_01")->Root().Get<ThemeController>()->tiles.clear();
    Wear("THEME_01");
    ASSERT_TRUE(The<ThemeController>().tiles.at(0));
    EXPECT_EQ(The<ThemeController>().tiles[0]->Owner().name, "Short");
}

TEST_F(Themes, MoodsChangeBackgroundsEachInItsOwnWay) {
    Prepare();
    const auto shown = [] { return GlobalService::Instance().bgIdxMoodChange; };
    Wear("THEME_02");
    // Sixty frames let the change of background finish before the sprite is compared.
    Tell(MessageBusType::MoodChange, 3, 60);
    EXPECT_EQ(The<ThemeController>().bgSprite->sprite, The<ThemeController>().moodChangeBgs[3]);

    Wear("RUV_SEQUENTIAL");
    // The message says 4 each time, yet the theme just moves on by one and starts over after its
    // third background: 1, 2, 0.
    for (const int next : {1, 2, 0}) {
        Tell(MessageBusType::MoodChange, 4, 12);
        EXPECT_EQ(shown(), next);
    }

    Wear("RUV_CHINA");
    // Long enough for the crossfade to end. Only then is the blur switched off and the effect of
    // the first phase replaced by that of the announced one.
    Tell(MessageBusType::MoodChange, 2, 200);
    const CrossfadeTheme& china = The<CrossfadeTheme>();
    EXPECT_FALSE(china._blurRender->Enabled() || china._effectsPhase[0]->Active());
    EXPECT_TRUE(china._effectsPhase[2]->Active());
}

TEST_F(Themes, StarsBringTheirScenery) {
    Prepare();
    // The theme, the star that brings its scenery, and the path of that scenery below the theme's
    // own object.
    const std::vector<std::tuple<const char*, int, const char*>> cases{
        {"RUV_CHINA", 1, "Star"},  {"RUV_JAPAN", 3, "Crown"},           {"RUV_ROCK", 3, "Note"},
        {"RUV_SKY", 3, "Crown"},   {"RUV_VALLEY", 1, "Note"},           {"RUV_CUP", 2, "Note"},
        {"RUV_SUMMER", 2, "Note"}, {"RUV_VISUAL", 3, "Backdrop/Phase3"}};
    for (const auto& [id, star, part] : cases) {
        Wear(id);
        // Looked up again after each Wear, because it belongs to the theme worn at the moment.
        const engine::Entity& scenery = *The<ThemeController>().Owner().Find(part);
        // No case uses 5, so the scenery has to be hidden here, and the next message shows that
        // its own star turns it on.
        Tell(MessageBusType::ActionPhaseBG, 5);
        EXPECT_FALSE(scenery.Active()) << id;
        Tell(MessageBusType::ActionPhaseBG, star, 20);
        EXPECT_TRUE(scenery.Active()) << id;
    }
}

TEST_F(Themes, ABackgroundFillsTheViewByItsRule) {
    Prepare();
    ScaleToFill& scaler = *The<ThemeController>().scale;
    scaler._topOffsetPx = 600;
    scaler.Scale();
    // The rule set at first keeps the proportions and covers the view, so one side may stick out;
    // the small tolerance is for rounding. FitXY below gives up the proportions and meets the view
    // on both sides.
    EXPECT_NEAR(scaler.GetCurrentScale().x, scaler.GetCurrentScale().y, 1e-5);
    EXPECT_GE(scaler.bounds.x + 1e-3f, scaler.sizeViewPort.x);
    EXPECT_GE(scaler.bounds.y + 1e-3f, scaler.sizeViewPort.y);
    scaler.scaleRule = ScaleToFillRule::FitXY;
    scaler.Scale();
    EXPECT_NEAR(glm::distance(engine::Vec2(scaler.bounds), scaler.sizeViewPort), 0, 1e-3);
}

TEST_F(Themes, AnnouncedOnesAreInsertedOrReplaceTheShop) {
    Prepare();
    // B is of another kind than the templates, and A comes twice, so the list tests both skipping
    // and duplicates.
    const std::vector<OtaThemeInfo> announced{
        {"A", "TEMPLATE_01", ""}, {"B", "BASE", ""}, {"C", "TEMPLATE_01", ""}, {"A", "TEMPLATE_02", ""}};
    TemplateThemeModel model;
    ThemeShop::themesToUnlock() = {"X", "Y", "Z"};
    model.SetupThemeShop(announced);
    // Themes go in at their place in the announcement: A at 0 and C at 2, with X, Y and Z moving
    // along. B is passed over but still takes up place 1, and the second A is ignored.
    EXPECT_EQ(ThemeShop::themesToUnlock(), (Ids{"A", "X", "C", "Y", "Z"}));
    ThemeShop::themesToUnlock().clear();
    model.SetupThemeShop(announced);
    // Place 2 does not exist in a list that holds only A, so C goes to the end.
    EXPECT_EQ(ThemeShop::themesToUnlock(), (Ids{"A", "C"}));
    Do("feature", {"ThemeOta", "{'config': {'isOverridingThemeShop': true}}"});
    model.SetupThemeShop(announced);
    // When overriding, the list starts with the two defaults and then takes each announced id
    // once, this time with B.
    EXPECT_EQ(ThemeShop::themesToUnlock(), (Ids{"DEFAULT", "NEW_DEFAULT_NO_BG", "A", "B", "C"}));
    EXPECT_FALSE(model.IsTemplateTheme("B"));
}

TEST_F(Themes, ARewardThatWasNotAskedForUnlocksNothing) {
    Prepare();
    The<ThemeShop>().Owner().SetActive(true);
    Frames(2);
    The<ThemeShop>().StartLoadTheme("THEME_02");
    ASSERT_TRUE(Until([] { return Worn() == "Blossom"; }));
    // The theme is merely being tried on and no unlock was requested, so the reward must not be
    // credited to it.
    Tell(MessageBusType::UnlockTheme, 0);
    EXPECT_FALSE(ThemeShop::IsThemeUnlocked("THEME_02"));
}

TEST_F(Themes, AVideoThatNeverComesCanBeAskedForAgain) {
    Prepare();
    The<ThemeShop>().Owner().SetActive(true);
    Frames(2);
    engine::TheSettings().Set("ads.rewarded", "Silent");  // it is shown, and nothing is heard of it
    The<ThemeShop>().UnlockTheme("THEME_02");
    // A request that is still open blocks the next one; the timeout message is what closes it.
    EXPECT_FALSE(The<ThemeShop>().CanUnlockTheme());
    Tell(MessageBusType::ShowRewardTimeOut, 0);
    EXPECT_TRUE(The<ThemeShop>().CanUnlockTheme());
}

TEST_F(Themes, TheGiftIsTheConfiguredOneElseAnyThatIsLocked) {
    using enum ThemeUnlockService::ResolveReason;
    Prepare();
    EXPECT_EQ(ThemeUnlockService::ResolveGiftTheme("THEME_01").Reason, RemoteDefault);
    // The configured id may be in any case and comes back in capitals.
    EXPECT_EQ(ThemeUnlockService::ResolveGiftTheme("theme_02").ThemeId, "THEME_02");
    Do("feature", {"ExcludedThemes", "{'enabled': true, 'config': {'ExcludedThemeIds': ['theme_01']}}"});
    EXPECT_EQ(ThemeUnlockService::ResolveGiftTheme("THEME_01").Reason, RandomLockedFallback) << "it has no card";
    Do("feature", {"ExcludedThemes", "{'enabled': false}"});
    // A configured theme that is already owned is no gift, so a locked one is drawn at random.
    // Which one cannot be foretold, hence the check on its lock and not on its id.
    ThemeShop::SaveThemeLocally("THEME_01");
    const auto other = ThemeUnlockService::ResolveGiftTheme("THEME_01");
    EXPECT_EQ(other.Reason, RandomLockedFallback);
    EXPECT_FALSE(ThemeShop::IsThemeUnlocked(other.ThemeId));
    ThemeShop::UnlockAllThemesLocally();
    EXPECT_EQ(ThemeUnlockService::ResolveGiftTheme("THEME_01").Reason, NoLockedTheme);
    EXPECT_EQ(ThemeUtils::GetMoodObjectName("JAPAN__05"), "moodJapan05");
}
