#pragma once
#include "engine/scene/Entity.h"

namespace engine {
class Animator;
class Image;
class Label;
class Sprite;
}  // namespace engine

namespace game {

class ArtistFragmentUI;
class ArtistSticker;

// A sticker out of a pack: a new one with what there is of it, or a double with its stars.
class ArtistStickerRewardUI : public engine::Component {
public:
    engine::Ref<engine::Entity> _stickerNewObject, _stickerDuplicateObject;
    engine::Ref<engine::Animator> _stickerNewAnim, _stickerDuplicateAnim;
    engine::Ref<engine::Label> _fragmentNumberTextNew, _fragmentNumberTextDuplicate;
    engine::Ref<engine::Entity> _starsNew;  // around the label of a new one
    std::vector<engine::Ref<engine::Image>> _stickerImageList;
    std::vector<engine::Ref<ArtistSticker>> _stickers;
    engine::Ref<ArtistFragmentUI> _progress;
    engine::Ref<engine::Entity> _body;  // the part that flies out of the pack

    void SetStickerReward(bool isNew, int fragmentNumber) const;
    void UpdateStickerImage(engine::Ref<engine::Sprite> stickerSprite) const;
    void PlayAnimSticker() const;
    void ArriveFrom(engine::Vec3 worldPlace) const;
    DESCRIBED(ArtistStickerRewardUI, _stickerNewObject, _stickerDuplicateObject, _stickerNewAnim, _stickerDuplicateAnim,
              _fragmentNumberTextNew, _fragmentNumberTextDuplicate, _starsNew, _stickerImageList, _stickers, _progress,
              _body)
};

}  // namespace game
