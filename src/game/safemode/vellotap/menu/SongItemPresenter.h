#pragma once
#include "game/safemode/vellotap/data/SongListManager.h"
#include "game/safemode/vellotap/menu/SongItemView.h"

namespace game::vellotap {

// What a song's card does. At most one of them lets its song be heard.
class SongItemPresenter : public std::enable_shared_from_this<SongItemPresenter> {
public:
    SongItemPresenter(SongRef model, SongItemView& view) : _model(std::move(model)), _view(view) {}

    void Bind();  // fills the card and takes over its buttons
    void OnPlayClicked();
    void OnPlayWithAdsClicked();
    void OnPreviewClicked();
    void OnPausePreview();
    void StopLoading() { _stopRequested = true; }
    void LoadSongAndMidi();

    bool IsPlayingPreview() const { return _isPlayingPreview; }
    void SetStatePlayPreview(bool play) { _isPlayingPreview = play; }
    const SongRef& GetSongData() const { return _model; }

private:
    engine::Task<> PlayAfterVideo();
    engine::Task<> LoadPreview();
    SongRef _model;
    engine::Ref<SongItemView> _view;
    bool _isPlayingPreview = false, _stopRequested = false;
};

}  // namespace game::vellotap
