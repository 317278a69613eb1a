#pragma once
#include "engine/scene/Component.h"

namespace game {

class GMSwitchKey;

// The page with which those who approve songs switch the content service to their view of it.
class GMApprovalProcess : public engine::Component {
public:
    engine::Ref<GMSwitchKey> label;
    void OnApprovalProcessBtnClicked();
    void OnCloseBtnClicked();
    DESCRIBED(GMApprovalProcess, label, OnApprovalProcessBtnClicked, OnCloseBtnClicked)

private:
    void OnFirstFrame() override { Refresh(); }
    void Refresh() const;
};

}  // namespace game
