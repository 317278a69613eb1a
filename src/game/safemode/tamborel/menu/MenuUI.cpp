#include "game/safemode/tamborel/menu/MenuUI.h"

#include "engine/scene/World.h"
#include "game/safemode/tamborel/menu/SongCardUI.h"

namespace game::tamborel {

void MenuUI::OnFirstFrame() {
    for (const auto& [key, song] : _songListSO->SongData) {
        auto* card = engine::Copy(_songCardPrefab->Owner(), _songListContent.Get()).Get<SongCardUI>();
        card->SetData(song);
        _songCards.emplace_back(*card);
    }
    OnInitSongList();
}

void MenuUI::Show(bool show) {
    Owner().SetActive(show);
    for (const engine::Ref<SongCardUI>& card : _songCards) card->Refresh();
}

}  // namespace game::tamborel
