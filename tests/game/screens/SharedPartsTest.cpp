#include "../TestRun.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/kit/JsonSave.h"
#include "game/kit/bus/MessageBus.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/parts/CountingNumber.h"
#include "game/ui/parts/FlyingRewards.h"
#include "game/ui/parts/Pager.h"
#include "game/ui/parts/TimeLeftLabel.h"

using namespace game;
using engine::TimeSpan;

namespace {

struct SharedParts : TestRun {
    engine::Entity& Make(const std::string& name) {
        engine::Entity& canvas = engine::Create("Canvas");
        canvas.Add<engine::Canvas>();
        return engine::Copy(*engine::TheAssets().Load<engine::Template>("templates/kit/" + name), &canvas);
    }
};

struct Saved {
    int songs = 3;
    std::vector<int> ids;
    DESCRIBED(Saved, songs, ids)
};

}  // namespace

TEST_F(SharedParts, ACountdownShowsItsFormAndEndsOnce) {
    const TimeSpan left = TimeSpan::FromSeconds(27 * 3600 + 309);
    EXPECT_EQ(TimeLeftLabel::Format(left, TimeLeftForm::Clock), "27:05:09");
    EXPECT_EQ(TimeLeftLabel::Format(left, TimeLeftForm::Words), "1d 3h");
    EXPECT_EQ(TimeLeftLabel::Format(-left, TimeLeftForm::Minutes), "00:00");
    engine::Entity& label = Make("TimeLeft");
    int ends = 0;
    label.Get<TimeLeftLabel>()->ended += [&] { ++ends; };
    label.Get<TimeLeftLabel>()->Follow([this] { return TimeSpan::FromSeconds(2.5 - seconds); });
    EXPECT_EQ(label.Get<engine::Label>()->text, "00:00:02");
    Frames(200);
    EXPECT_EQ(ends, 1);
}

TEST_F(SharedParts, ANumberCountsOnFromWhereItIsAndCanBeSkipped) {
    CountingNumber& number = *Make("CountingNumber").Get<CountingNumber>();
    number.CountTo(1000);
    Frames(10);
    const std::int64_t between = number.Shown();
    EXPECT_TRUE(between > 0 && between < 1000);
    number.CountTo(12345);
    Frames(2);
    EXPECT_GE(number.Shown(), between);
    number.Skip();
    EXPECT_EQ(number.Owner().Get<engine::Label>()->text, "12,345");
}

TEST_F(SharedParts, FlyingRewardsArriveEvenWhenTheirCounterGoes) {
    engine::Entity &from = Make("Badge"), &to = Make("Counter");
    int arrived = 0, done = 0;
    FlyRewards({.from = from, .to = to, .count = 5, .onArrive = [&](int) { ++arrived; }, .onDone = [&] { ++done; }});
    Frames(20);
    engine::Destroy(to);
    Frames(90);
    EXPECT_EQ(std::pair(arrived, done), std::pair(5, 1));
    EXPECT_FALSE(engine::TheWorld().Find("FlyingRewards"));
}

TEST_F(SharedParts, APagerTurnsByItselfAndGoesRound) {
    Pager& pager = *Make("Pager").Get<Pager>();
    for (int i = 0; i < 3; ++i) engine::Create("Page", pager.Owner().Find("Pages"));
    pager.turnsAfter = 1;
    Frames(150);
    EXPECT_EQ(pager.Page(), 2);
    EXPECT_NEAR(pager.Owner().Get<engine::ScrollView>()->Scroll().x, 2 * 984, 1);
    EXPECT_EQ(pager.dots->ChildCount(), 3u);
    Frames(60);
    EXPECT_EQ(pager.Page(), 0);
}

TEST_F(SharedParts, ASaveLastsAndOneThatCannotBeReadIsSetAside) {
    JsonSave<Saved> save("saved.json");
    save->ids = {4, 7};
    save.Save();
    NextRun();
    EXPECT_EQ(JsonSave<Saved>("saved.json")->ids, (std::vector{4, 7}));

    engine::TheDataFolder().Write("saved.json", R"({"songs": 9, "ids": [)");
    std::filesystem::create_directory(folder + "/folder.json");
    for (const std::string file : {"saved.json", "folder.json"}) {
        EXPECT_EQ(JsonSave<Saved>(file)->songs, 3);
        EXPECT_TRUE(std::filesystem::exists(folder + "/" + file + ".unreadable"));
    }
}

TEST_F(SharedParts, SubscriptionsEndWithTheirOwner) {
    int heard = 0;
    {
        MessageSubscriptions messages;
        messages.Add(MessageBusType::CoinChanged, [&](const Message&) { ++heard; });
        MessageBus::AnnouceHighPriorityMessage({MessageBusType::CoinChanged, {}});
    }
    MessageBus::AnnouceHighPriorityMessage({MessageBusType::CoinChanged, {}});
    EXPECT_EQ(heard, 1);
}

TEST_F(SharedParts, WhatFillsAPlaceholderIsNoPlaceholder) {
    EXPECT_EQ(LocalizationData::Fill("timeLeft.days", {{"{0}", "{1}"}, {"{1}", 5}}), "{1}d 5h");
    engine::LogCapture log;
    EXPECT_EQ(LocalizationData::Get("no.such.key", "Hello"), "Hello");
    EXPECT_TRUE(log.lines.empty());
    LocalizationData::Get("no.such.key");
    EXPECT_TRUE(log.Has("there is no text no.such.key"));
}
