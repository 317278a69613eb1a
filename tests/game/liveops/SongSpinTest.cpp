// The jukebox: what it wins is what stands under its needle, and its rest outlives restarts and wrong clocks.
#include "../player/PlayerRun.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/widgets/Button.h"
#include "game/config/app/GameConfigManager.h"
#include "game/config/features/EventFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/spin/SongSpinSignals.h"
#include "game/liveops/spin/SongSpinStateController.h"
#include "game/liveops/spin/entry/SongSpinNotificationCoordinator.h"
#include "game/liveops/spin/entry/SongSpinTimer.h"
#include "game/liveops/spin/screen/SongSpinPopup.h"
#include "game/liveops/spin/screen/SpinningWheelSongCards.h"
#include "game/player/records/AccountSaves.h"
#include "game/songs/unlock/SongUnlockRule.h"

using namespace game;

namespace {

// Opens the popup on a canvas of its own with a new catalogue each time. A test that opens several
// removes the old one first.
struct Jukebox : PlayerRun {
    // The real template, with as many locked songs as are asked for.
    SongSpinPopup& Open(int songs) {
        for (const SongPtr& song : Catalogue(songs)) song->levelUnlock = static_cast<int>(UnlockKind::Video);
        engine::Entity& canvas = engine::Create("Canvas");
        canvas.Add<engine::Canvas>();
        return *engine::Copy(*engine::TheAssets().Load<engine::Template>("templates/views/SongSpinPopup"), &canvas)
                    .Get<SongSpinPopup>();
    }
};

// Runs the jukebox's rest without its screen. Start rebuilds the bus, the notifications, the timer
// and the state, while the repository stays, so what a test sees after Restart has come through
// the saved record. Changes to config take effect with the next Start or Restart.
struct Rest : PlayerRun {
    Rest() {
        config.CooldownHours = 20;
        Start();
    }
    void Start() {
        Singleton::GameConfigManager().FeatureConfig().SongSpinConfig.SetDefaultConfig(config);
        bus.emplace();
        bus->DeclareSignal<TimerUpdatedSignal>();
        notifications.emplace();
        // The timer gets the bus and the state gets the timer, so they are made in this order,
        // with the signal declared before the timer exists.
        timer.emplace(*bus);
        state.emplace(repository, *timer, *notifications);
        state->Initialize(Singleton::FeatureConfig().SongSpinConfig);
        timer->Tick();
    }
    // The clock may go back as well, with a negative span.
    void Restart(engine::TimeSpan later) {
        now = now + later;
        NextRun();
        Start();
    }
    SongSpinConfig config;
    SongSpinRepository repository;
    std::optional<SignalBus> bus;
    std::optional<SongSpinNotificationCoordinator> notifications;
    std::optional<SongSpinTimer> timer;
    std::optional<SongSpinStateController> state;
};

}  // namespace

TEST_F(Jukebox, TheSongUnderTheNeedleIsWon) {
    // The button is pressed at different moments and frame rates, as the strip may stand anywhere
    // by then. With three songs or one, songs repeat on the strip.
    for (const auto& [songs, wait, framesASecond] :
         {std::tuple(12, 0.6, 60), {12, 1.7, 30}, {3, 2.9, 60}, {1, 1.0, 60}}) {
        SongSpinPopup& popup = Open(songs);
        Frames(static_cast<int>(wait * framesASecond), 1.0 / framesASecond);
        SongPtr underNeedle;
        int won = -1;
        popup._spinningWheel->OnSpinningCompleted += {[&](int index) {
            underNeedle = popup._spinningWheel->PointedSong();
            // The index counts cards and the songs' ids begin at 1, so with three songs card 7
            // holds song 7 % 3 + 1 = 2.
            won = index % std::min(songs, SongSpinPopup::NUMBER_OF_SONGS) + 1;
        }};
        popup._spinButton->clicked();
        Frames(7 * framesASecond, 1.0 / framesASecond);
        ASSERT_TRUE(underNeedle) << songs;
        EXPECT_EQ(underNeedle->id, won) << songs << " songs after " << wait << " s";
        engine::Destroy(popup.Owner().Root());
    }
}

