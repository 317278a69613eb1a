/*
 * Shows videos on the background sprite with two players, of which active_ names the visible one.
 * Setup opens the first clip in player A. A change of mood swaps the players if the waiting one is
 * prepared, and then a delayed routine opens the next mood's clip in whichever player is waiting.
 * If the swap isn't possible, the current video goes on.
 */
#include "game/themes/variants/ThemeWithVideoPlayer.h"

#include "engine/draw/Texture.h"
#include "engine/motion/PictureTweens.h"
#include "engine/motion/Sequence.h"
#include "engine/scene/Assets.h"
#include "engine/video/VideoPlayer.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/SongMoods.h"
#include "game/kit/logging/LogV2.h"

namespace game {

void ThemeWithVideoPlayer::InitThemeVisual() {
    screens_[0].player = _videoPlayerA;
    screens_[1].player = _videoPlayerB;
    // Play is left to Show, so a clip can be prepared unseen.
    _videoPlayerA->playsWhenReady = _videoPlayerB->playsWhenReady = false;
    // Hooked up before Prepare opens the clip, so the event can't be missed.
    _videoPlayerA->prepared += {this, &ThemeWithVideoPlayer::OnFirstVideoPrepared};
    _initialBgScale = bgSprite->Owner().LocalScale();
    // Measured while the still is in place, because Show replaces the sprite and sizes videos by
    // this width.
    width_ = bgSprite->Size().x;
    Prepare(screens_[0], 0);
    ThemeController::InitThemeVisual();
}

void ThemeWithVideoPlayer::OnDestroyed() {
    ThemeController::OnDestroyed();
    _videoZoomTween.Kill();
    for (const Screen& screen : screens_) {
        // Show made these sprites, so they are destroyed here.
        if (screen.sprite) screen.sprite->Destroy();
    }
}

void ThemeWithVideoPlayer::Prepare(Screen& screen, int clip) {
    // A clip that the screen already holds isn't opened again, and an index outside the list
    // changes nothing.
    if (clip == screen.clip || clip < 0 || clip >= std::ssize(_moodVideoClips)) return;
    screen.clip = clip;
    screen.player->Close();
    screen.player->Open(engine::TheAssets().File(_moodVideoClips[static_cast<std::size_t>(clip)], ".mp4"));
}

void ThemeWithVideoPlayer::Show(Screen& screen) {
    engine::Texture& picture = *screen.player->Picture();
    if (screen.sprite) screen.sprite->Destroy();
    // Scales the video to the still's width, whatever its resolution: 1920 pixels across 19.2
    // units make 100 pixels per unit.
    bgSprite->sprite = screen.sprite = engine::Sprite::Make(picture, {.pixelsPerUnit = picture.Size().x / width_});
    screen.player->Play();
}

void ThemeWithVideoPlayer::OnFirstVideoPrepared() {
    // Player A opens other clips later, and those must not run this first start again.
    _videoPlayerA->prepared -= {this, &ThemeWithVideoPlayer::OnFirstVideoPrepared};
    // The players may have been swapped before A was ready.
    if (active_ == 0) Show(screens_[0]);
    StartStep(DisablePlaceHolder());
}

engine::Routine ThemeWithVideoPlayer::DisablePlaceHolder() {
    co_await engine::Seconds(0.1);
    if (_videoPlaceHolder) _videoPlaceHolder->Owner().SetActive(false);
}

// The delay is ignored, and the change happens as soon as the routine runs.
engine::Routine ThemeWithVideoPlayer::DelayChangeBG(float, int idx) {
    ChangeBgMainSprite(idx);
    co_return;
}

void ThemeWithVideoPlayer::ChangeBgMainSprite(int idx) {
    if (_moodVideoClips.empty()) return LogV2::LogWarning("No Mood Video Clips in this theme");
    const int index = ValidateMoodIndex(idx);
    if (ShowMoodVideoClip(index)) PlayVideoZoomEffect();
    // Ends an older prewarming, so that only the latest request picks a clip.
    if (prewarming_.run) prewarming_.End();
    prewarming_ = StartStep(PrewarmNextMoodVideoClip());
    AnnounceBackground(index);
}

bool ThemeWithVideoPlayer::ShowMoodVideoClip(int clipIndex) {
    Screen& waiting = screens_[1 - active_];
    // Nothing is swapped when the clip is already showing or the other player isn't ready.
    if (clipIndex == ShownClip() || !waiting.player->IsPrepared()) return false;
    screens_[active_].player->Pause();
    active_ = 1 - active_;
    Show(waiting);
    return true;
}

engine::Routine ThemeWithVideoPlayer::PrewarmNextMoodVideoClip() {
    // The next mood can't be looked up until the mood map is filled.
    co_await engine::Until([] { return !GamePlayCore::Instance().MoodMap().empty(); });
    co_await engine::Seconds(0.2);
    // active_ is read after the waits, so this reaches the player that is waiting now.
    Prepare(screens_[1 - active_], SongMoods::Instance().GetNextMoodValue());
}

void ThemeWithVideoPlayer::PlayVideoZoomEffect() {
    // A zoom cut short leaves the background at some size in between. The new one aims at
    // multiples of the stored scale, not the current one, so repeated zooms don't add up.
    _videoZoomTween.Kill();
    engine::Entity& background = bgSprite->Owner();
    _videoZoomTween = engine::Sequence()
                          .Append(engine::FadeTo(*bgSprite, 1, 0.15))
                          .Join(engine::ScaleTo(background, _initialBgScale * 1.2f, 0.18))
                          .Append(engine::ScaleTo(background, _initialBgScale, 1.2).SetEase(engine::Ease::Linear));
}

}  // namespace game
