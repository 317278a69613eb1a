#pragma once
#include "engine/base/events/Event.h"
#include "engine/scene/Component.h"
#include "game/safemode/tamborel/menu/SongListSO.h"

namespace game::tamborel {

class SongCardUI;

// The fruit game's songs.
class MenuUI final : public engine::Component {
public:
    engine::Ref<engine::Entity> _songListContent;
    engine::Ref<SongListSO> _songListSO;
    engine::Ref<SongCardUI> _songCardPrefab;
    engine::Event<> OnInitSongList;  // all cards are there

    void Show(bool show);
    DESCRIBED(MenuUI, _songListContent, _songListSO, _songCardPrefab)

private:
    void OnFirstFrame() override;
    std::vector<engine::Ref<SongCardUI>> _songCards;
};

}  // namespace game::tamborel
