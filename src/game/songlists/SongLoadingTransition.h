#pragma once
#include "game/ui/transitions/SV_TransitionView.h"

namespace engine {
class CanvasGroup;
}

namespace game {

class SongRow;
struct ConfigSongDataItem;

// Shows the chosen song over the whole screen until its play is ready.
class SongLoadingTransition : public SV_TransitionView, public ITransitionViewOf<std::shared_ptr<ConfigSongDataItem>> {
public:
    engine::Ref<SongRow> presenter;
    engine::Ref<engine::CanvasGroup> group;

    void Bind(const std::shared_ptr<ConfigSongDataItem>& song) override { song_ = song; }
    engine::Task<> ShowAsync() override;
    engine::Task<> HideAsync() override;
    DESCRIBED(SongLoadingTransition, presenter, group)

private:
    engine::Task<> Fade(float alpha);
    std::shared_ptr<ConfigSongDataItem> song_;
};

}  // namespace game
