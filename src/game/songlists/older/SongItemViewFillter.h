#pragma once
#include "game/songlists/older/SongItemView.h"

namespace game {

class InstrumentIcon;

// A row that also shows the instrument of its song, for the tab that has all of them.
class SongItemViewFillter : public SongItemView {
public:
    engine::Ref<InstrumentIcon> iconCategory;

    void RefreshItemView() override;
    DESCRIBED(SongItemViewFillter, iconCategory)
};

}  // namespace game
