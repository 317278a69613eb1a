#pragma once
#include "game/kit/singletons/SceneSingleton.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {

// The tabs above the older song list.
class SongListViewFillter : public SingletonMono<SongListViewFillter> {
public:
    SongListTabType currentTabType = SongListTabType::NONE;
    DESCRIBED(SongListViewFillter)
};

}  // namespace game
