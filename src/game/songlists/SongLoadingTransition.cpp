#include "game/songlists/SongLoadingTransition.h"

#include "engine/ui/UiTweens.h"
#include "game/songlists/SongRow.h"

namespace game {

engine::Task<> SongLoadingTransition::ShowAsync() {
    group->alpha = 0;
    Owner().SetActive(true);
    if (song_) presenter->Show(song_);
    co_await Fade(1);
}

engine::Task<> SongLoadingTransition::HideAsync() {
    co_await Fade(0);
    song_.reset();
    Owner().SetActive(false);
}

engine::Task<> SongLoadingTransition::Fade(float alpha) {
    constexpr double kSeconds = 0.35;
    engine::TheTweens().Kill(*group);
    engine::FadeTo(*group, alpha, kSeconds);
    co_await engine::Seconds(kSeconds);
}

}  // namespace game
