#pragma once
#include "game/social/share/SocialPost.h"
#include "game/ui/views/SVView.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

// Shows the picture of a share. Its data is the IResultShareRequest.
class SharePopUp : public SVView {
public:
    engine::Ref<engine::Image> texture;
    engine::Ref<engine::Label> title, description;

    void OnSet(const engine::Any& given) override;
    void OnKeyBack() override { OnClose(); }
    void OnAfterHide() override;
    DESCRIBED(SharePopUp, texture, title, description)

private:
    IResultShareRequest r;
};

}  // namespace game
