#include "game/songlists/SongLoadingTransition.h"

#include "engine/motion/animators/Animator.h"
#include "engine/time/Clock.h"
#include "engine/ui/Label.h"
#include "game/audio/AudioEffectManager.h"
#include "game/songlists/SongCover.h"
#include "game/songlists/card/SongCardUGUI.h"
#include "game/songlists/difficulty/DifficultyTag.h"
#include "game/songs/SongTitle.h"
#include "game/ui/states/VisualState.h"
#include "game/ui/text/MoveTextBox.h"

namespace game {

using namespace engine;

void SongLoadingTransition::Setup(const SongPtr& song) {
    constexpr std::array kColors{"Blue", "Blue", "Gold", "Gold", "Red", "Red"};  // by difficulty
    const auto difficulty = static_cast<std::size_t>(song->songDifficulty);
    _songCover->Show(song);
    _difficultyTag->Initialize(song);
    _songName->SetText(TitleOf(*song));
    if (_artistName) _artistName->text = ArtistOf(*song);
    for (const Ref<VisualState>& look : _difficultyVS)
        look->SetState(std::string(difficulty < kColors.size() ? kColors[difficulty] : ""));
}

Task<> SongLoadingTransition::ShowAsync() {
    AudioEffectManager::Instance().StopPreviewSong();
    if (_loadingBGM) AudioEffectManager::Instance().PlaySound(_loadingBGM, 1, true);
    Owner().SetActive(true);
    if (song_) Setup(song_);
    co_await PlayAndWaitStateCompleteAsync("songLoading_intro");
}

Task<> SongLoadingTransition::HideAsync() {
    if (_loadingBGM) AudioEffectManager::Instance().StopSound(_loadingBGM);
    if (_outroSFX) AudioEffectManager::Instance().PlaySoundOneShot(_outroSFX);
    co_await PlayAndWaitStateCompleteAsync("songLoading_outro");
    song_.reset();
    Owner().SetActive(false);
}

// With a time limit: a state that is missing must not keep every song from starting.
Task<> SongLoadingTransition::PlayAndWaitStateCompleteAsync(std::string state) {
    const double limit = TheClock().unscaledTime + 3;
    _animator->PlayFrom(state, 0);
    co_await NextFrame();
    co_await Until([&] {
        const bool isOver = _animator->IsIn(state) && !_animator->InTransition() && _animator->StateTime() >= 1;
        return isOver || TheClock().unscaledTime > limit;
    });
}

}  // namespace game
