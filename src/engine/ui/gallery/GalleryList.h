#pragma once
#include "engine/draw/Sprite.h"
#include "engine/ui/list/VirtualList.h"

namespace engine {

class Label;

// What a row of a gallery's list shows; only what its cell has a place for.
struct GalleryRow {
    std::string title, text, tag;
    Color tagColor;
    Ref<Sprite> cover;
    Color light;
    int stars = -1;
    bool crown = false;
    std::string price;  // instead of stars
    DESCRIBED(GalleryRow, title, text, tag, tagColor, cover, light, stars, crown, price)
};

// Fills the virtual list on its object with the rows over and over, so that a gallery shows lists of any length. A
// tapped cell with something called "More" expands to show it.
class GalleryList final : public Component {
public:
    std::vector<GalleryRow> rows;
    int count = 0;       // 0: every row once
    Ref<Label> summary;  // says how few cells there are

protected:
    void OnFirstFrame() override;
    void OnFrame() override;
    DESCRIBED(GalleryList, rows, count, summary)

private:
    ListCell* Fill(VirtualList& list, int index);
    void Expand(ListCell& cell);
    std::set<int> expanded_;
};

}  // namespace engine
