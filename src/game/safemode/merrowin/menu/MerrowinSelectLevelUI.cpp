/*
 * Plays the song list's exit when a card is clicked: an animator flag is set while the popup
 * shrinks to half its size and the canvas group fades out. Each part is optional, and the others
 * run without it.
 */
#include "game/safemode/merrowin/menu/MerrowinSelectLevelUI.h"

#include "engine/motion/animators/Animator.h"
#include "engine/ui/UiTweens.h"

namespace game::merrowin {

using safemode::SafeModeEventID;
using safemode::SafeModeEventManager;

void MerrowinSelectLevelUI::OnCreated() {
    SafeModeEventManager::Subscribe(SafeModeEventID::SongCardClicked,
                                    {this, &MerrowinSelectLevelUI::OnSongCardClicked});
}

void MerrowinSelectLevelUI::OnSongCardClicked(const safemode::EventData&) {
    if (_animator) _animator->SetBool("PlaySong", true);
    if (popupSelectLevel) engine::ScaleTo(*popupSelectLevel, 0.5f, 0.5).SetEase(engine::Ease::InBack);
    if (canvasGroup) engine::FadeTo(*canvasGroup, 0, 0.5).SetEase(engine::Ease::InBack);
}

}  // namespace game::merrowin
