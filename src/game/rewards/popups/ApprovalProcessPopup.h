#pragma once
#include "game/ui/views/SVView.h"

namespace engine {
class Dropdown;
class Label;
}  // namespace engine

namespace game {

struct SingleSongResponse;

struct ApprovalProcessData {
    std::string songId;  // at the content service
    std::string mp3SlotId, levelDesignSlotId;
    std::string previewSlotId = {}, coverImageSlotId = {};
    std::function<void(const std::string& bgmContentId, const std::string& levelDataContentId)> onBtnPlayClicked;
};

// Before a song starts, lets a tester say which of its files at the content service are to be tried.
class ApprovalProcessPopup : public SVView {
public:
    engine::Ref<engine::Label> _txtSongName, _txtArtist, _txtZrmId, _txtLoading, _txtError;
    engine::Ref<engine::Dropdown> _drdSelectMp3, _drdSelectLevelDesign;

    void OnSet(const engine::Any& data) override;
    void OnKeyBack() override { OnClose(); }
    void OnPlayClicked();
    DESCRIBED(ApprovalProcessPopup, _txtSongName, _txtArtist, _txtZrmId, _txtLoading, _txtError, _drdSelectMp3, _drdSelectLevelDesign, OnPlayClicked)

private:
    void OnFrame() override;
    void ShowSong(const SingleSongResponse& song);

    ApprovalProcessData asked_;
    std::vector<std::string> musicIds_, chartIds_;  // of the two lists' lines
};

}  // namespace game
