#pragma once
#include "game/discovery/rows/SongVideoItem.h"

namespace game {

// A song video's card that fills the whole tab, with the buttons that start its song.
class SongVideoLargeItem : public SongVideoItem {
public:
    void AttachButtons();
    DESCRIBED(SongVideoLargeItem)

private:
    void Show() override;
};

}  // namespace game
