#include "../TestRun.h"
#include "game/kit/KeptDate.h"
#include "game/kit/utilities/EncryptionUtil.h"
#include "game/kit/utilities/EventInfo.h"
#include "game/player/PreferencesController.h"

using namespace game;
using SmallHelpers = TestRun;

TEST_F(SmallHelpers, AMaskedNumberDiffersAndComesBack) {
    const auto check = [](auto plain) {
        const auto masked = EncryptionUtil::Mask(plain);
        EXPECT_NE(masked.value, plain);
        EXPECT_EQ(EncryptionUtil::Unmask(masked), plain);
    };
    check(0);
    check(-7);
    check(std::numeric_limits<std::int64_t>::min());
    EXPECT_EQ(EncryptionUtil::Unmask(EncryptionUtil::Masked<int>()), 0);
}

TEST_F(SmallHelpers, AnEventEntryHoldsItsFirstListener) {
    int heard = 0;
    EventInfo<int> entry([&heard](int number) { heard += number; });
    entry.listeners(3);
    EXPECT_EQ(heard, 3);
}

TEST_F(SmallHelpers, ResettingThePreferencesSwitchesTheSoundOnAgain) {
    PreferencesController::SwitchSoundOn();
    ASSERT_EQ(PreferencesController::GetSoundOn(), 0);
    PreferencesController::ResetAllPreferences();
    EXPECT_EQ(PreferencesController::GetSoundOn(), 1);
}

TEST_F(SmallHelpers, AClockThatWasSetBackAndForwardGainsNoGift) {
    const engine::DateTime today = engine::DateTime::Of(2027, 3, 10);
    const auto days = [](int count) { return engine::TimeSpan::FromDays(count); };
    engine::DateTime had = today;
    EXPECT_TRUE(MendPastDate(had, today - days(3)));
    EXPECT_EQ(had, today - days(3)) << "nobody waits for a wrong calendar";
    EXPECT_TRUE(MendPastDate(had, today - days(9)));
    EXPECT_TRUE(MendPastDate(had, today));
    EXPECT_EQ(had, today);
    EXPECT_FALSE(MendPastDate(had, today + days(1)));
}

TEST_F(SmallHelpers, DatesThatAreMendedInOneFrameAreNotTakenForEachOther) {
    using engine::TimeSpan;
    const engine::DateTime now = engine::DateTime::Of(2027, 3, 10, 9) + TimeSpan{1234567};
    const auto ahead = [](int day) { return engine::DateTime::Of(2028, 3, day); };
    const struct {
        engine::DateTime had;
        std::int64_t unit;  // saves keep it to that
    } dates[]{{ahead(4) + TimeSpan{1234}, 1},
              {ahead(1) + TimeSpan::FromHours(7), TimeSpan::kSecond},
              {ahead(3), TimeSpan::kDay},
              {ahead(2) + TimeSpan{1234}, 1}};
    std::vector<engine::DateTime> mended;
    for (const auto& [had, unit] : dates) {
        engine::DateTime& date = mended.emplace_back(had);
        EXPECT_TRUE(MendPastDate(date, now));
        date.ticks -= date.ticks % unit;
    }
    for (std::size_t i = 0; i < mended.size(); ++i) {
        EXPECT_TRUE(MendPastDate(mended[i], ahead(5)));
        EXPECT_EQ(mended[i], dates[i].had) << i;
    }
}

TEST_F(SmallHelpers, AMendedDateThatAKillHasLostDoesNotBeginAnew) {
    const engine::DateTime today = engine::DateTime::Of(2027, 3, 10), ahead = engine::DateTime::Of(2028, 3, 10);
    engine::DateTime had = ahead;
    EXPECT_TRUE(MendPastDate(had, today));
    had = ahead;  // as the save still has it
    EXPECT_TRUE(MendPastDate(had, today + engine::TimeSpan::FromDays(1)));
    EXPECT_EQ(had, today);
}
