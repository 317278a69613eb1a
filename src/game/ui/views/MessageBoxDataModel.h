#pragma once
#include "engine/base/events/Delegate.h"

namespace game {

// A question with one or two answers: the data of message popups.
struct MessageBoxDataModel {
    using Action = engine::Delegate<void()>;

    MessageBoxDataModel() = default;
    MessageBoxDataModel(std::string mess, Action onyes) : message(std::move(mess)), OnYesButtonClicked(onyes) {}
    MessageBoxDataModel(std::string mess, Action onyes, bool backBtn) : MessageBoxDataModel(std::move(mess), onyes) {
        needBackBtn = backBtn;
    }
    MessageBoxDataModel(std::string mess, std::string msY, Action onY, std::string meN, Action onN, std::string t)
        : title(std::move(t)),
          message(std::move(mess)),
          messageYes(std::move(msY)),
          messageNo(std::move(meN)),
          OnYesButtonClicked(onY),
          OnNoButtonClicked(onN) {}

    std::string title, message, messageYes, messageNo;
    Action OnYesButtonClicked, OnNoButtonClicked;    // before the popup closes
    Action OnYesButtonComplete, OnNoButtonComplete;  // once it is gone
    Action OnClosed;                                 // likewise, answered or not
    Action keyBack;                                  // what the back key does in place of closing it
    std::string p1, p2;
    Action action;
    bool needBackBtn = false, useKeyBackEvent = false;
    float timeAutoClose = -1;  // seconds; never unless above 0
};

}  // namespace game
