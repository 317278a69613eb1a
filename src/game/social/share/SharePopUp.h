#pragma once
#include "game/social/share/SocialPost.h"
#include "game/ui/views/SVView.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

// Shows the picture of a share, and saves it for the player. Its data is the IResultShareRequest.
class SharePopUp : public SVView {
public:
    engine::Ref<engine::Image> texture;
    engine::Ref<engine::Label> title, place;  // the latter says where it was saved

    void OnSet(const engine::Any& given) override;
    void OnEnableFS() override;
    void OnKeyBack() override { OnClose(); }
    void OnAfterHide() override;
    DESCRIBED(SharePopUp, texture, title, place)

private:
    engine::Routine Save(IResultShareRequest shared);
    IResultShareRequest r;
};

}  // namespace game
