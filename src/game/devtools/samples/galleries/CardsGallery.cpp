#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/songlists/card/decor/SongCardBG.h"
#include "game/songlists/list/CellView.h"
#include "game/songlists/list/ScrollerController.h"

namespace game {

using namespace engine;

// Fills the list of the scene samples/gallery-cards with cards that open, every third a deluxe one.
class CardsGallery : public Component {
public:
    Ref<ScrollerController> list;
    std::vector<Ref<Sprite>> covers;
    DESCRIBED(CardsGallery, list, covers)

private:
    void OnFirstFrame() override {
        list->OnCellBound += {this, &CardsGallery::Show};
        CellList rows{std::make_shared<BaseCellData>(TypeCell::Header)};
        for (int i = 0; i < 12; ++i) rows.push_back(std::make_shared<BaseCellExpandData>(TypeCell::SongNormal));
        list->SetData(std::move(rows), false);
    }
    void Show(CellView& cell) {
        auto* background = cell.Owner().Get<SongCardBG>();
        if (!background) return;  // the header
        const auto index = static_cast<std::size_t>(cell.DataIndex());
        background->SetBGType(index % 3 == 0 ? SongCardBGType::Deluxe : SongCardBGType::Normal);
        cell.Owner().Find("Title")->Get<Label>()->text = "Card " + std::to_string(index);
        cell.Owner().Find("Cover")->Get<Image>()->sprite = covers.at(index % covers.size());
    }
};

}  // namespace game
