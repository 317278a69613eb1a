#pragma once
#include "game/ui/views/SVView.h"

namespace engine {
class Label;
class TextField;
}  // namespace engine

namespace game {

// Asks for the name of a song that the game lacks. The request goes to analytics.
class RequestSongPopupHandler : public SVView {
public:
    engine::Ref<engine::TextField> _requestSongNameField;
    engine::Ref<engine::Label> _subSongNameLbl;

    void OnSet(const engine::Any& data) override;
    void OnKeyBack() override { OnClose(); }
    void OnRequestBtnClicked();
    void OnCloseButtonClicked() { CloseAfter(0.25); }
    bool ValidateRequest() const;
    DESCRIBED(RequestSongPopupHandler, _requestSongNameField, _subSongNameLbl, OnRequestBtnClicked,
              OnCloseButtonClicked)

private:
    void CloseAfter(double seconds);
};

}  // namespace game
