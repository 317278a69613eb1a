#pragma once
#include "engine/scene/Component.h"
#include "game/discovery/rows/DiscoveryRow.h"
#include "game/kit/container/Injected.h"

namespace game {

class DiscoveryItemData;

// What the player sees before typing: the songs last opened from a search, and those picked for them.
class PreSearchScrollView : public engine::Component, public Injected<PreSearchScrollView> {
public:
    engine::Ref<FY_SongScrollView> _recentRow, _forYouRow;

    void Construct(DiscoveryItemData& discoveryItemData) { data_ = &discoveryItemData; }
    void SetData();
    DESCRIBED(PreSearchScrollView, _recentRow, _forYouRow)

private:
    DiscoveryItemData* data_ = nullptr;
};

}  // namespace game
