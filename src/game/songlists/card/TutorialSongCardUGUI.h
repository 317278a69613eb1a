#pragma once
#include "engine/base/events/Event.h"
#include "game/songlists/card/SongCardUGUI.h"

namespace engine {
class Sprite;
}  // namespace engine

namespace game {

// A card of the onboarding's song list: it tells of its taps, shows no record, and starts its song without detours.
class TutorialSongCardUGUI : public SongCardUGUI {
public:
    engine::Event<> OnPlayClick, OnPlayPreview, OnPausePreview;
    engine::Ref<engine::Sprite> songCardBG;  // kept for the onboarding, which shows it behind the list

    void CheckCommonSongStatus() override;
    void RefreshItemView() override;
    void LoadCoverIMG() override;
    void OnSongPlay() override;
    void OnBtnPreviewPlay() override;
    void OnBtnPreviewPlay_WithoutNotify() { SongCardUGUI::OnBtnPreviewPlay(); }
    void OnBtnPreviewPause() override;

    DESCRIBED(TutorialSongCardUGUI, songCardBG)
};

}  // namespace game
