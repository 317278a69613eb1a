#pragma once
#include "engine/scene/Entity.h"

namespace engine {
class Image;
class Label;
class ScrollView;
}  // namespace engine

namespace game {

class LoadWebImage;
struct IngamePopup;

// The card of one in-game message.
class IngamePopupItem : public engine::Component {
public:
    static constexpr float FULL_CONTENT_HEIGHT = 485;

    engine::Ref<engine::Label> title, content, confirmBtnTxt;
    engine::Ref<engine::ScrollView> contentScroll;  // scrolls only when the text is too long for it
    engine::Ref<engine::Image> contentScrollbar;
    engine::Ref<LoadWebImage> backgroundImg;
    engine::Ref<engine::Entity> closeBtn, confirmBtn;
    engine::Event<bool> OnPopupClose;  // whether its button has started an action

    void Initialize(std::shared_ptr<const IngamePopup> ingamePopup);
    const std::string& popupId() const;
    void ButtonClose_OnClick();
    void ButtonConfirm_OnClick();

    DESCRIBED(IngamePopupItem, title, content, confirmBtnTxt, contentScroll, contentScrollbar, backgroundImg, closeBtn,
              confirmBtn, ButtonClose_OnClick, ButtonConfirm_OnClick)

private:
    void OnFrame() override;
    bool ExecuteAction(const std::string& actionJson, bool isConfirm) const;
    std::shared_ptr<const IngamePopup> popupData;
};

}  // namespace game
