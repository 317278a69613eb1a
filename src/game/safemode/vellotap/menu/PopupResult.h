#pragma once
#include "engine/motion/skeletons/Skeleton.h"
#include "game/safemode/vellotap/data/SongListManager.h"
#include "game/safemode/vellotap/menu/AccuracyResult.h"
#include "game/safemode/vellotap/menu/NumberToImage.h"
#include "game/safemode/vellotap/menu/SongListUI.h"
#include "game/safemode/vellotap/popups/PopupUI.h"

namespace game::vellotap {

class ScoreModel;

// How a play went, and what to play next.
class PopupResult final : public PopupUI<PopupResult> {
public:
    engine::Ref<engine::Label> _txtCombo, _txtSongName;
    engine::Ref<engine::Button> _btnRePlay, _btnBack, _btnContinue;
    engine::Ref<engine::Entity> _iconAdsContinue;
    engine::Ref<engine::Skeleton> skeletonGraphic;
    engine::Ref<SongListUI> _songListUI;
    engine::Ref<NumberToImage> _scoreToImage;
    engine::Ref<AccuracyResult> _accuracyResult;

    void SetData(const ScoreModel& scoreModel, bool isWin);
    void SetCombo(const std::string& combo) { _txtCombo->SetText(combo); }
    void SetSongName(const std::string& songName) { _txtSongName->SetText(songName); }
    void SetScore(const std::string& score) { _scoreToImage->ShowNumber(score); }
    void OnClickRePlay();
    void OnClickBack();
    void OnClickContinue();
    static void LoadSongData(const SongRef& songData);
    DESCRIBED(PopupResult, _txtCombo, _txtSongName, _btnRePlay, _btnBack, _btnContinue, _iconAdsContinue,
              skeletonGraphic, _songListUI, _scoreToImage, _accuracyResult)

private:
    void OnEnabled() override;
    void OnFirstFrame() override;
    void GetSongListSuggest();
    engine::Task<> PlayAfterVideo(SongRef next);
    SongListManager::Songs _songListSuggest;  // the first one is the next
};

}  // namespace game::vellotap
