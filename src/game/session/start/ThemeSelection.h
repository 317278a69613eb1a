#pragma once
#include "engine/scene/Component.h"

namespace engine {
class ScrollView;
}

namespace game {

class TileSetItem;

// A row of looks for the tiles, offered until the first tap to those who are in its experiment.
class ThemeSelection : public engine::Component {
public:
    engine::Ref<engine::ScrollView> scrollView;
    engine::Ref<TileSetItem> itemTemplate;
    std::string tileSets;  // path of a template with all of them; loaded only for those who see it
    engine::Event<TileSetItem*> OnChosen;

    void Offer(engine::Entity& startTiles);        // to who is in the experiment; each look's start tile is put there
    bool IsOffered() const { return isOffered_; }  // in this play; the network may go meanwhile
    bool OffersThemes() const { return offersThemes_; }  // which leave the start tile as it is, not tiles
    void Show() const { Owner().SetActive(isOffered_); }
    void Hide() const { Owner().SetActive(false); }
    void Choose(TileSetItem& item);
    TileSetItem* Chosen() const { return previousTileSet_.Get(); }
    std::string ChosenName() const;  // empty when none was chosen

    DESCRIBED(ThemeSelection, scrollView, itemTemplate, tileSets)

private:
    void ScrollTo(const TileSetItem& item) const;
    engine::Ref<TileSetItem> previousTileSet_;
    bool isOffered_ = false, offersThemes_ = false;
};

}  // namespace game
