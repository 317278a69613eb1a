/*
 * Shows a text with the number of songs to buy, or one without it, and opens the next scene on OK
 * or the back key.
 */
#include "game/songlists/commerce/MessageBuyNewSongPopup.h"

#include "engine/base/text/Format.h"
#include "engine/base/text/Text.h"
#include "engine/ui/Label.h"
#include "game/app/SceneManager.h"
#include "game/kit/screens/Scenes.h"
#include "game/ui/LocalizationData.h"

namespace game {

using namespace engine;

void MessageBuyNewSongPopup::OnSet(const Any& data) {
    // Data that holds no int counts as 0, which selects the text without a number.
    const int count = data.Or(0);
    lbl1->text = Replace(LocalizationData::Get("320"), "-", Format("<color=#00A2F4FF><b>{0}</b></color>", count));
    lbl1->Owner().SetActive(count > 0);
    lbl2->Owner().SetActive(count < 1);
}

void MessageBuyNewSongPopup::ClickOk() { SceneManager::OpenScene(Scenes::MergeSceneUI_3); }

void MessageBuyNewSongPopup::OnKeyBack() {
    // Ignored while the loading shield is up.
    if (!SceneManager::GetIsLoadingShield()) ClickOk();
}

}  // namespace game