// With an even number the strip would wrap in the very frame in which a card reaches the needle, and never tick.
TEST_F(Jukebox, AnOddNumberOfCardsFitsItsWindow) {
    const SpinningWheelSongCards& wheel = *Open(12)._spinningWheel;
    const float card = wheel._songCardContainer->Height() / static_cast<float>(wheel.SongCardCount());
    // A remainder of 1 means a whole and odd number: 5 cards give 1, 4 give 0 and 4.5 give 0.5.
    EXPECT_EQ(std::fmod(wheel._displayZone->Height() / card, 2.0f), 1.0f);
}

TEST_F(Jukebox, WithoutLockedSongsNothingSpins) {
    SongSpinPopup& popup = Open(0);
    Frames(30);
    EXPECT_FALSE(popup._spinButton->Owner().Active());
    // The click is sent although the button is hidden. It must neither spin nor close the popup.
    popup._spinButton->clicked();
    Frames(60);
    EXPECT_TRUE(popup._popupRoot->Active());
}

TEST_F(Rest, OutlivesARestartAndAWrongClock) {
    EXPECT_EQ(state->CurrentState(), SongSpinState::Active);
    state->StartCooldown();
    Restart(Hours(19));
    EXPECT_EQ(state->CurrentState(), SongSpinState::Cooldown);
    EXPECT_EQ(state->GetRemainingCooldownTime(), Hours(1));
    Restart(Hours(-365 * 24));  // it was wrong when the jukebox was spun
    // The spin now lies almost a year ahead, so the rest is held to its full 20 hours and runs
    // from here.
    EXPECT_EQ(state->GetRemainingCooldownTime(), Hours(20));
    Restart(Hours(20));
    EXPECT_EQ(state->CurrentState(), SongSpinState::Active);
    EXPECT_EQ(state->CurrentSessionId(), 1);
}

TEST_F(Rest, IsKeptByTheAccount) {
    state->StartCooldown();
    const AccountSaves account = AccountSaves::OfDevice();
    repository.Save(std::make_shared<SongSpinModel>());  // as after a reinstall
    Restart(Hours(1));
    EXPECT_EQ(state->CurrentState(), SongSpinState::Active);
    // The account's copy brings the rest back with 20 - 1 = 19 hours left. The empty copy that
    // follows must not wipe it out.
    for (const AccountSaves& copy : {account, AccountSaves()}) {
        copy.TakeJukeboxRest();
        Restart(Hours(0));
        EXPECT_EQ(state->GetRemainingCooldownTime(), Hours(19));
    }
    Restart(Hours(19));
    // All 20 hours have gone by, so the old copy must not begin the rest again.
    account.TakeJukeboxRest();
    Restart(Hours(0));
    EXPECT_EQ(state->CurrentState(), SongSpinState::Active);
}

TEST_F(Rest, GoesOnAfterALock) {
    state->StartCooldown();
    config.SongStartToUnlocked = 9;
    Restart(Hours(1));
    EXPECT_EQ(state->CurrentState(), SongSpinState::Locked);
    config.SongStartToUnlocked = 0;
    Restart(Hours(1));
    // The hour under the lock counts too: 20 - 1 - 1 = 18.
    EXPECT_EQ(state->GetRemainingCooldownTime(), Hours(18));
    EXPECT_TRUE(state->IsCountdownActive());
}

TEST_F(Rest, OfAnyLengthEnds) {
    // 1e30 hours are more than a 64-bit count can hold, yet they must give a running countdown,
    // while zero and less give none.
    for (const float hours : {-5.0f, 0.0f, 1e30f}) {
        config.CooldownHours = hours;
        Restart(Hours(0));
        state->StartCooldown();
        timer->Tick();
        EXPECT_EQ(state->IsCountdownActive(), hours > 0) << hours;
    }
}
