#pragma once
#include "game/songs/ConfigSongDataItem.h"
#include "game/ui/views/SVView.h"

namespace game {

class SongRow;

struct ChooseDifficultyPopupData {
    SongPtr CurrentSong;
    SongList Difficulties;
    bool ShowEndlessModeButton = false;
    engine::Delegate<void()> OnShowCallback = {};
    engine::Delegate<void()> OnCloseCallback = {};  // without a choice
    engine::Delegate<void(const SongPtr& song)> OnDifficultySelectedCallback = {};
    engine::Delegate<void()> OnEndlessModeSelectedCallback = {};
};

// Asks which version of a song is to be played.
class ChooseDifficultyPopup : public SVView {
public:
    engine::Ref<SongRow> heading;
    engine::Ref<engine::Entity> choices, choiceTemplate;  // a choice is a SongRow
    engine::Ref<engine::Entity> endlessButton;

    void OnSet(const engine::Any& data) override;
    void OnKeyBack() override { ClosePopup(); }
    void ClosePopup() { Answer(asked_.OnCloseCallback); }
    void OnEndlessModeButtonClicked() { Answer(asked_.OnEndlessModeSelectedCallback); }
    DESCRIBED(ChooseDifficultyPopup, heading, choices, choiceTemplate, endlessButton, ClosePopup,
              OnEndlessModeButtonClicked)

private:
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
