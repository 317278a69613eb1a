#pragma once
#include "../session/PlayScene.h"
#include "engine/files/Settings.h"
#include "engine/sound/AudioSource.h"
#include "game/ads/mediation/AdsV2.h"
#include "game/kit/bus/MessageBus.h"
#include "game/session/losing/Revival.h"
#include "game/session/losing/ReviveCountdown.h"
#include "game/session/losing/screen/ReviveScreenUI.h"
#include "game/session/losing/screen/ReviveTileUI.h"
#include "game/ui/popups/MessageBoxPopup.h"

namespace game {

// A play that is lost.
struct Losing : PlayScene {
    Losing() { engine::TheSettings().Set("ads.seconds", "0.3"); }

    static ReviveScreenUI& Screen() { return The<ReviveScreenUI>(); }
    static bool IsOffered() { return Screen().reviveTile->TakesTaps(); }
    static bool IsAtResult() { return IsAt(Scenes::ResultUI); }
    static bool GoesOn() { return !Core().isEnded; }
    static bool IsPlaying() { return Core().isPlaying; }
    void VideosEndWith(const char* outcome) {
        Until([] { return !AdsV2::Api().showingAds(); });
        engine::TheSettings().Set("ads.rewarded", outcome);
        Frames(5);  // the next one loads
        DismissNotice();
    }
    static auto Answers() { return CountOf("message  RewardClose") + CountOf("message  ShowRewardFail"); }  // to videos
    void DismissNotice() {  // that there is no video
        auto* notice = engine::TheWorld().FindAny<MessageBoxPopup>();
        if (!notice) return;
        notice->OnClose();
        Frames(20);
    }
    static void Tap(const char* button) {
        engine::Ref(engine::TheWorld().Find(button))->Get<engine::Button>()->Click();
    }

    // Opens the play, which plays itself for some seconds.
    void PlayFor(double length) {
        Open();
        ASSERT_TRUE(Until(&Ready));
        StartByItself();
        Frames(static_cast<int>(length * 60));
    }
    // Nobody plays any more, until that loses the round.
    void Miss() {
        Core().isAutoPlay = false;
        ASSERT_TRUE(Until([] { return Core().isEnded; }));
    }
    void LoseAfter(double length) {
        PlayFor(length);
        Miss();
    }
    void OfferAfter(double length) {
        LoseAfter(length);
        ASSERT_TRUE(Until(&IsOffered, 3));
    }
    // The song begins with a tile of this kind, and nobody plays it.
    TileBase& BeginWith(NoteDataType kind, int lane) {
        Prepare();
        NoteData &first = *Core().noteDatas()[0], &second = *Core().noteDatas()[1];
        first.type = kind;
        first.laneIndex = lane;
        first.forceLanePos = true;
        if (kind == NoteDataType::Dual_Multi) first.duration = first.durationScaleApplied = 0.5f;
        if (first.IsDual()) {
            second = first;
            second.laneIndex = (lane + 2) % 4;
        }
        Core().ReloadTileSet();
        Core().StartGame();
        return *Core().activeTiles.front();
    }
    // Seconds by which the song is ahead of the notes, beyond what it always is.
    static double SoundOffset() {
        const double played = Core().source->Time() - Core().Song().startTime;
        return played / Core().CurrentScale() - Core().elapsedTime - Core().DelaySync();
    }
    // Seconds by which the tile that is due next stands off where the line will be by then.
    static float FieldOffset() {
        const TileBase& tile = *Core().activeTiles.front();
        const double due = tile.noteData->timeAppearScaleApplied / Core().CurrentScale();
        const auto way = static_cast<float>(Core().Speed().Distance(Core().elapsedTime, due));
        return (tile.Position().y + Core().tileSizeY / 2 - Core().perfectLine->Position().y - way) /
               Core().currentCameraSpeed;
    }
    void ExpectInStep(int frames) {
        Core().isAutoPlay = true;
        for (int i = 0; i < frames; ++i) {
            Frames();
            ASSERT_TRUE(Core().source->Playing());
            ASSERT_NEAR(SoundOffset(), 0, 0.02) << "after " << i << " frames";
            ASSERT_NEAR(FieldOffset(), 0, 0.005) << "after " << i << " frames";
        }
    }
};

}  // namespace game
