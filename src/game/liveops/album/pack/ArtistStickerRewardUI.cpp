/*
 * Fills in a sticker with two faces, new and duplicate, and animates it. SetStickerReward turns
 * one face on, and PlayAnimSticker later relies on that choice, so it has to be called second.
 * ArriveFrom moves only the body, which leaves the sticker itself where the layout put it.
 */
#include "game/liveops/album/pack/ArtistStickerRewardUI.h"

#include "engine/base/text/Format.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/TweenValue.h"
#include "engine/motion/animators/Animator.h"
#include "engine/ui/Label.h"
#include "game/liveops/album/book/ArtistSticker.h"

namespace game {

void ArtistStickerRewardUI::SetStickerReward(bool isNew, int fragmentNumber) const {
    const std::string number = engine::Format("+{0}", fragmentNumber);
    // Both labels get the number, whichever face is on; for a new sticker with 0 or less the stars
    // are hidden.
    if (_fragmentNumberTextNew) _fragmentNumberTextNew->text = number;
    if (_fragmentNumberTextDuplicate) _fragmentNumberTextDuplicate->text = number;
    if (_stickerNewObject) _stickerNewObject->SetActive(isNew);
    if (_stickerDuplicateObject) _stickerDuplicateObject->SetActive(!isNew);
    if (_starsNew) _starsNew->SetActive(fragmentNumber > 0);
}

void ArtistStickerRewardUI::UpdateStickerImage(engine::Ref<engine::Sprite> stickerSprite) const {
    for (const auto& image : _stickerImageList) {
        if (image) ShowPicture(*image, stickerSprite);
    }
}

void ArtistStickerRewardUI::PlayAnimSticker() const {
    // Tests the face's own active flag, so the trigger goes to the face that was chosen, and to
    // none if its animator is missing.
    const auto isShown = [](const auto& face, const auto& animator) { return face && face->OwnActive() && animator; };
    if (isShown(_stickerNewObject, _stickerNewAnim)) _stickerNewAnim->SetTrigger("showInfo");
    else if (isShown(_stickerDuplicateObject, _stickerDuplicateAnim)) _stickerDuplicateAnim->SetTrigger("showInfo");
}

void ArtistStickerRewardUI::ArriveFrom(engine::Vec3 worldPlace) const {
    if (!_body) return;
    // The resting place is read before the body is moved, as it is the goal of the flight. A
    // second call during a flight would take a halfway point for it.
    const engine::Vec3 rest = _body->LocalPosition();
    _body->SetPosition(worldPlace);
    engine::MoveLocalTo(*_body, rest, 0.35).SetEase(engine::Ease::OutCubic);
    engine::ScaleTo(*_body, 1.0f, 0.35).From(engine::Vec3(0)).SetEase(engine::Ease::OutBack);
}

}  // namespace game
