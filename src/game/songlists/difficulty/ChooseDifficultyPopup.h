#pragma once
#include "game/songs/ConfigSongDataItem.h"
#include "game/ui/views/SVView.h"

namespace engine {
class Clip;
}

namespace game {

class DifficultySelectionUI;
class GlobalItemRewardSongItem;
class VisualState;

struct ChooseDifficultyPopupData {
    SongPtr CurrentSong;
    SongList Difficulties;
    bool ShowEndlessModeButton = false;
    engine::Delegate<void()> OnShowCallback = {};
    engine::Delegate<void()> OnCloseCallback = {};  // called when the popup closes without a choice
    engine::Delegate<void(const SongPtr& song)> OnDifficultySelectedCallback = {};
    engine::Delegate<void()> OnEndlessModeSelectedCallback = {};
};

// Asks which version of a song is to be played.
class ChooseDifficultyPopup : public SVView {
public:
    engine::Ref<GlobalItemRewardSongItem> heading;  // the song that the versions belong to
    engine::Ref<VisualState> look;                  // normal, deluxe
    engine::Ref<DifficultySelectionUI> _difficultySelectionUI;
    engine::Ref<engine::Clip> _openPopupAudioClip;

    void OnSet(const engine::Any& data) override;
    void OnKeyBack() override { ClosePopup(); }
    void ClosePopup();  // does nothing once a choice was made
    void OnEndlessModeButtonClicked() { Answer(asked_.OnEndlessModeSelectedCallback); }
    DESCRIBED(ChooseDifficultyPopup, heading, look, _difficultySelectionUI, _openPopupAudioClip, ClosePopup,
              OnEndlessModeButtonClicked)

private:
    void OnEnableFS() override;
    void Choose(const SongPtr& song) { Answer(asked_.OnDifficultySelectedCallback, song); }
    template <class Callback, class... With>
    void Answer(Callback callback, const With&... with) {
        if (isClosing) return;  // a second tap
        OnClose();
        if (callback) callback(with...);
    }

    ChooseDifficultyPopupData asked_;
};

}  // namespace game
