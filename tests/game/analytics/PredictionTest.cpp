#include "../player/PlayerRun.h"
#include "engine/files/Preferences.h"
#include "engine/web/Web.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/prediction/AswPOST.h"
#include "game/analytics/prediction/OrvixAnalytics.h"

using namespace game;
using Order = OrvixAnalytics::Order;

namespace {

struct Prediction : PlayerRun {
    static void Join(int option) { Do("abtest", {"AB_ORVIX_GROUP", std::to_string(option)}); }
    static Order Ask() {
        Order told = std::vector{-1};
        OrvixAnalytics::Instance().GetData([&](const Order& order) { told = order; });
        return told;
    }
    static int Count(const char* field) { return OrvixAnalytics::Instance().Record()->At(field); }
};

// The worked example in the scheme's documentation.
TEST(RequestSigner, SignsThePublishedExample) {
    const RequestSigner signer{"iam", "us-east-1", "AKIDEXAMPLE", "wJalrXUtnFEMI/K7MDENG+bPxRfiCYEXAMPLEKEY"};
    EXPECT_EQ(signer.Authorization("GET", "/", "Action=ListUsers&Version=2010-05-08",
                                   {{"content-type", "application/x-www-form-urlencoded; charset=utf-8"},
                                    {"host", "iam.amazonaws.com"},
                                    {"x-amz-date", "20150830T123600Z"}},
                                   ""),
              "AWS4-HMAC-SHA256 Credential=AKIDEXAMPLE/20150830/us-east-1/iam/aws4_request, "
              "SignedHeaders=content-type;host;x-amz-date, "
              "Signature=5d672d79c15b13162d9279b0855cfba6789a8edb4c82c400e06b5924a6f2b5d7");
}

TEST_F(Prediction, CountsFromTheSecondDayOnAndKeepsItsRecord) {
    Join(0);
    AnalyticsHelper::LogAnalyticDic("Song start", {});
    now = now + Hours(24) - engine::TimeSpan::FromSeconds(1);
    AnalyticsHelper::LogAnalyticDic("Song start", {});
    EXPECT_EQ(Count("count_Song_start"), 0);
    EXPECT_EQ(Ask(), std::nullopt);
    now = now + engine::TimeSpan::FromSeconds(1);
    for (const char* event : {"Song start", "song_start", "Coin_exchange_Diamond"})
        AnalyticsHelper::LogAnalyticDic(event, {{"Package", "large"}});
    OrvixAnalytics::Instance().Save();
    NextRun();
    Join(0);
    EXPECT_EQ(Count("count_Song_start"), 1);
    EXPECT_EQ(Count("count_Coin_exchange_Diamond_large"), 1);
}

TEST_F(Prediction, OrdersTheNextVisitByTheModelsAnswer) {
    EXPECT_EQ(Ask(), std::vector{-1}) << "no answer outside the test";
    engine::TheDataFolder().Write("ORVIX_DATA_LOCAL", "");
    Join(0);
    Ask();
    now = now + Hours(24);
    engine::TheWeb().faults.Set("/invocations", "garbage", 1);
    EXPECT_EQ(Ask(), std::nullopt);
    Frames(2);
    EXPECT_EQ(Ask(), std::nullopt);
    Frames(2);
    EXPECT_EQ(Ask(), (std::vector{4, 2, 3}));

    EXPECT_EQ(OrvixAnalytics::GetIndexTop3({0.9f, 0.1f, 0.5f, 0.7f, 0.9f, 0.2f}), (std::vector{4, 3, 2}));
    EXPECT_EQ(OrvixAnalytics::GetIndexTop3({0.6f, 0, 0.5f, 0.7f, 0.1f}), (std::vector{3, 0, 2}));
    EXPECT_EQ(OrvixAnalytics::GetIndexTop3({1, 1, 1}), std::nullopt);

    Join(1);
    for (const auto& [stored, order] :
         {std::pair{"3-0-2", std::vector{3, 0, 2}}, {"3-x-2", {0, 2, 3}}, {"3-0", {0, 2, 3}}}) {
        engine::ThePreferences().SetText("ORVIX_GROUP_2_DATA", stored);
        EXPECT_EQ(Ask(), order) << stored;
    }
}

}  // namespace
