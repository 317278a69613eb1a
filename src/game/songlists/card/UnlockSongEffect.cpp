/*
 * Grants a won song, either at once or after the list has scrolled to its card. The scrolling way
 * runs as a task: it waits for a calm screen, asks the list through a signal to scroll, and
 * follows the answer through callbacks. Whatever the answer, the song is granted and the caller's
 * callback runs after that; only a card that was reached gets the celebration.
 */
#include "game/songlists/card/UnlockSongEffect.h"

#include "engine/base/text/Format.h"
#include "engine/time/Clock.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/container/ContainerBuilder.h"
#include "game/kit/locks/InputLock.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/songlists/SongListSignals.h"
#include "game/songs/unlock/SongUtilities.h"
#include "game/ui/views/ScreenCover.h"

namespace game {

using namespace engine;

namespace {

constexpr double kPause = 0.5;  // seconds before the scroll, and after it
constexpr float kScrollSeconds = 1;
constexpr double kListTimeLimit = 3;  // a screen without a list never answers, nor does a scroll that was cut short

bool IsScreenCalm(const std::string& openPopup) {
    return !IsCoveredBy({Cover::SceneChange, Cover::ScenePopup, Cover::ComingPopup, Cover::ShownPopup}, openPopup);
}

}  // namespace

void UnlockSongEffectInstaller::Install(ContainerBuilder& builder) {
    GameFeatureInstaller::Install(builder);
    builder.Register<UnlockSongEffectService>(Lifetime::Singleton);
}

void UnlockSongEffectService::UnlockSong(SongPtr songItem, int unlockMethodType, std::string unlockMethod,
                                         bool scrollToSongCard, Delegate<void()> afterUnlockComplete,
                                         std::string openPopup) {
    LogV2::Log(Format("[UnlockSongEffectService] UnlockSong with songId: {0}", songItem->id));
    const UnlockSongData data{std::move(songItem), unlockMethodType, std::move(unlockMethod),
                              std::move(afterUnlockComplete), std::move(openPopup)};
    // The task is not awaited, so the caller gets control back while the song is still locked.
    if (scrollToSongCard) return void(ScrollAndUnlock(data, life_.Token()));
    Grant(data);
    if (data.AfterUnlockComplete) data.AfterUnlockComplete();
}

void UnlockSongEffectService::Grant(const UnlockSongData& data) {
    SongUtilities::UnlockSong(*data.SongItem, data.UnlockMethodType, data.UnlockMethod, &signalBus_);
}

Task<> UnlockSongEffectService::ScrollAndUnlock(UnlockSongData data, CancelToken) {
    co_await Seconds(kPause);
    co_await Until([&] { return IsScreenCalm(data.OpenPopup); });

    enum class Stage { Asked, Scrolling, Reached, NotFound };
    // Shared with the callbacks, since a late answer may come after the time limit has ended this
    // task.
    const auto stage = std::make_shared<Stage>(Stage::Asked);
    const auto enter = [stage](Stage next) { return [stage, next] { *stage = next; }; };
    signalBus_.Fire(ScrollToSongCardAnimSignal{data.SongItem->id, kScrollSeconds, enter(Stage::Scrolling),
                                               enter(Stage::Reached), enter(Stage::NotFound)});
    std::optional<InputLock> lock;
    // Reached and NotFound both end the wait, because they come last in Stage. The limit covers
    // the answer and the one-second scroll together.
    for (const double limit = TheClock().time + kListTimeLimit; *stage < Stage::Reached && TheClock().time < limit;) {
        // Input is blocked only once the list reports that it scrolls, so a screen without a list
        // never locks the player out.
        if (*stage == Stage::Scrolling && !lock) lock.emplace();
        co_await NextFrame();
    }

    // Must come before the announcement, as cards redraw themselves on it and need to find the
    // song unlocked.
    Grant(data);
    if (*stage == Stage::Reached) {
        MessageBus::Announce({MessageBusType::SongUnlockPlayEffect, data.SongItem->id});
        co_await Seconds(kPause);
    }
    // Input is free again before the callback runs, so that it can open something the player has
    // to tap.
    lock.reset();
    if (data.AfterUnlockComplete) data.AfterUnlockComplete();
}

}  // namespace game
