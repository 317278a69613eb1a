#include "../CannedServer.h"
#include "../TestRun.h"
#include "engine/files/Preferences.h"
#include "engine/host/Journal.h"
#include "engine/input/Clipboard.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/TextField.h"
#include "engine/ui/widgets/Toggle.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/remote/FireBaseConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/devtools/pages/GMProduct.h"
#include "game/devtools/pages/GM_ABTest.h"
#include "game/devtools/pages/GM_PartyTool.h"
#include "game/devtools/pages/TestAssetBundle.h"
#include "game/devtools/panel/GMTool.h"
#include "game/devtools/panel/log/QueryEvent.h"
#include "game/devtools/panel/play/GMNewGameplay.h"
#include "game/devtools/panel/switches/GMActions.h"
#include "game/devtools/samples/sdk/Read_SKAdNetwork_Data.h"
#include "game/devtools/samples/sdk/SlackWebhook.h"
#include "game/liveops/party/PartyManager.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/TestTexts.h"

using namespace game;
using namespace engine;

namespace {

struct PagesTest : TestRun {
    LogCapture log;
    template <class Page>
    static Page& Open(const std::string& name) {
        return *Copy(*TheAssets().Load<Template>("templates/devtools/" + name)).Get<Page>();
    }
};

}  // namespace

TEST_F(PagesTest, AForcedOptionHoldsAfterTheNextStart) {
    FireBaseConfigManager::Instance().InitializeFirebase();
    Open<GM_ABTest>("GM_ABTest").OnBtnFocusOp_Click(2);
    const std::string name = GM_ABTest::GetData().at(0)->abName;
    const std::size_t count = GM_ABTest::GetData().size();
    Open<GM_ABTest>("GM_ABTest").OnApply_Click();
    Frames();
    for (int i = 0; i < 2; ++i) {
        NextRun();
        FireBaseConfigManager::Instance().InitializeFirebase();
        Frames(30);
        AbtestController::Instance().RunAbSystem(true);
        EXPECT_EQ(AbtestController::Instance().GetOptionAb(name), 2);
        EXPECT_EQ(GM_ABTest::GetData().size(), count);
        FireBaseConfigManager::Instance().GM_SaveCurrentConfig();
        Frames();
    }
}

TEST_F(PagesTest, NewTilesComeAfterTheirSongs) {
    Copy(*TheAssets().Load<Template>("templates/devtools/Panel"));
    GMNewGameplay& page = Open<GMNewGameplay>("GMNewGameplay");
    const auto pitch = [] { return ConfigManager::Instance().GameConfigsFrb().MusicalizationConfig().Pitch(); };
    const auto save = [&](bool isOn, const char* songs) {
        page.generalTogge->SetSilently(true);
        page.features.at(2).toggle->SetSilently(isOn);
        page.features[2].uniqueSong->SetTextSilently(songs);
        page.GM_NewGameplayButtonSave();
    };
    save(true, "0");
    EXPECT_TRUE(pitch().IsEnable());
    save(true, "12");
    EXPECT_FALSE(pitch().IsEnable());
    EXPECT_EQ(pitch().userUniqueSong, 12);
    save(false, "12");
    EXPECT_EQ(ThePreferences().Text("GM_Pitch"), "disable,12");
}

TEST_F(PagesTest, AnswersOfTheDatabaseAreShownInPartAndFailuresNotAtAll) {
    QueryEvent& page = Open<QueryEvent>("QueryEvent");
    page.queryInput->SetTextSilently(
        "with recursive c(x) as (select 1 union all select x + 1 from c where x < 20000) select x from c");
    page.RunQuery();
    EXPECT_LT(page.queryResult->text.size(), 5000u);
    page.CopyQueryResult();
    EXPECT_TRUE(ClipboardText().ends_with("20000\n\n"));

    page.queryInput->SetTextSilently("create table if not exists stars (x)");
    page.RunQuery();
    EXPECT_EQ(page.queryResult->text, "0");
    page.queryInput->SetTextSilently("update no_stars set x = 1");  // fails, and changes not just nothing
    page.RunQuery();
    EXPECT_EQ(page.queryResult->text, "");
}

TEST_F(PagesTest, AServerThatRefusesLeavesTheProfileWhole) {
    PlayerDataModel& player = PlayerDataService::Instance().GetPlayerData();
    player.first_score = 5;
    player.tournament_id = "night";
    CannedServer& server = CannedServer::Install([](const Exchange&) { return CannedServer::Reply{500, ""}; });
    GlobalService::Instance().ReadyForSync(true);
    const GMActions& keys = Create("Keys").Add<GMActions>();
    keys.ClearTourdata();
    keys.ClearTourdata();  // an impatient thumb
    EXPECT_EQ(player.first_score, 5);
    Frames(30);
    EXPECT_GE(server.asked.size(), 1u);
    EXPECT_EQ(player.first_score, 5);
    EXPECT_EQ(player.tournament_id, "night");
}

