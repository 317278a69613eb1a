#pragma once
#include <map>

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
    engine::Ref<engine::Dropdown> _drdSelectPreview,
        _drdSelectCoverImage;  // each in a row that shows when its slot is given

    void OnSet(const engine::Any& data) override;  // asks for music and charts only
    void Request(ApprovalProcessData asked);
    std::string GetContentId(const std::string& slotId, int index) const;  // empty when there is none
    void OnKeyBack() override { OnClose(); }
    void OnPlayClicked();
    DESCRIBED(ApprovalProcessPopup, _txtSongName, _txtArtist, _txtZrmId, _txtLoading, _txtError, _drdSelectMp3,
              _drdSelectLevelDesign, _drdSelectPreview, _drdSelectCoverImage, OnPlayClicked)

private:
    void OnFrame() override;
    void ShowSong(const SingleSongResponse& song);

    ApprovalProcessData asked_;
    std::map<std::string, std::vector<std::string>> allContents;  // their ids, by slot
};

}  // namespace game
