#pragma once
#include "engine/base/events/Delegate.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
}

namespace game {

class TileSet;
class VisualState;

// One look of the tiles, in the list that is offered before a round.
class TileSetItem : public engine::Component {
public:
    engine::Ref<engine::Image> icon;
    engine::Ref<engine::Image> imgSelected;            // frames the chosen one
    engine::Ref<VisualState> stateTypeSelectionTheme;  // 0: free; 1: for a video
    engine::Delegate<void(TileSetItem&)> OnClick;

    // The look gets a start tile of its own, below `parent`.
    void Setup(engine::Ref<TileSet> tileSet, engine::Ref<engine::Entity> parent);
    TileSet* GetTileSet() const { return _tileSet.Get(); }
    void OnClick_Item();
    void Select();
    void UnSelect();

    DESCRIBED(TileSetItem, icon, imgSelected, stateTypeSelectionTheme, OnClick_Item)

private:
    void OnCreated() override;
    void SetupV2() const;
    engine::Ref<TileSet> _tileSet;
};

}  // namespace game
