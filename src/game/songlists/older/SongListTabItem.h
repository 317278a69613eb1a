#pragma once
#include "engine/scene/Component.h"
#include "game/songlists/older/SongItemView.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {

class SongListViewFillter;

// A toggle above a SongListViewFillter, which chooses a tab or an instrument.
class SongListTabItem : public engine::Component {
public:
    engine::Ref<SongListViewFillter> songListFillter;
    SongListTabType songListType = SongListTabType::NONE;
    SongListTabCategory songListCategory = SongListTabCategory::NONE;

    void OnClick();
    DESCRIBED(SongListTabItem, songListFillter, songListType, songListCategory, OnClick)
};

}  // namespace game
