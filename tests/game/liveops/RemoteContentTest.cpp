// What comes from the server: when it counts, and that it cannot do harm.
#include <ctime>
#include <fstream>

#include "../player/PlayerRun.h"
#include "engine/scene/Assets.h"
#include "engine/web/Web.h"
#include "game/assets/Resources2.h"
#include "game/assets/addressables/AddressablesLoader.h"
#include "game/kit/Singleton.h"
#include "game/kit/scopes/Installer.h"
#include "game/kit/screens/Scenes.h"
#include "game/liveops/content/FeatureCatalogs.h"
#include "game/liveops/content/RemoteFiles.h"
#include "game/liveops/events/EventService.h"
#include "game/liveops/party/PartyManager.h"
#include "game/liveops/popups/IngamePopupSystem.h"

using namespace game;
using engine::DateTime;

using RemoteContent = PlayerRun;

TEST_F(RemoteContent, NamesNoFileOutsideItsFolder) {
    EXPECT_EQ(FileNameOfUrl("https://a.example/x/Lantern%20Night.json?v=2#top"), "Lantern Night.json");
    for (const char* url : {"https://a.example/..", "https://a.example/%2e%2e%2fprefs", "https://a.example/a%5Cb",
                            "https://a.example/a%00", "https://a.example/"})
        EXPECT_EQ(FileNameOfUrl(url), "") << url;
    EXPECT_TRUE(FetchDocumentOnce("file:///etc/passwd", "messages", "passwd").Failed());
}

TEST_F(RemoteContent, AMessageIsDueWithinItsTime) {
    const auto isDue = [](int from, int to) {
        return IngamePopupSystem::IsMatchedTimeToShow(DateTime::Of(2026, 12, 18, from), DateTime::Of(2026, 12, 18, to),
                                                      true);
    };
    EXPECT_TRUE(isDue(10, 11));
    EXPECT_FALSE(isDue(11, 12));
    EXPECT_FALSE(isDue(9, 10));
    EXPECT_TRUE(isDue(9, 0)) << "an end before the beginning is none";
}

TEST_F(RemoteContent, AConditionOnlyReadsAndNotForLong) {
    EXPECT_TRUE(IngamePopupSystem::IsMatchedConditionToShow("select 1", "select 0"));
    EXPECT_FALSE(IngamePopupSystem::IsMatchedConditionToShow("select 1", "select 1"));
    for (const char* sql : {"select 1; select 1", "pragma user_version", "create table t(a)", "attach '/tmp/x.db' as x",
                            "with recursive n(i) as (select 1 union all select i + 1 from n) select count(*) from n"}) {
        const std::clock_t begin = std::clock();  // others may need the processor, too
        EXPECT_FALSE(IngamePopupSystem::IsMatchedConditionToShow(sql, "")) << sql;
        EXPECT_LT(std::clock() - begin, CLOCKS_PER_SEC) << sql;
    }
}

TEST_F(RemoteContent, APartyBeginsAndEndsInOneRun) {
    PartyManager& parties = PartyManager::Instance();
    parties.Init();
    parties.PostProcessParty(
        R"({"partyID": "p", "startAt": "2026-12-18T11:00:00", "endAt": "2026-12-18T13:00:00", "features": []})");
    ASSERT_EQ(parties.Parties().size(), 1u);
    for (const bool isOn : {false, true, true, false}) {
        EXPECT_EQ(parties.Parties().front()->IsActivated(), isOn) << now.ToText();
        now = now + Hours(1);  // in which the device sleeps
        Frames(2, 2);
    }
    EXPECT_EQ(Party::ParseFromJSON("<html>"), nullptr);
}

// The game's scope is built anew after each visit to the small games.
TEST_F(RemoteContent, BeginsOnceARun) {
    const auto installer = engine::TheAssets().Load<ScriptableObjectInstaller>("config/installers/RemoteContent");
    for (int scope = 0; scope < 2; ++scope) {
        ContainerBuilder builder;
        installer->Install(builder);
        builder.Build();
    }
    Hear(MessageBusType::OnPartyStatusChange);
    PartyManager::Instance().PostProcessParty(
        R"({"partyID": "p", "startAt": "2026-12-18T09:00:00", "endAt": "2026-12-18T13:00:00", "features": []})");
    Frames(3);
    EXPECT_EQ(heard.size(), 1u);
}

TEST_F(RemoteContent, ACatalogueThatFailedIsAskedForAgainOnHome) {
    engine::TheWeb().hosts.Set("catalogues.test", folder + "/site");
    std::filesystem::create_directories(folder + "/site/Android/moon/v1");
    const auto publish = [this](const std::string& name) {
        std::ofstream(folder + "/site/Android/moon/v1/" + name + ".json") << R"({ "groups": [] })";
    };
    CatalogConfig there, late;
    for (CatalogConfig* config : {&there, &late}) {
        config->_baseUrl = "https://catalogues.test";
        config->_folderName = "moon";
        config->_name = config == &there ? "there" : "late";
    }
    Singleton::AddressablesLoader().Initialize();
    publish("there");
    FeatureCatalogLoaderService service({{there}, {late}});
    service.Start();
    Frames(60);
    EXPECT_EQ(Noted("Loaded 1/2 pending feature catalog(s)."), 1);
    publish("late");
    for (int visit = 0; visit < 2; ++visit) {
        MessageBus::Announce({MessageBusType::OnSceneLoaded, Scenes::MergeSceneUI_3});
        Frames(60);
    }
    EXPECT_EQ(Noted("Loaded 1/1 pending feature catalog(s)."), 1);
    service.Dispose();
}

TEST_F(RemoteContent, APartyPutsItsOwnInThePlaceOfAnObject) {
    engine::TheWeb().hosts.Set("bundles.test", "build/resources/bundles");
    Resources2::Api().config.urlConfig.assetBundleFullURL = "https://bundles.test/";
    engine::Entity& stand = engine::TheWorld().Create("Stand");
    engine::Entity& moon = engine::TheWorld().Create("Moon", &stand);
    moon.SetLocalPosition({3, 4, 0});
    PartyManager& parties = PartyManager::Instance();
    parties.Init();
    parties.PostProcessParty(R"({"partyID": "p", "startAt": "2026-12-18T09:00:00", "endAt": "2026-12-18T13:00:00",
        "features": [{"type": "Result", "listBundles": [{"bundleName": "party/fireflies", "targetToReplace": "Moon"}]}]})");
    for (int frame = 0; frame < 300 && engine::TheWorld().Find("Moon"); ++frame) Frames();
    Frames(10);
    EXPECT_FALSE(engine::TheWorld().Find("Moon"));
    ASSERT_EQ(stand.Children().size(), 1u);
    EXPECT_EQ(stand.Child(0).LocalPosition(), engine::Vec3(3, 4, 0));
}

TEST_F(RemoteContent, AnEventGoesWithAllThatItBrought) {
    EventService& events = EventService::Instance();
    events.RegisterBanner(EventName::LavaQuest, 2);
    events.RegisterRevivePopup(EventName::LavaQuest);
    EXPECT_EQ(events.EventOrders().at(EventName::LavaQuest), 2);
    events.Unregister(EventName::LavaQuest);
    EXPECT_FALSE(events.HasEventActive());
    EXPECT_FALSE(events.HasRevivePopupOverride(EventName::LavaQuest));
}
