#pragma once
#include "engine/time/Task.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/ui/transitions/ITransitionManager.h"
#include "game/ui/transitions/SV_TransitionView.h"

namespace engine {
class Animator;
class Clip;
class Label;
}  // namespace engine

namespace game {

class DifficultyTag;
class MoveTextBox;
class SongCover;
class VisualState;

// Shows the chosen song over the whole screen until its play is ready.
class SongLoadingTransition : public SV_TransitionView, public ITransitionViewOf<SongPtr> {
public:
    engine::Ref<engine::Animator> _animator;
    engine::Ref<SongCover> _songCover;  // it also colours the light around it
    engine::Ref<DifficultyTag> _difficultyTag;
    engine::Ref<MoveTextBox> _songName;
    engine::Ref<engine::Label> _artistName;
    std::vector<engine::Ref<VisualState>> _difficultyVS;  // Blue, Gold, Red
    engine::Ref<engine::Clip> _loadingBGM, _outroSFX;

    void Bind(const SongPtr& song) override { song_ = song; }
    engine::Task<> ShowAsync() override;
    engine::Task<> HideAsync() override;
    DESCRIBED(SongLoadingTransition, _animator, _songCover, _difficultyTag, _songName, _artistName, _difficultyVS,
              _loadingBGM, _outroSFX)

private:
    void Setup(const SongPtr& song);
    engine::Task<> PlayAndWaitStateCompleteAsync(std::string state);
    SongPtr song_;
};

}  // namespace game