TEST_F(PagesTest, SharedLinksLeadToTheirTable) {
    const auto table = &TestAssetBundle::ToTableUrl;
    EXPECT_EQ(table("https://a/d/1/edit?usp=sharing"), "https://a/d/1/export?format=tsv");
    EXPECT_EQ(table("https://a/edit?usp=sharing/x"), "https://a/edit?usp=sharing/x");
}

TEST_F(PagesTest, SongSheetsFindTheirAlbums) {
    GMProduct::SheetData sheets{{"pop_songdata", "rock_songdata", "pop_songpack", "de_localize"}};
    const std::vector<std::pair<std::string, std::string>> links{{"pop_songdata", "pop_songpack"}};
    EXPECT_EQ(sheets.GetDataLink(), links);
    sheets.data.emplace_back("pop_songpack_2");
    EXPECT_THROW(sheets.GetDataLink(), std::runtime_error);
}

TEST_F(PagesTest, ATableOfTextsReplacesTheGamesOwn) {
    const std::string before = LocalizationData::Get("1128");
    EXPECT_FALSE(LocalizationData::LoadCSV("<html>not found</html>"));
    EXPECT_EQ(LocalizationData::Get("1128"), before);
    EXPECT_TRUE(LocalizationData::LoadCSV("KEY,English,German\r\na,\"one, \"\"two\"\"\",eins\r\nb,three,\r\n"));
    EXPECT_EQ(LocalizationData::Get("a"), "one, \"two\"");
    EXPECT_FALSE(LocalizationData::Has("1128"));
    LocalizationData::SetLanguage("German");
    EXPECT_EQ(LocalizationData::Get("a"), "eins");
    EXPECT_EQ(LocalizationData::Get("b"), "three");
}

TEST_F(PagesTest, TheClockOfPartiesMovesAndStays) {
    GM_PartyTool& page = Open<GM_PartyTool>("GM_PartyTool");
    page.OnEndYear("1999");
    page.OnEndMonth("13");
    page.OnEndDay("31");
    page.OnEndHour("noon");
    page.OnEndMinute("5");
    const auto zone = [&](const char* typed) { return page.OnEndZone(typed), page.zone->Text(); };
    EXPECT_EQ(zone("-5"), "-05");
    EXPECT_EQ(zone("+13"), "+12");
    EXPECT_EQ(zone(""), "+00");
    EXPECT_EQ(page.year->Text() + page.month->Text() + page.hour->Text() + page.minute->Text(), "2023120005");

    page.FakeTime_OnToggle(true);
    page.OnApplyClicked();
    const DateTime moment = DateTime::Of(2023, 12, 31, 0, 5, 0, DateKind::Utc);
    const auto off = [&] { return std::abs((PartyManager::Instance().CurrentTime().ToUtc() - moment).TotalSeconds()); };
    EXPECT_LT(off(), 60);
    page.month->SetText("11");
    page.day->SetText("31");
    page.OnApplyClicked();
    EXPECT_TRUE(log.Has("cant convert date: 11/2023/31"));
    Frames();
    NextRun();
    EXPECT_LT(off(), 60);
}

TEST_F(PagesTest, TheChatsAddressReachesNoLog) {
    TheJournal().Keep();
    CannedServer& server = CannedServer::Install([](const Exchange&) { return CannedServer::Reply{404, ""}; });
    samples::SlackWebhook::IPost({"good night", {}});
    Frames(5);
    ASSERT_EQ(server.asked.size(), 1u);
    EXPECT_TRUE(TheJournal().Has("/services/***"));
    EXPECT_FALSE(TheJournal().Has("moonlitwater"));
}

TEST_F(PagesTest, SamplesSpeakTheirFormats) {
    using namespace game::samples;
    EXPECT_EQ(SlackAttachment::GetHex({1, 0, 0, 0.2f}), "#FF0000");
    EXPECT_EQ(SlackAttachment::GetHex({0.5f, 0.5f, 0.5f, 1}), "#7F7F7F");
    const auto ids = &Read_SKAdNetwork_Data::GetSKAdNetworkFromString;
    EXPECT_EQ(ids("x PLIST_NETWORK_IDS = {}; PLIST_NETWORK_IDS = {\"net\": {\"ids\": [\"a\", \"b\", \"a\"]}};\n {"),
              (std::vector<std::string>{"a", "b"}));
    EXPECT_TRUE(ids("PLIST_NETWORK_IDS = {};\n").empty());
}
