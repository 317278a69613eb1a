#pragma once
#include "game/songlists/older/SongItemView.h"

namespace game {

class InstrumentIcon;

// The row with its song's instrument, on the tab of all instruments.
class SongItemViewFillter : public SongItemView {
public:
    engine::Ref<InstrumentIcon> iconCategory;

    void RefreshItemView() override;
    DESCRIBED(SongItemViewFillter, iconCategory)
};

}  // namespace game
