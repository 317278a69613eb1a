#pragma once
#include "game/ui/views/SVView.h"

namespace engine {
class Label;
class TextField;
}  // namespace engine

namespace game {

struct ApprovalProcessData {
    std::string songId;  // at the content service
    std::string mp3SlotId, levelDesignSlotId;
    std::string previewSlotId = {}, coverImageSlotId = {};
    std::function<void(const std::string& bgmContentId, const std::string& levelDataContentId)> onBtnPlayClicked;
};

// Before a song starts, lets a tester say which of its files at the content service are to be tried.
class ApprovalProcessPopup : public SVView {
public:
    engine::Ref<engine::Label> _txtZrmId;
    engine::Ref<engine::TextField> music, chart;

    void OnSet(const engine::Any& data) override;
    void OnKeyBack() override { OnClose(); }
    void OnPlayClicked();
    DESCRIBED(ApprovalProcessPopup, _txtZrmId, music, chart, OnPlayClicked)

private:
    ApprovalProcessData asked_;
};

}  // namespace game
